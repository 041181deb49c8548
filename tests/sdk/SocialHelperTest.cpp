#include "sdk/app/SocialHelper.h"

#include "engine/World.h"
#include "sdk/app/PrefsBase.h"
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

  void end(Status status) { isSignedIn = status == Status::Success, answer(status, {"g-1", "Ada", ""}); }

  std::string asked;
  std::function<void(Status, Player)> answer;
  bool isSignedIn = false;
};

class SocialHelperTest : public engine::EngineTest {
 protected:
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

TEST_F(SocialHelperTest, OnlyTheNewestRequestWaits) {
  social.showLeaderBoard();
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
