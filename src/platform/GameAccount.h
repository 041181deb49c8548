#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <string>

namespace engine {

// The player's account with the games service of the device.
class GameAccount {
 public:
  struct Player {
    std::string id, name;
    std::string picture;  // its address; may be empty
  };

  static GameAccount& current();
  static void use(std::unique_ptr<GameAccount> account);

  virtual ~GameAccount() = default;

  // Whether this device has such a service at all.
  virtual bool exists() const { return true; }
  // Answers on the main thread, on a later frame: nobody if it failed or the player changed his mind.
  virtual void signIn(std::function<void(std::optional<Player>)> answered) = 0;
};

}
