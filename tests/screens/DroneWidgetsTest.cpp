/*
 * Tests a tab and a stone cell of the drone screen by building each from a small layout and
 * placing it on the home screen. There the buttons can be pressed by path, and the results are
 * read back as pictures, texts and calls of the given functions.
 */
#include <nlohmann/json.hpp>

#include "engine/interface/Image.h"
#include "engine/Template.h"
#include "framework/ui/UIManager.h"
#include "screens/drones/BtTapSelectDrone.h"
#include "screens/drones/ItemUpgradeDrone.h"
#include "support/GameTest.h"

namespace {

// The drone screen's layout does without these two, so each stands on home here.
class DroneWidgetsTest : public GameTest {
 protected:
  template <class Widget>
  Widget& place(const char* layout) {
    engine::Object& home = UIManager::Instance()->GetUiActive(UIName::Main)->object();
    return *engine::instantiate<Widget>(engine::Template::fromJson(engine::Json::parse(layout), "widget"), &home);
  }
};

TEST_F(DroneWidgetsTest, ATabReportsItsPressAndShowsWhetherItIsChosen) {
  auto& tab = place<BtTapSelectDrone>(R"({ "include": "UI/Parts/Button", "name": "Tab", "components": {
    "BtTapSelectDrone": { "btTabSelect": ".", "_imTab": ".", "spSelect": "ui/button-green", "spUnSelect": "ui/button-grey" }
  } })");
  // The press comes before ButtonOnClick on purpose: a tab without a listener has to take it
  // without failing.
  go({"UiMain/Tab"});  // nobody listens yet
  tab.SetSelectButton(false);
  const auto unchosen = picture("UiMain/Tab");
  tab.ButtonOnClick([&] { tab.SetSelectButton(true); });
  go({"UiMain/Tab"});
  EXPECT_NE(picture("UiMain/Tab"), unchosen);
}

TEST_F(DroneWidgetsTest, AStoneHandsItselfToWhoeverListedIt) {
  auto& cell = place<ItemUpgradeDrone>(R"({ "include": "UI/Parts/Button", "name": "Stone", "components": {
    "VisualResUI": { "icon": "Icon" }, "ItemUpgradeDrone": { "btItemUpgrade": ".", "visual": ".", "txValue": "." }
  }, "children": [{ "name": "Icon", "components": { "Frame": {}, "Image": { "touchable": false } } }] })");
  std::vector<DataTypeResource> chosen;
  const auto choose = [&](const DataResource& stone) { chosen.push_back(stone.type); };
  // Both stones share a type and differ in their id alone, so the id must reach both the picture
  // and the listener.
  constexpr DataTypeResource Pebble{RES_type::RockDrone, 0}, Quartz{RES_type::RockDrone, 1};
  cell.InitItem({Pebble, 1}, 12, choose);
  go({"UiMain/Stone"});
  const auto pebble = picture("Stone/Icon");
  // The same cell is filled a second time. The -1 leaves the text at 12, while picture and stone
  // change.
  cell.InitItem({Quartz, 1}, -1, choose);
  go({"UiMain/Stone"});
  // Exactly two entries also show that the second InitItem replaces the first listener: if both
  // were kept, the second press would add two stones.
  EXPECT_THAT(chosen, testing::ElementsAre(Pebble, Quartz));
  EXPECT_EQ(text("UiMain/Stone"), "12");
  EXPECT_NE(picture("Stone/Icon"), pebble);
}

}
