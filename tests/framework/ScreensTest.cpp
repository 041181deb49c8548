#include <gmock/gmock.h>

#include <nlohmann/json.hpp>

#include "driver/Driver.h"
#include "engine/Content.h"
#include "engine/Files.h"
#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/Template.h"
#include "framework/DataUIBase.h"
#include "framework/GameManager.h"
#include "framework/UIChangeScene.h"
#include "framework/UIController.h"
#include "framework/UIManager.h"
#include "screens/UITop.h"
#include "WatchLog.h"

namespace {

using engine::Json;
using engine::Object;
using engine::Ref;
using testing::ElementsAre;

// Remembers what is done to it.
class Page : public UIBase {
  DESCRIBED(Page)
  int setups = 0;
  int refreshed = 0;
  void Setup() override {
    UIBase::Setup();
    ++setups;
  }
  void RefreshUI() override { ++refreshed; }
};
DESCRIBE(Page, UIBase)

// A canvas with a top bar of two groups, a tab for Main and one for Shop, and a curtain.
constexpr const char* Scene = R"({
  "name": "Screens",
  "components": { "Frame": {}, "Canvas": { "referenceSize": [1280, 720] }, "UIManager": {
    "rootOb": ["Layer0", "Layer1", "Layer2", "Layer3"],
    "topUI": "Top", "controllerUI": "Tabs", "changeSceneUI": "Curtain" } },
  "children": [
    { "name": "Layer0", "components": { "Frame": { "anchor": "fill" } } },
    { "name": "Layer1", "components": { "Frame": { "anchor": "fill" } } },
    { "name": "Layer2", "components": { "Frame": { "anchor": "fill" } } },
    { "name": "Layer3", "components": { "Frame": { "anchor": "fill" } } },
    { "name": "Top", "active": false, "components": { "Frame": { "anchor": "top" },
        "UITop": { "uiGroup": [ { "groupItem": ["Coins"] }, { "groupItem": [] }, { "groupItem": ["Cards"] } ] } },
      "children": [ { "name": "Coins", "active": false, "components": { "Frame": {}, "Image": {} } }, { "name": "Cards", "active": false, "components": { "Frame": {}, "Image": {} } } ] },
    { "name": "Tabs", "active": false, "components": { "Frame": { "anchor": "bottom" }, "UIController": { "data": [
        { "uiShow": "Main", "btnTab": "Home", "objChoose": "HomeChosen" },
        { "uiShow": "Shop", "btnTab": "Shop", "objChoose": "ShopChosen" } ] } },
      "children": [
        { "name": "Home", "components": { "Frame": { "position": [-200, 0] }, "Image": {}, "Button": {} },
          "children": [ { "name": "HomeChosen", "components": { "Frame": {}, "Image": { "touchable": false } } } ] },
        { "name": "Shop", "components": { "Frame": { "position": [200, 0] }, "Image": {}, "Button": {} },
          "children": [ { "name": "ShopChosen", "components": { "Frame": {}, "Image": { "touchable": false } } } ] } ] },
    { "name": "Curtain", "active": false, "components": { "Frame": { "anchor": "fill" }, "UIChangeScene": {
        "objInteracable": "Blocker", "imgLeft": "Left", "imgRight": "Right",
        "durationAction": 0.5, "durationWait": 0.5 } },
      "children": [ { "name": "Blocker", "components": { "Blocker": {} } },
        { "name": "Left", "components": { "Frame": {} } }, { "name": "Right", "components": { "Frame": {} } } ] }
  ] })";

class ScreensTest : public testing::Test {
 protected:
  ScreensTest() {
    engine::Content::setFolder(engine::Files::folder());
    write("UiMain", R"({"name": "Main", "components": {"Frame": {}, "Page": {}}})");
    write("UiShop", R"({"name": "ShopPage", "components": {"Frame": {}, "Image": {}, "Page": {"isCache": false}}})");
    write("UiUpgrade", R"({"name": "Upgrade", "components": {"Frame": {}, "Page": {"closeBtn": "Close"}},
        "children": [{"name": "Close", "components": {"Frame": {}, "Image": {}, "Button": {}}}]})");
    write("UiMail", R"({"name": "Mail", "components": {"Frame": {}, "Page": {}}})");
    manager = engine::instantiate<UIManager>(engine::Template::fromJson(Json::parse(Scene), "scene"));
  }
  static void write(const std::string& name, std::string_view json) {
    engine::Files::write("UI/" + name + ".json", json);
  }
  Ref<Page> show(UIName name, std::function<void()> onHideDone = {}) {
    return manager->ShowUI<Page>(name, std::move(onHideDone));
  }

  Driver driver;
  Ref<UIManager> manager;
};

TEST_F(ScreensTest, OpenScreensKeepTheirOrderAndTheLastOneDecidesTheTopBar) {
  const auto main = show(UIName::Main);
  const auto upgrade = show(UIName::Upgrade);
  EXPECT_TRUE(driver.shows("Cards"));
  EXPECT_FALSE(driver.shows("Coins"));
  const auto mail = show(UIName::Mail);  // keeps the bar
  EXPECT_TRUE(driver.shows("Cards"));

  show(UIName::Main);  // open already: it comes to the front of its layer, and keeps its place
  EXPECT_EQ(manager->GetLastUiActive(), mail);
  EXPECT_EQ(main->setups, 1);
  EXPECT_TRUE(driver.shows("Coins"));

  mail->Hide();
  EXPECT_TRUE(driver.shows("Cards"));
  driver.press("Close");
  EXPECT_FALSE(upgrade->object().active());
  EXPECT_TRUE(driver.shows("Coins"));
  main->Hide();
  EXPECT_TRUE(driver.shows("Coins"));  // nothing else is open
  EXPECT_FALSE(manager->GetLastUiActive());
  EXPECT_EQ(show(UIName::Main), main);
  manager->HideAll();
  EXPECT_FALSE(driver.shows("Coins"));
  EXPECT_FALSE(driver.shows("Home"));
}

TEST_F(ScreensTest, AScreenThatIsNotKeptIsMadeAnew) {
  const auto first = show(UIName::Shop);
  first->Hide();
  EXPECT_FALSE(first);
  const auto second = show(UIName::Shop);
  EXPECT_EQ(second->setups, 1);
  second->object().destroy();  // by someone else
  EXPECT_FALSE(manager->GetUiActive(UIName::Shop));
  EXPECT_TRUE(show(UIName::Shop));

  expectError("there is no screen GuildInfo");
  EXPECT_FALSE(manager->ShowUI(UIName::GuildInfo));
}

TEST_F(ScreensTest, TheCallbackOfAShowRunsOnceWhenItHides) {
  std::vector<std::string> heard;
  const auto main = show(UIName::Main, [&] { heard.push_back("dropped"); });
  show(UIName::Main, [&] {
    heard.push_back("hidden");
    show(UIName::Main, [&] { heard.push_back("hidden again"); });
  });
  main->Hide();
  EXPECT_THAT(heard, ElementsAre("hidden"));
  EXPECT_TRUE(main->object().active());
  main->Hide();
  main->Hide();
  EXPECT_THAT(heard, ElementsAre("hidden", "hidden again"));

  show(UIName::Main);
  main->Hide(true);
  driver.run(0.3f);
  EXPECT_TRUE(main->object().active());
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
  EXPECT_EQ(mail->refreshed, 0);
  EXPECT_EQ(told, 1);
}

TEST_F(ScreensTest, TabsLeadToTheirPages) {
  const auto main = show(UIName::Main);
  EXPECT_TRUE(driver.shows("HomeChosen"));
  driver.press("Shop");
  EXPECT_FALSE(main->object().active());
  EXPECT_TRUE(driver.shows("ShopPage"));
  EXPECT_TRUE(driver.shows("ShopChosen"));
  EXPECT_FALSE(driver.shows("HomeChosen"));
  manager->HideUiActive(UIName::Shop);
  show(UIName::Main);  // by another way than its tab
  EXPECT_TRUE(driver.shows("HomeChosen"));
}

TEST_F(ScreensTest, TheCurtainHidesTheWorkAndCatchesFingers) {
  show(UIName::Main);
  std::vector<std::string> heard;
  *UIChangeScene::OnHide = [&] { heard.push_back("open"); };
  manager->ChangeScene([&] { heard.push_back("work"); });
  driver.run(0.4f);
  EXPECT_THAT(heard, ElementsAre());
  EXPECT_THROW(driver.press("Shop"), CantDo);
  driver.run(0.2f);
  EXPECT_THAT(heard, ElementsAre("work"));
  EXPECT_TRUE(driver.runUntil([&] { return heard.size() == 2; }, 1.1f));
  driver.press("Shop");
}

TEST(DataUIBaseTest, EveryScreenButThreeHasAPlace) {
  for (const UIName name : engine::allOf<UIName>()) {
    const DataUIBase* const row = DataUIBase::Of(name);
    const bool none = name == UIName::None || name == UIName::GuildInfo || name == UIName::BattleShipMode;
    EXPECT_EQ(row == nullptr, none) << engine::nameOf(name);
    if (row) {
      EXPECT_TRUE(row->rootIdx >= 0 && row->rootIdx <= 3 && row->topIdx <= 10) << engine::nameOf(name);
    }
  }
}

TEST(UITopTest, AmountsAreShortened) {
  const struct {
    std::int64_t amount;
    const char* value;
    const char* money;
  } cases[] = {
      {0, "0", "0"},
      {999, "999", "999"},
      {12'000, "12k", "12000"},
      {12'345, "12345", "12345"},
      {123'000, "123k", "123000"},
      {123'045, "123.045k", "123045"},
      {1'099'999, "1m", "1M"},
      {1'250'000, "1.25m", "1M"},
      {2'050'000'000, "2.05b", "2050M"},
  };
  for (const auto& [amount, value, money] : cases) {
    EXPECT_EQ(UITop::ConvertValue(amount), value);
    EXPECT_EQ(UITop::ConvertMoneyToString(amount), money);
  }
}

}
