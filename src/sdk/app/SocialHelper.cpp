#include "sdk/app/SocialHelper.h"

#include "engine/Owned.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SdkUtil.h"

DESCRIBE(SocialHelper, engine::Component)

void SocialHelper::authentSocial(OnLogin onLoginService) {
  stateAuthent = State::InProgress;
  SdkUtil::logd("authentSocial 1");
  engine::GameAccount::current().signIn(engine::owned(
      this,
      [this, onLoginService = std::move(onLoginService)](const auto& answer) { OnAnswer(answer, onLoginService); }));
}

void SocialHelper::OnAnswer(const std::optional<engine::GameAccount::Player>& answer, const OnLogin& onLoginService) {
  SdkUtil::logd(answer ? "authentSocial = Success" : "authentSocial = Canceled");
  stateAuthent = answer ? State::SignedIn : State::Failed;
  if (answer) {
    player = *answer;
    PrefsBase::setInt("mem_login_game_user", 1);
    PrefsBase::setString("GameUserId", player.id);
    PrefsBase::setString("GameUserName", player.name);
    PrefsBase::setString("GameUserAva", player.picture);
  }
  Report(onLoginService);
}

void SocialHelper::authentSocialDelay(OnLogin onLoginService, float seconds) {
  start(Authent(std::move(onLoginService), seconds));
}

engine::Routine SocialHelper::Authent(OnLogin onLoginService, float seconds) {
  co_await engine::Seconds(seconds);
  if (stateAuthent == State::NotTried) {
    authentSocial(std::move(onLoginService));
  } else if (stateAuthent != State::InProgress) {
    Report(onLoginService);
  }
}

void SocialHelper::Report(const OnLogin& onLoginService) const {
  if (onLoginService) onLoginService(stateAuthent == State::SignedIn ? 1 : 0, player.id, player.name, player.picture);
}
