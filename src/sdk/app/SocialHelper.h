#pragma once

#include "engine/Component.h"
#include "engine/Routine.h"
#include "framework/ISocialHelper.h"
#include "platform/GameAccount.h"

// Signs the player in to the games service of the device, once a run.
class SocialHelper : public engine::Component, public ISocialHelper {
  DESCRIBED(SocialHelper)
 public:
  void authentSocial(OnLogin onLoginService);
  // After a sign-in it answers with the same player, after a failed one with a failure. While one is under way only
  // its own caller hears of it.
  void authentSocialDelay(OnLogin onLoginService, float seconds) override;
  const std::string& getImgUrl() const { return player.picture; }

 private:
  enum class State { NotTried, InProgress, SignedIn, Failed };

  engine::Routine Authent(OnLogin onLoginService, float seconds);
  void OnAnswer(const std::optional<engine::GameAccount::Player>& answer, const OnLogin& onLoginService);
  void Report(const OnLogin& onLoginService) const;

  State stateAuthent = State::NotTried;
  engine::GameAccount::Player player;
};
