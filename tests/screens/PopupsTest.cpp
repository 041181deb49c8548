/*
 * Checks the general popups: questions, waiting, signing in, rating, connection, updates and
 * settings. Tests on the fixture use a running game and open windows by name through UIManager.
 * The others build their own Driver, because they need a certain scene, screen size, device or
 * account service. Several windows are opened twice, to show that a second opening carries nothing
 * over from the first.
 */
#include "engine/interface/Frame.h"
#include "framework/ui/UIManager.h"
#include "platform/GameAccount.h"
#include "platform/local/LocalDevice.h"
#include "sdk/app/SDKManager.h"
#include "sdk/app/SocialHelper.h"
#include "support/GameTest.h"
#include "widgets/UiConfirmation.h"
#include "widgets/UiLoading.h"

namespace {

class PopupsTest : public GameTest {
 protected:
  template <class T>
  static engine::Ref<T> show(UIName name) {
    return UIManager::Instance()->ShowUI<T>(name);
  }
};

TEST_F(PopupsTest, AQuestionRunsOnlyTheAnswerGivenAndForgetsTheLastOne) {
  std::string heard;
  const auto ask = [&](std::string_view text) {
    const auto question = show<UiConfirmation>(UIName::Confirmation);
    // Without a text the window has to fall back to its own question, which shows that the text of
    // the last caller is gone.
    if (!text.empty()) question->SetDescription(text);
    question->Init([&] { heard += "yes "; }, [&] { heard += "no "; },
                   [&](bool askAgain) { heard += askAgain ? "ask " : "never "; });
    frame();
  };
  ask("sure_leave_guild");
  EXPECT_FALSE(shows("Are you sure?"));
  // Pressing Again turns off further asking, so the third callback hears false with this answer.
  press("Texts/Again");
  press("YES");
  EXPECT_FALSE(shows("YES"));
  ask("");
  EXPECT_TRUE(shows("Are you sure?"));
  press("NO");
  ask("");
  press("YES");
  // NO reports only itself, without the setting for asking again. The last YES says "ask", so the
  // switch was reset when the window reopened.
  EXPECT_EQ(heard, "yes never no yes ask ");
}

TEST(LongPhoneTest, TheTallestPopupIsWholeAndDimsTheWholeScreen) {
  // A very wide screen leaves little height for a tall popup, so the window must keep clear of the
  // edge at y = 0 while its dimmer covers all 2400 by 1080.
  Driver driver({.scene = 1, .width = 2400, .height = 1080});
  UIManager::Instance()->ShowUI(UIName::BattlePass);
  driver.run(1);
  const auto placeOf = [&](std::string_view name) { return engine::Frame::of(*driver.find(name))->worldRect(); };
  EXPECT_GT(placeOf("UiBattlePass/Window").min.y, 0);
  EXPECT_NEAR(placeOf("UiBattlePass/Dimmer").size().x, 2400, 1);
  EXPECT_NEAR(placeOf("UiBattlePass/Dimmer").size().y, 1080, 1);
}

TEST_F(PopupsTest, WaitingEndsByItselfAndTellsOnlyWhoWaits) {
  int heard = 0;
  show<UiLoading>(UIName::Loading)->InitTimeOut(5, [&] { ++heard; });
  run(4.5f);
  EXPECT_TRUE(UIManager::Instance()->GetUiActive(UIName::Loading));
  // This passes the five seconds given above, after which the window closes and calls back once.
  run(1.2f);
  EXPECT_FALSE(UIManager::Instance()->GetUiActive(UIName::Loading));
  EXPECT_EQ(heard, 1);
  // No time is given here, so the window's own limit closes it within 16 seconds. The count stays
  // at 1 because the callback of the first wait must not run again.
  show<UiLoading>(UIName::Loading);
  run(16);
  EXPECT_FALSE(UIManager::Instance()->GetUiActive(UIName::Loading));
  EXPECT_EQ(heard, 1);
}

// Answers at once, from inside signIn, where a real service would take its time.
struct Account : engine::GameAccount {
  void signIn(std::function<void(Status, Player)> answered) override { answered(Status::Success, {"g-17", "Ada", ""}); }
};

TEST(SignInTest, SaysHowItWent) {
  Driver driver({.scene = 1});  // where nobody has signed in yet
  driver.frame();
  const auto signIn = [&driver] {
    engine::World::create("Social").add<SocialHelper>();
    UIManager::Instance()->ShowUI(UIName::Login);
    driver.frame();
    driver.press("SIGN IN");
    // The loading window must appear even when the answer comes immediately, and be gone 1.3
    // seconds later.
    EXPECT_TRUE(UIManager::Instance()->GetUiActive(UIName::Loading));
    driver.run(1.3f);
    EXPECT_FALSE(UIManager::Instance()->GetUiActive(UIName::Loading));
  };
  signIn();  // this device has no service for it
  EXPECT_TRUE(driver.shows("Signing in didn't work."));
  EXPECT_TRUE(driver.shows("SIGN IN"));

  // The first helper is removed before the account service is replaced, so the second attempt
  // begins with a new helper that finds the new service.
  engine::World::find<SocialHelper>()->object().destroy();
  driver.run(3);
  engine::GameAccount::use(std::make_unique<Account>());
  signIn();
  EXPECT_TRUE(driver.shows("You are signed in as Ada."));
  EXPECT_FALSE(driver.shows("SIGN IN"));
}

TEST(RatingTest, IsAskedForUntilItIsGiven) {
  Driver driver({.scene = 0});
  driver.frame();
  const auto sdk = SDKManager::Instance();
  // These are asked before any rating is given: 4 and 41 call for the question, 1 and 2 do not.
  EXPECT_TRUE(sdk->isShowRate(4) && sdk->isShowRate(41));
  EXPECT_FALSE(sdk->isShowRate(2) || sdk->isShowRate(1));
  driver.run(4);  // past the splash
  EXPECT_TRUE(sdk->showRate());
  driver.frame();
  driver.press("Star4");
  EXPECT_TRUE(driver.shows("Star4/Full"));
  EXPECT_FALSE(driver.shows("Star5/Full"));
  // Closing is no answer: the question may come again, and it comes with its stars empty.
  driver.press("PopupRate/Window/Close");
  EXPECT_TRUE(sdk->showRate());
  driver.frame();
  EXPECT_FALSE(driver.shows("Star1/Full"));
  driver.press("SEND");
  EXPECT_FALSE(driver.shows("SEND"));
  // Once sent, the question counts as answered, and showRate refuses to open it again.
  EXPECT_FALSE(sdk->showRate());
}

TEST(RatingTest, WithoutAStoreOrAPageThePlayerIsStillAnswered) {
  Driver driver(shortcuts::plainStart());
  shortcuts::waitForPlayer(driver);
  shortcuts::skipTutorial();
  shortcuts::waitForHome(driver);
  driver.run(2);
  SDKManager::Instance()->showRate();
  driver.frame();
  driver.press("Star5");
  driver.press("SEND");
  driver.run(0.6f);
  EXPECT_TRUE(driver.shows("Thank you!"));
  driver.press("Small/Community");
  driver.run(0.3f);
  EXPECT_TRUE(driver.shows("That page isn't there yet."));
}

TEST(ConnectionTest, OnlyAnOldHandIsToldThatThereIsNone) {
  struct OfflineDevice : engine::LocalDevice {
    // Reports no network whatever the machine running the test has.
    Reach reach() const override { return Reach::Nothing; }
  };
  Driver driver({.scene = 0, .width = 1024, .height = 768});
  engine::Device::use(std::make_unique<OfflineDevice>());
  driver.run(4);  // past the splash
  const auto sdk = SDKManager::Instance();
  // A new player passes without a warning although nothing can be reached; only the raised session
  // count below makes the same check fail.
  EXPECT_TRUE(sdk->checkConnection("", ""));
  sdk->counSessionGame = 12;
  EXPECT_FALSE(sdk->checkConnection("Oops", "No tea without water"));
  EXPECT_TRUE(driver.shows("Warning!") && driver.shows("No tea without water"));
  EXPECT_EQ(driver.find("PopupNotConnection/Window")->localScale().x, 0.9f) << "on a tablet";
  driver.frame();
  driver.press("PopupNotConnection/Window/Close");
  EXPECT_FALSE(driver.shows("Warning!"));
}

TEST(UpdateTest, OneThatMustBeCannotBeClosed) {
  Driver driver({.scene = 0});
  driver.run(4);  // past the splash
  const auto sdk = SDKManager::Instance();
  sdk->showUpdate(20, 1, "game", "", "", "");
  // With 20 as the first argument no window opens at all, while 22 brings it up.
  EXPECT_FALSE(driver.shows("GET IT"));
  sdk->showUpdate(22, 2, "game", "", "Big news", "");
  driver.run(0.1f);
  EXPECT_TRUE(driver.shows("Big news") && driver.shows("A newer version of the game is ready."));
  // A 2 as the second argument makes the update compulsory: there is no way to close it, and it
  // stays even after GET IT. With a 1 the button closes it.
  EXPECT_FALSE(driver.shows("PopupUpdate/Window/Close"));
  driver.press("GET IT");
  EXPECT_TRUE(driver.shows("GET IT"));
  sdk->showUpdate(22, 1, "game", "", "", "");
  driver.frame();
  driver.press("GET IT");
  EXPECT_FALSE(driver.shows("GET IT"));
}

TEST_F(PopupsTest, ThePlayerDecidesHowMuchIsDrawn) {
  show<UIBase>(UIName::SettingMain);
  frame();
  press("Lowest");
  EXPECT_TRUE(shows("Lowest/Chosen"));
  EXPECT_FALSE(shows("High/Chosen"));
  // The choice is read in a new session, so it must have been saved and not merely shown.
  restart();
  show<UIBase>(UIName::SettingMain);
  frame();
  EXPECT_TRUE(shows("Lowest/Chosen"));
}

}
