#pragma once

#include "engine/Component.h"
#include "engine/Routine.h"
#include "platform/GameAccount.h"
#include "sdk/app/ISocialHelper.h"

namespace engine {
class Image;
}

// Signs the player in to the games service of the device, once a run, and passes scores and achievements on to it.
class SocialHelper : public engine::Component, public ISocialHelper {
  DESCRIBED(SocialHelper)
 public:
  static engine::Ref<SocialHelper> Instance();

  void authentSocial(OnLogin onLoginService);
  // Once signed in, it answers with the same player again; after a failed sign-in, with a failure. While a sign-in is
  // under way, only the caller who began it is answered.
  void authentSocialDelay(OnLogin onLoginService, float seconds) override;
  const std::string& getImgUrl() const { return player.picture; }
  // The callback hears whether the signed-in player's picture has come into the image.
  void showAvatar(engine::Ref<engine::Image> img, std::function<void(bool)> cb);
  static bool checkGamePlayInstalled();

  // Before the sign-in, the newest of these requests waits for it, and starts it.
  void submitScore(int type, int score);
  void showLeaderBoard();
  void submitArchivement(const std::string& archivement, double progress);
  void showArchivement();
  void incrementAchievement(const std::string& archivement, int stepAchive);

  // Straight to the service, whatever the state of the sign-in.
  static void javaAuthen();
  static void javaSubmitscore(int score, const std::string& lid);
  static void javaShowLeaderboard();

 private:
  enum class State { NotTried, InProgress, SignedIn, Failed };

  engine::Routine Authent(OnLogin onLoginService, float seconds);
  void OnAnswer(engine::GameAccount::Status status, const engine::GameAccount::Player& answer,
                const OnLogin& onLoginService);
  void Report(const OnLogin& onLoginService) const;
  // True when the call has to wait and no sign-in has been tried yet. `stem` begins its lines in the log.
  bool CallOrWait(const std::string& stem, std::function<void()> call);
  void Request(const std::string& stem, std::function<void()> call);

  State stateAuthent = State::NotTried;
  engine::GameAccount::Player player;
  std::function<void()> waiting;
};
