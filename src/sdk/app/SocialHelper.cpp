/*
 * Signs the player in to the platform's game account and hands scores, achievements and
 * leaderboards on to it. A request that comes before the sign-in has answered is put in waiting,
 * and OnAnswer runs it after a success. stateAuthent decides between running and waiting, and it
 * moves from NotTried over InProgress to SignedIn or Failed. The methods whose names begin with
 * java go straight to the account and leave that state alone.
 */
#include "sdk/app/SocialHelper.h"

#include "engine/interface/Image.h"
#include "engine/Owned.h"
#include "engine/World.h"
#include "sdk/app/GameHelper.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SdkUtil.h"
#include "sdk/promotion/ImageLoader.h"

DESCRIBE(SocialHelper, engine::Component)

using engine::GameAccount;

namespace {

GameAccount::Reported logOutcome(const std::string& call) {
  // The name is copied into the callback, because the answer may come after the caller has
  // returned.
  return [call](bool taken) { SdkUtil::logd("social " + call + (taken ? " True" : " False")); };
}

// The game has no leaderboards of its own yet.
std::string getLeaderBoardId(int /*type*/) {
  return "";
}

}

engine::Ref<SocialHelper> SocialHelper::Instance() {
  return engine::World::find<SocialHelper>();
}

// ---- Signing in

void SocialHelper::authentSocial(OnLogin onLoginService) {
  // Set before the sign-in starts, so that requests made meanwhile wait instead of starting a
  // second one, and so that a quick answer isn't overwritten.
  stateAuthent = State::InProgress;
  SdkUtil::logd("authentSocial 1");
  GameAccount::current().signIn(
      engine::owned(this, [this, onLoginService](GameAccount::Status status, const GameAccount::Player& answer) {
        OnAnswer(status, answer, onLoginService);
      }));
}

void SocialHelper::OnAnswer(GameAccount::Status status, const GameAccount::Player& answer,
                            const OnLogin& onLoginService) {
  // Has to follow the order of GameAccount::Status, whose value is the index. A new status needs a
  // name here, since at() throws beyond the last.
  constexpr std::array StatusNames{"Success", "InternalError", "Canceled"};
  SdkUtil::logd(std::string("authentSocial = ") + StatusNames.at(static_cast<std::size_t>(status)));
  const bool isSignedIn = status == GameAccount::Status::Success;
  // Taken out whatever the answer, so a failed sign-in drops the request. As waiting is empty
  // before any callback runs, a callback can't have its own new request wiped out afterwards.
  const std::function<void()> request = std::exchange(waiting, {});
  stateAuthent = isSignedIn ? State::SignedIn : State::Failed;
  player = isSignedIn ? answer : GameAccount::Player{};
  // A failure clears player but leaves the stored values, which are those of the last successful
  // sign-in.
  if (isSignedIn) {
    PrefsBase::setInt("mem_login_game_user", 1);
    PrefsBase::setString("GameUserId", player.id);
    PrefsBase::setString("GameUserName", player.name);
    PrefsBase::setString("GameUserAva", player.picture);
  }
  Report(onLoginService);
  // After the report, so the listener knows the player before the request acts for him.
  if (isSignedIn && request) request();
}

void SocialHelper::authentSocialDelay(OnLogin onLoginService, float seconds) {
  start(Authent(std::move(onLoginService), seconds));
}

engine::Routine SocialHelper::Authent(OnLogin onLoginService, float seconds) {
  SdkUtil::logd("social authentSocialDelay 1");
  co_await engine::Seconds(seconds);
  SdkUtil::logd("social authentSocialDelay 2");
  // The state is looked at after the delay, as another caller may have signed in meanwhile. An
  // attempt that is over isn't repeated; its result is reported once more.
  if (stateAuthent == State::NotTried) {
    SdkUtil::logd("social authentSocialDelay 3");
    authentSocial(std::move(onLoginService));
  } else if (stateAuthent != State::InProgress) {
    Report(onLoginService);
  }
}

void SocialHelper::Report(const OnLogin& onLoginService) const {
  // Reads stateAuthent and player, so both have to be set before the call.
  if (onLoginService) onLoginService(stateAuthent == State::SignedIn ? 1 : 0, player.id, player.name, player.picture);
}

void SocialHelper::showAvatar(engine::Ref<engine::Image> img, std::function<void(bool)> cb) {
  constexpr std::size_t ShortestAddress = 6;
  constexpr int Size = 100;  // pixels
  // Every path ends in a call of cb, which therefore must not be empty. Here it is called before
  // the method returns.
  if (getImgUrl().size() < ShortestAddress) return cb(false);
  ImageLoader::loadImageTexture(getImgUrl(), Size, Size, [img, cb](std::shared_ptr<engine::Texture> texture) {
    // The image may be gone by the time the picture arrives. cb still gets true then, as it tells
    // about the loading and not about the display.
    if (texture && img) img->setPicture(ImageLoader::CreateSprite(texture));
    cb(texture != nullptr);
  });
}

bool SocialHelper::checkGamePlayInstalled() {
  SdkUtil::logd("checkGamePlayInstalled");
  return GameHelper::checkPackageAppIsPresent("com.google.android.play.games");
}

// ---- Scores and achievements

bool SocialHelper::CallOrWait(const std::string& stem, std::function<void()> call) {
  // True tells the caller to start a sign-in, for which the call already waits. False means that
  // the call was run, was dropped, or waits for a sign-in in progress.
  SdkUtil::logd(stem + "1");
  if (stateAuthent == State::SignedIn || stateAuthent == State::Failed) {
    // Asks the account itself and not the state, so a call still goes through after a failed
    // attempt if the player has signed in another way, as by javaAuthen. If he hasn't, it is
    // dropped.
    if (!GameAccount::current().signedIn()) return false;
    SdkUtil::logd(stem + "4");
    call();
    return false;
  }
  SdkUtil::logd(stem + "2");
  // There is room for one call, and a newer one replaces it: a score followed by showLeaderBoard
  // during the sign-in leaves only the leaderboard to be opened.
  waiting = std::move(call);
  if (stateAuthent == State::InProgress) return false;
  SdkUtil::logd(stem + "3");
  return true;
}

void SocialHelper::Request(const std::string& stem, std::function<void()> call) {
  // Starts a sign-in only from NotTried. After a failure CallOrWait returns false, so the player
  // isn't asked again at every tap.
  if (CallOrWait(stem, std::move(call))) authentSocial({});
}

// A score comes unasked, so it starts a sign-in only for a player who has allowed that.
void SocialHelper::submitScore(int type, int score) {
  const auto report = [leaderboard = getLeaderBoardId(type), score] {
    SdkUtil::logd("social _submitScore");
    GameAccount::current().reportScore(leaderboard, score, logOutcome("_submitScore"));
  };
  // CallOrWait comes first, so without the permission the score still waits and is sent if a
  // sign-in for another reason succeeds.
  if (!CallOrWait("social submitScore", report) || PrefsBase::getInt("mem_login_gg_ok", 0) != 1) return;
  SdkUtil::logd("social submitScore4");
  authentSocial({});
}

void SocialHelper::showLeaderBoard() {
  Request("social showLeaderBoard", [] {
    SdkUtil::logd("social _showLeaderBoard");
    GameAccount::current().showLeaderboard();
  });
}

void SocialHelper::submitArchivement(const std::string& archivement, double progress) {
  // Copies its values, since the call may run long after this method has returned.
  Request("social submitArchivement ",
          [=] { GameAccount::current().reportProgress(archivement, progress, logOutcome("_submitArchivement")); });
}

void SocialHelper::showArchivement() {
  Request("social showArchivement ", [] {
    SdkUtil::logd("social _showLeaderBoard");
    GameAccount::current().showAchievements();
  });
}

void SocialHelper::incrementAchievement(const std::string& archivement, int stepAchive) {
  Request("social incrementAchievement ",
          [=] { GameAccount::current().increment(archivement, stepAchive, logOutcome("_incrementAchievement")); });
}

void SocialHelper::javaAuthen() {
  // The answer is ignored, so neither the listener nor a waiting request hears of this sign-in.
  GameAccount::current().signIn([](GameAccount::Status, const GameAccount::Player&) {});
}
void SocialHelper::javaSubmitscore(int score, const std::string& lid) {
  // Doesn't wait for a sign-in, and its outcome isn't logged.
  GameAccount::current().reportScore(lid, score, [](bool) {});
}
void SocialHelper::javaShowLeaderboard() {
  GameAccount::current().showLeaderboard();
}
