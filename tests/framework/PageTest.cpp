#include "engine/drawing/Graphic.h"
#include "support/GameTest.h"

namespace {

using PageTest = GameTest;

TEST_F(PageTest, TheUpperOfTwoPagesFadesButAPressActsAtOnce) {
  const struct {
    const char *way, *page, *fades;
  } ways[] = {{"Tabs/Shop", "UiShop", "UiShop"},         {"Tabs/Event", "UiEvent", "UiEvent"},
              {"UiEvent/Close", "UiMain", "Leaving"},    {"UiMain/Upgrade", "UiUpgrade", "UiUpgrade"},
              {"UiUpgrade/Home", "UiMain", "Leaving"},   {"UiMain/Play", "UiSelectMode", "UiSelectMode"},
              {"UiSelectMode/Home", "UiMain", "Leaving"}};
  for (const auto& [way, page, fades] : ways) {
    press(way);
    EXPECT_TRUE(shows(page)) << way;
    EXPECT_LT(find(fades)->get<engine::Graphic>()->color().a, 1) << way;
    run(0.3f);
    EXPECT_FALSE(find("Leaving")) << way;
  }
  for (const auto& [way, page, fades] : ways) press(way);
  EXPECT_TRUE(shows("UiMain"));
}

TEST_F(PageTest, AnOpenedChestIsSeenToGo) {
  go({"Tabs/Shop", "ToChests", "Common//Open"});
  while (shows("UiChestOpen")) press("UiChestOpen/Tap");
  EXPECT_TRUE(find("Leaving"));
}

}
