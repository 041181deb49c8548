/*
 * Checks how SocialHelper holds requests back around a sign-in. A fake games service writes what
 * it is asked into one string and keeps the sign-in callback until the test answers it. Each test
 * makes requests, ends the sign-in with a status and compares the results, so the order of the
 * calls counts as well as their number.
 */
#include "sdk/app/SocialHelper.h"

#include "engine/drawing/Pixels.h"
#include "engine/Files.h"
#include "engine/interface/Image.h"
#include "engine/World.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/promotion/DownLoadUtil.h"
#include "sdk/promotion/ImageLoader.h"
#include "support/EngineTest.h"

namespace {

using engine::GameAccount;

// A games service that answers when the test says so, and notes what it is asked.
struct Service : GameAccount {
  void signIn(std::function<void(Status, Player)> answered) override { asked += "signIn ", answer = answered; }
  bool signedIn() const override { return isSignedIn; }
  void reportScore(const std::string&, int score, Reported) override { asked += std::to_string(score) + " "; }
  void showLeaderboard() override { asked += "board "; }
  void showAchievements() override { asked += "achievements "; }

  // The flag is set before the callback runs, so code called from there already sees the new
  // state. A sign-in must have been asked for first: calling an empty std::function throws.
  void end(Status status) { isSignedIn = status == Status::Success, answer(status, {"g-1", "Ada", ""}); }

  std::string asked;
  std::function<void(Status, Player)> answer;
  bool isSignedIn = false;
};

class SocialHelperTest : public engine::EngineTest {
 protected:
  // Members are initialised before this body runs, so the SocialHelper exists before the service
  // is put in place. The unique_ptr takes ownership, and the raw pointer serves only to look at
  // the service.
  SocialHelperTest() { GameAccount::use(std::unique_ptr<GameAccount>(service)); }

  Service* const service = new Service;
  SocialHelper& social = engine::World::create("Social").add<SocialHelper>();
};

TEST_F(SocialHelperTest, AScoreWaitsForASignInWithoutStartingOne) {
  social.submitScore(0, 42);
  EXPECT_EQ(service->asked, "");
  social.authentSocial({});
  service->end(GameAccount::Status::Success);
  social.showLeaderBoard();
  EXPECT_EQ(service->asked, "signIn 42 board ");
  EXPECT_EQ(PrefsBase::getString("GameUserId", ""), "g-1");
}

TEST_F(SocialHelperTest, ThePlayersPictureIsShownOnceHeHasOne) {
  const std::string address = "https://games.example/ada.png";
  // The picture is put into the cache under the name made from its address, so nothing has to be
  // downloaded.
  engine::Files::write(DownLoadUtil::pathCache() / ImageLoader::url2nameData(address, 1), engine::Pixels(4, 4).toPng());
  const engine::Ref<engine::Image> image = &social.object().add<engine::Image>();
  social.object().add<ImageLoader>();
  std::vector<bool> shown;
  social.showAvatar(image, [&](bool isShown) { shown.push_back(isShown); });
  social.authentSocial({});
  // The callback is called directly because end() passes an empty picture address.
  service->answer(GameAccount::Status::Success, {"g-1", "Ada", address});
  social.showAvatar(image, [&](bool isShown) { shown.push_back(isShown); });
  frames(5);
  EXPECT_EQ(shown, std::vector({false, true}));
  EXPECT_TRUE(image->picture());
}

TEST_F(SocialHelperTest, OnlyTheNewestRequestWaits) {
  social.showLeaderBoard();
  // This replaces the waiting leaderboard request and does not start a second sign-in.
  social.showArchivement();
  service->end(GameAccount::Status::Success);
  EXPECT_EQ(service->asked, "signIn achievements ");
}

TEST_F(SocialHelperTest, ACancelledSignInDropsWhatWaitsAndIsNotTriedAgain) {
  social.showLeaderBoard();
  service->end(GameAccount::Status::Canceled);
  social.showArchivement();
  EXPECT_EQ(service->asked, "signIn ");
}

}
