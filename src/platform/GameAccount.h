#pragma once
#include <functional>
#include <memory>
#include <string>

namespace engine {

// The player's account with the games service of the device.
class GameAccount {
 public:
  struct Player {
    std::string id, name;
    std::string picture;  // its address; may be empty
  };
  enum class Status { Success, InternalError, Canceled };
  using Reported = std::function<void(bool taken)>;

  static GameAccount& current();
  static void use(std::unique_ptr<GameAccount> account);

  virtual ~GameAccount() = default;

  // Whether this device has such a service at all.
  virtual bool exists() const { return true; }
  // Answers on the main thread, on a later frame. Only a success names a player.
  virtual void signIn(std::function<void(Status, Player)> answered) = 0;
  virtual bool signedIn() const { return false; }

  // A service without leaderboards and achievements takes no report and shows nothing.
  virtual void reportScore(const std::string& /*leaderboard*/, int /*score*/, Reported done) { done(false); }
  virtual void reportProgress(const std::string& /*achievement*/, double /*progress*/, Reported done) { done(false); }
  virtual void increment(const std::string& /*achievement*/, int /*steps*/, Reported done) { done(false); }
  virtual void showLeaderboard() {}
  virtual void showAchievements() {}
};

}
