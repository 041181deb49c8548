/*
 * Drives the interface manager together with the game's managers: opening and hiding screens, the
 * top bar and tabs, toasts, the tutorial, the start of the game and signing in. The fixture links
 * the game's content into a folder of its own, replaces four pages by tiny ones and then creates
 * the managers, so the tests can count what happens to a page. Calls to the manager mostly act at
 * once, driver.run() lets delays and animations pass, and driver.shows() and press() meet the
 * interface as a player would.
 */
#include <gmock/gmock.h>

#include <filesystem>

#include "data/DataManager.h"
#include "data/GameManager.h"
#include "driver/Driver.h"
#include "engine/Content.h"
#include "engine/Files.h"
#include "engine/interface/Button.h"
#include "engine/interface/Frame.h"
#include "engine/interface/Label.h"
#include "engine/Template.h"
#include "engine/Time.h"
#include "framework/MGTime.h"
#include "framework/ScriptedCarrier.h"
#include "framework/store/SaveLoadUtil.h"
#include "framework/ui/DataUIBase.h"
#include "framework/ui/ToastPower.h"
#include "framework/ui/ToastPowerHolder.h"
#include "framework/ui/UIChangeScene.h"
#include "framework/ui/UIManager.h"
#include "framework/ui/UIToast.h"
#include "progression/TutorialManager.h"
#include "sdk/app/ISocialHelper.h"
#include "sdk/app/SDKManager.h"
#include "support/WatchLog.h"
#include "widgets/shell/UIController.h"
#include "widgets/shell/UITop.h"

namespace {

using engine::Ref;
using testing::ElementsAre;

// Remembers what is done to it.
class PlainScreen : public UIBase {
  DESCRIBED(PlainScreen)
  int setups = 0;
  int refreshed = 0;
  bool refuses = false;
  void Setup() override {
    UIBase::Setup();
    ++setups;
  }
  void RefreshUI() override { ++refreshed; }
  // With refuses set the screen stays open whoever asks, which tests a manager that closes several
  // at once.
  void Hide(bool hasShowOutAnim = false) override {
    if (!refuses) UIBase::Hide(hasShowOutAnim);
  }
};
DESCRIBE(PlainScreen, UIBase)

class ScreensTest : public testing::Test {
 protected:
  ScreensTest() {
    // Has to come first: write() replaces links that this call makes, and the managers below read
    // their pages from the new folder.
    useOwnPages();
    write("UiMain", R"({"name": "Main", "components": {"Frame": {}, "PlainScreen": {}}})");
    // With isCache false the screen is destroyed after hiding and made anew for the next show.
    write("UiShop",
          R"({"name": "ShopPage", "components": {"Frame": {}, "Image": {}, "PlainScreen": {"isCache": false}}})");
    // closeBtn names the child whose button hides the screen.
    write("UiUpgrade", R"({"name": "Upgrade", "components": {"Frame": {}, "PlainScreen": {"closeBtn": "Close"}},
        "children": [{"name": "Close", "components": {"Frame": {}, "Image": {}, "Button": {}}}]})");
    write("UiMail", R"({"name": "Mail", "components": {"Frame": {}, "PlainScreen": {}}})");
    engine::World::create("Game").add<GameManager>();
    engine::instantiate(engine::Template::load("Managers/Player"));
    manager = engine::instantiate<UIManager>(engine::Template::load("Managers/Interface"));
    // Makes the tabs visible whatever the template says, so that each can be pressed.
    for (engine::Object* const tab : manager->object().child("LowerEdge/Tabs")->children()) tab->show();
    driver.frame();
  }

  // The game's content, with other pages.
  static void useOwnPages() {
    namespace fs = std::filesystem;
    const fs::path game = engine::Content::folder(), own = engine::Files::folder() / "content";
    // The UI folder must be a real one before the links are made. The loop would otherwise link
    // the game's own folder, and write() would then change the game's pages.
    fs::create_directories(own / "UI");
    for (const char* const folder : {"", "UI"}) {
      for (const auto& entry : fs::directory_iterator(game / folder)) {
        const fs::path link = own / folder / entry.path().filename();
        if (!fs::exists(link)) fs::create_symlink(fs::absolute(entry.path()), link);
      }
    }
    engine::Content::setFolder(own);
  }
  static void write(const std::string& name, std::string_view json) {
    // The link goes first, because writing through it would overwrite the game's file.
    std::filesystem::remove(engine::Content::folder() / "UI" / (name + ".json"));
    engine::Files::write("content/UI/" + name + ".json", json);
  }
  Ref<PlainScreen> show(UIName name, std::function<void()> onHideDone = {}) {
    return manager->ShowUI<PlainScreen>(name, std::move(onHideDone));
  }

  Driver driver;
  // Filled in the constructor's body, after driver has been constructed.
  Ref<UIManager> manager;
};

TEST_F(ScreensTest, OpenScreensKeepTheirOrderAndTheLastOneDecidesTheTopBar) {
  const auto main = show(UIName::Main);
  const auto upgrade = show(UIName::Upgrade);
  EXPECT_TRUE(driver.shows("EvolutionCards"));
  EXPECT_FALSE(driver.shows("BlueCrystals"));
  const auto mail = show(UIName::Mail);  // keeps the bar
  EXPECT_TRUE(driver.shows("EvolutionCards"));

  show(UIName::Main);  // open already: it comes to the front of its layer, and keeps its place
  EXPECT_EQ(manager->GetLastUiActive(), mail);
  EXPECT_EQ(main->setups, 1);
  EXPECT_TRUE(driver.shows("BlueCrystals"));

  // Upgrade is now the last open screen, so the bar goes back to what that one wants.
  mail->Hide();
  EXPECT_TRUE(driver.shows("EvolutionCards"));
  driver.press("Close");
  EXPECT_FALSE(upgrade->object().active());
  EXPECT_TRUE(driver.shows("BlueCrystals"));
  main->Hide();
  EXPECT_TRUE(driver.shows("BlueCrystals"));  // nothing else is open
  EXPECT_FALSE(manager->GetLastUiActive());
  // Main is kept while hidden, so showing it gives the same object.
  EXPECT_EQ(show(UIName::Main), main);
  manager->HideAll();
  EXPECT_FALSE(driver.shows("BlueCrystals"));
  EXPECT_FALSE(driver.shows("Tabs/Home"));
}

TEST_F(ScreensTest, AScreenThatIsNotKeptIsMadeAnew) {
  const auto first = show(UIName::Shop);
  first->Hide();
  const auto second = show(UIName::Shop);
  // One setup on the second screen shows that it is a new object and not the first one set up
  // again.
  EXPECT_EQ(second->setups, 1);
  driver.run(1);
  EXPECT_FALSE(first);
  second->object().destroy();  // by someone else
  // The manager must notice that the object is gone and not give out a dead screen; the next show
  // then makes another.
  EXPECT_FALSE(manager->GetUiActive(UIName::Shop));
  EXPECT_TRUE(show(UIName::Shop));

  expectError("there is no screen GuildInfo");
  EXPECT_FALSE(manager->ShowUI(UIName::GuildInfo));
}

TEST_F(ScreensTest, TheCallbackOfAShowRunsOnceWhenItHides) {
  std::vector<std::string> heard;
  const auto main = show(UIName::Main, [&] { heard.push_back("dropped"); });
  // A new show replaces the callback of the one before, so "dropped" is not heard. This callback
  // opens its own screen again while it is being hidden, which must leave the screen active and
  // the inner callback waiting for the next Hide.
  show(UIName::Main, [&] {
    heard.push_back("hidden");
    show(UIName::Main, [&] { heard.push_back("hidden again"); });
  });
  main->Hide();
  EXPECT_THAT(heard, ElementsAre("hidden"));
  EXPECT_TRUE(main->object().active());
  main->Hide();
  // Hiding what is hidden already does nothing, so no callback runs twice.
  main->Hide();
  EXPECT_THAT(heard, ElementsAre("hidden", "hidden again"));

  show(UIName::Main);
  main->Hide(true);
  driver.run(0.3f);
  EXPECT_TRUE(main->object().active());
  // This has to cancel the running exit. Otherwise the screen would be gone after the next 0.5
  // seconds, as an exit that is left alone is over within 0.6.
  show(UIName::Main);  // before it has gone
  driver.run(0.5f);
  EXPECT_TRUE(main->object().active());
  main->Hide(true);
  driver.run(0.6f);
  EXPECT_FALSE(main->object().active());
}

TEST_F(ScreensTest, ARefreshReachesWhatIsOpen) {
  const auto main = show(UIName::Main), mail = show(UIName::Mail);
  mail->Hide();
  int told = 0;
  GameManager::OnRefreshUI->add([&told] { ++told; });
  manager->RefreshUI();
  EXPECT_EQ(main->refreshed, 1);
  // A hidden screen is passed over, though it still exists.
  EXPECT_EQ(mail->refreshed, 0);
  EXPECT_EQ(told, 1);
}

TEST_F(ScreensTest, TabsLeadToTheirPages) {
  const auto main = show(UIName::Main);
  EXPECT_TRUE(driver.shows("Home/Chosen"));
  driver.press("Tabs/Shop");
  EXPECT_FALSE(main->object().active());
  EXPECT_TRUE(driver.shows("ShopPage"));
  EXPECT_TRUE(driver.shows("Shop/Chosen"));
  EXPECT_FALSE(driver.shows("Home/Chosen"));
  manager->HideUiActive(UIName::Shop);
  // The marked tab follows the page that is open, not the last tab that was pressed.
  show(UIName::Main);  // by another way than its tab
  EXPECT_TRUE(driver.shows("Home/Chosen"));
}

TEST_F(ScreensTest, TheCurtainHidesTheWorkAndCatchesFingers) {
  show(UIName::Main);
  std::vector<std::string> heard;
  *UIChangeScene::OnHide = [&] { heard.push_back("open"); };
  // The curtain must run on real time, since with a scale of 0 it would never close.
  engine::Time::setScale(0);  // a paused battle is left
  manager->ChangeScene([&] { heard.push_back("work"); });
  driver.run(0.4f);
  EXPECT_THAT(heard, ElementsAre());
  // The control is there, but the curtain catches the press while it closes, before the work is
  // done.
  EXPECT_THROW(driver.press("Tabs/Shop"), CantDo);
  driver.run(0.2f);
  EXPECT_THAT(heard, ElementsAre("work"));
  EXPECT_TRUE(driver.runUntil([&] { return heard.size() == 2; }, 1.1f));
  driver.press("Tabs/Shop");
}

TEST_F(ScreensTest, LockedTabsSayWhatOpensThem) {
  manager->ShowTop(DataUIBase::MainPages);
  show(UIName::Main);
  driver.press("Tabs/FreeReward");
  driver.run(0.2f);
  EXPECT_TRUE(driver.shows("Win level 4 first."));
  // Messages start half a second apart, so the next one would have to wait if it were asked for
  // sooner.
  driver.run(0.5f);
  driver.press("Tabs/Guild");
  driver.run(0.2f);
  EXPECT_TRUE(driver.shows("Opens at "));
  // Four steps, from level 1 to level 5, fulfil the condition of the first tab. The guild's lock
  // depends on something else and stays.
  for (int level = 2; level <= 5; ++level) DataManager::Instance()->NextLevel();
  manager->RefreshUI();
  EXPECT_FALSE(driver.shows("Tabs/FreeReward/Lock"));
  EXPECT_TRUE(driver.shows("Tabs/Guild/Lock"));
}

TEST_F(ScreensTest, MessagesComeHalfASecondApartAndPass) {
  const auto toast = manager->toastUI;
  for (const char* message : {"One", "Two"}) toast->GetToastNoti(message, 1, false);
  driver.run(0.6f);
  EXPECT_TRUE(driver.shows("One"));
  EXPECT_FALSE(driver.shows("Two"));
  toast->GetToastNoti("Three", 1, false);
  driver.run(1.3f);
  // 1.9 seconds have passed in all: the first message is over and the third has had its turn.
  EXPECT_FALSE(driver.shows("One"));
  EXPECT_TRUE(driver.shows("Three"));
  toast->GetToastNoti("Four", 1, false);
  EXPECT_EQ(driver.find("Messages")->children().size(), 3u);  // the original and two that take turns

  // Equal powers are no change, so there is nothing to show.
  toast->GetToastPower(100, 100);
  EXPECT_FALSE(driver.shows("Powers"));
  toast->GetToastPower(100, 80);
  // The text joins the old power, the difference and the new power.
  EXPECT_EQ(driver.text("Powers"), "100-20 80");
  driver.run(2.1f);
  EXPECT_FALSE(driver.shows("Powers"));
}

TEST_F(ScreensTest, ToastsOfPowerPileUpWithTheNewestLowest) {
  manager->toastUI->GetToastPower(80, 100);
  manager->toastUI->GetToastPower(100, 120);
  // Called directly because no frame runs here to put the toasts in their places.
  manager->toastUI->toastPowerHolder->Reposition();
  std::map<std::string, float> heights;
  for (ToastPower* const toast : manager->toastUI->object().allBelow<ToastPower>()) {
    heights[toast->txtTo->text()] = engine::Frame::of(toast->object())->position().y;
  }
  // The newest toast stands at 46 and the older one at 158, which is 112 higher.
  EXPECT_THAT(heights, ElementsAre(std::pair("100", 92 + 20 + 46.f), std::pair("120", 46.f)));
}

TEST_F(ScreensTest, AnOpenScreenKeepsItsPlaceUnlessItIsPutOnTop) {
  for (DataTabUI& tab : manager->controllerUI.as<UIController>()->data) tab.objLock = nullptr;  // a tab may do without
  const auto home = manager->ShowUI(UIName::Main), mail = manager->ShowUI(UIName::Mail);
  manager->ShowUI(UIName::Main);
  EXPECT_EQ(manager->GetLastUiActive(), mail);
  // With true the screen moves to the end of the order. It must not be entered a second time, or
  // Main would still count as open after the Hide below.
  manager->AddScreenActive(home, true);
  EXPECT_EQ(manager->GetLastUiActive(), home);
  home->Hide();
  EXPECT_FALSE(manager->GetUiActive(UIName::Main));
}

TEST_F(ScreensTest, CountersRunToWhatThePlayerHas) {
  manager->ShowTop(DataUIBase::MainPages);
  EXPECT_EQ(driver.text("Top/Gold"), "0");
  DataManager::Instance()->AddRes({RES_type::Gold, 0}, 1000, "test");
  manager->RefreshUI();
  driver.run(0.4f);
  const int onTheWay = std::stoi(driver.text("Top/Gold"));
  EXPECT_TRUE(onTheWay > 0 && onTheWay < 1000);
  // Added while the counter is still running. It has to go on to the new sum of 2,001,000, which
  // is written as 2M.
  DataManager::Instance()->AddRes({RES_type::Gold, 0}, 2'000'000, "test");
  manager->RefreshUI();
  driver.run(1.2f);
  EXPECT_EQ(driver.text("Top/Gold"), "2M");
}

TEST_F(ScreensTest, TheTutorialLeavesOneControlToPress) {
  const auto tutorial = TutorialManager::Instance();
  // Ending a step that is not the current one changes nothing, and neither does ending the current
  // one with false.
  tutorial->EndTut(ETutorialStep::UpgradeTank);
  EXPECT_TRUE(tutorial->IsTut(ETutorialStep::FirstBattle));
  tutorial->EndTut(ETutorialStep::FirstBattle, false);
  EXPECT_TRUE(tutorial->IsTut(ETutorialStep::FirstBattle));
  tutorial->EndTut(ETutorialStep::FirstBattle);
  EXPECT_TRUE(tutorial->IsTut(ETutorialStep::UpgradeTank));
  EXPECT_FALSE(tutorial->IsEndTut());

  // This step leads to the shop.
  tutorial->SetStepTutorial(static_cast<int>(ETutorialStep::FirstTankDraw));
  show(UIName::Main);
  // The finger comes after a delay, so it is not there yet; once it is, controls other than the
  // one it points at refuse a press.
  EXPECT_FALSE(driver.shows("Finger"));
  driver.run(0.6f);
  EXPECT_TRUE(driver.shows("Finger"));
  EXPECT_THROW(driver.press("Tabs/Home"), CantDo);
  tutorial->SetStepTutorial(static_cast<int>(ETutorialStep::EvolveTank));
  driver.press("Tabs/Shop");
  // Hiding the tutorial's screen frees the other controls.
  manager->HideUiActive(UIName::Tutorial);
  driver.press("Tabs/Home");
}

TEST_F(ScreensTest, TheGameBeginsOnceTheFirstChoicesAreMade) {
  std::vector<std::string> heard;
  GameManager::OnNewWeek->add([&] { heard.push_back("week"); });
  GameManager::OnNewDay->add([&] { heard.push_back("day"); });
  GameManager::OnStartGame->add([&] { heard.push_back("start"); });
  // Anything but 0 means that the start has to wait.
  SDKManager::CBFinishShowLanAge(1);  // a chooser is open
  EXPECT_THAT(heard, ElementsAre());
  SDKManager::CBFinishShowLanAge(0);
  // The order counts: what a new week or day resets is told before the game starts.
  EXPECT_THAT(heard, ElementsAre("week", "day", "start"));
  EXPECT_EQ(manager->CurrentName, UIName::Main);

  const auto startAfter = [&](int days) {
    driver.sleep(days * MGTime::Day);
    driver.frame();
    // Emptied after the frame, so that just the start itself is recorded.
    heard.clear();
    SDKManager::CBFinishShowLanAge(0);
    return heard;
  };
  // The driver begins on a Tuesday.
  EXPECT_THAT(startAfter(0), ElementsAre("start"));
  EXPECT_THAT(startAfter(1), ElementsAre("day", "start"));
  // Wednesday was the last start, and five days later it is Monday, so both the week and the day
  // are new.
  EXPECT_THAT(startAfter(5), ElementsAre("week", "day", "start"));
}

TEST_F(ScreensTest, ThoseThatCloseTogetherHideThenTellAndThenShowWhatTheyLeave) {
  const auto wheel = show(UIName::Upgrade), mail = show(UIName::Mail);
  // A screen that will not close must not keep HideAllUiActive from ending.
  wheel->refuses = true;
  std::vector<std::string> heard;
  show(UIName::Main, [&] {
    heard.push_back(mail->object().active() ? "too early" : "told");
    // Runs after the page that follows has been opened, so it finds the shop active. Run straight
    // away it would report "covered".
    manager->ShowAbove([&] { heard.push_back(manager->GetUiActive(UIName::Shop) ? "shown above" : "covered"); });
    show(UIName::Mail);
  });
  // Hides all that can be hidden before it runs a callback, so the callback finds Mail closed.
  // Mail is then opened again from there and must survive.
  manager->HideAllUiActive();
  show(UIName::Shop);  // the page that follows
  driver.frame();
  EXPECT_THAT(heard, ElementsAre("told", "shown above"));
  EXPECT_TRUE(mail->object().active());
  EXPECT_TRUE(wheel->object().active());
}

TEST_F(ScreensTest, WhoHasLostDataKeepsTheServersCopy) {
  const auto sent = ScriptedCarrier::install();
  const auto pushes = [&] {
    return std::ranges::count_if(
        *sent, [](const auto& request) { return request.request.url.find("/user-info/save") != std::string::npos; });
  };
  engine::Files::write("gone.sav", "damaged");
  expectError("gone.sav is damaged");
  expectError("No whole version");
  // The failed load is what marks data as lost, so it has to come before the game starts.
  EXPECT_FALSE(SaveLoadUtil::LoadDataBytes("gone.sav"));
  SDKManager::CBFinishShowLanAge(0);
  // After a loss an ordinary save sends nothing, because it would replace the server's copy. The
  // request below is the player's own decision and is sent.
  DataManager::Instance()->SaveDataUser({}, false);
  EXPECT_EQ(pushes(), 0);
  DataManager::Instance()->RequestSaveNewDataUser([](int) {});  // he has chosen what is on this device
  EXPECT_EQ(pushes(), 1);
}

class SignIn : public engine::Component, public ISocialHelper {
  DESCRIBED(SignIn)
  OnLogin report;
  // Keeps the callback, so that the test can answer the sign-in when it likes.
  void authentSocialDelay(OnLogin onLogin, float) override { report = std::move(onLogin); }
};
DESCRIBE(SignIn, engine::Component)

TEST_F(ScreensTest, SigningInKeepsANameThatThePlayerChose) {
  const auto game = GameManager::Instance();
  const auto hub = DataManager::Instance();
  SignIn& signIn = engine::World::create("SignIn").add<SignIn>();
  std::vector<int> heard;
  const auto hear = [&](int status) { heard.push_back(status); };
  game->LoginSocial(hear);
  // Status 0 is passed on to the caller but stores no identity, so signing in can be tried again.
  signIn.report(0, "", "", "");
  EXPECT_TRUE(hub->GetMyInfo().socialId.empty());
  game->LoginSocial(hear);
  signIn.report(1, "g-17", "Ada", "");
  EXPECT_EQ(hub->GetMyInfo().name, "Ada");
  EXPECT_EQ(hub->GetMyInfo().socialId, "g-17");
  EXPECT_THAT(heard, ElementsAre(0, 1));

  // Emptied so that a new request would show. An account that is signed in must not ask again.
  signIn.report = {};
  game->LoginSocial(hear);  // signed in already
  EXPECT_FALSE(signIn.report);
}

TEST(DataUIBaseTest, EveryScreenButThreeHasAPlace) {
  for (const UIName name : engine::allOf<UIName>()) {
    const DataUIBase* const row = DataUIBase::Of(name);
    // These three values have no row in the table, so code that calls Of() has to expect null for
    // them.
    const bool none = name == UIName::None || name == UIName::GuildInfo || name == UIName::BattleShipMode;
    EXPECT_EQ(row == nullptr, none) << engine::nameOf(name);
    if (row) {
      EXPECT_TRUE(row->rootIdx >= 0 && row->rootIdx <= 3 && row->topIdx <= 10) << engine::nameOf(name);
    }
  }
}

}
