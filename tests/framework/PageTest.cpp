/*
 * Presses the game's real controls and checks how pages fade into each other. A press changes the
 * page at once, while the page that is left may stay in sight for a moment as an object named
 * "Leaving". Tests therefore look twice, right after the press and again after run() has let the
 * fade finish.
 */
#include <random>

#include "engine/drawing/Graphic.h"
#include "engine/interface/Echo.h"
#include "engine/World.h"
#include "framework/ui/Page.h"
#include "support/GameTest.h"

namespace {

using PageTest = GameTest;

TEST_F(PageTest, TheUpperOfTwoPagesFadesButAPressActsAtOnce) {
  // Each row starts on the page where the row before ended, so their order matters. The last
  // column names the upper of the two pages, which is the one that fades: the new page when it
  // opens above, "Leaving" when it uncovers the one below.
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
  // Once more without any time in between, so each press comes while the fade before it is still
  // running.
  for (const auto& [way, page, fades] : ways) press(way);
  EXPECT_TRUE(shows("UiMain"));
}

TEST_F(PageTest, OneThatClosesAndOpensAgainAtOnceStaysInSight) {
  go({"Tabs/Shop", "ToChests", "Common//Info"});
  press("Gems/Plus");
  EXPECT_FALSE(shows("UiChestPreview"));
  // Full opacity right after the press shows that the shop did not start to fade in anew.
  EXPECT_EQ(find("UiShop")->get<engine::Graphic>()->color().a, 1);
}

TEST_F(PageTest, OnlyTheUppermostIsSeenToGo) {
  go({"UiMain/Play"});
  hub().ReceiveRes(ETypeReceiveGiftt::popup, "test", {{{RES_type::Char_Player, 3}, 1}});
  run(2);
  press("UiReceiveGift//Workshop");
  EXPECT_EQ(engine::World::findAll<engine::Echo>().size(), 1u);  // the map would shine through the new tank
}

TEST_F(PageTest, HoweverFastOneMovesOnThePageWhereHeRestsIsSeenWhole) {
  constexpr const char* Ways[]{"Tabs/Home", "Tabs/Shop", "Tabs/Event", "UiMain/Upgrade", "UiMain/Play", "Gems/Plus"};
  // The fixed seed gives the same walk in each run, and way lists the presses for the message of a
  // failed check.
  std::mt19937 luck(1);
  for (int rest = 0; rest < 100; ++rest) {
    std::string way;
    for (auto presses = luck() % 6; presses > 0; --presses) {
      const char* next = Ways[luck() % std::size(Ways)];
      // Escape is pressed one time in four, and also when the chosen control cannot be pressed at
      // the moment.
      if (luck() % 4 == 0 || !tryPress(next, 0)) pressKey(next = "Escape");
      way += std::string(" ") + next;
      // Zero to five frames are too few for a fade to finish, so the next press often interrupts
      // one.
      for (auto frames = luck() % 6; frames > 0; --frames) frame();
    }
    run(0.5f);
    EXPECT_FALSE(find("Leaving")) << way;
    for (const Page* const page : engine::World::findAll<Page>())
      if (page->enabled()) EXPECT_EQ(page->color().a, 1) << page->object().name << " after" << way;
  }
}

TEST_F(PageTest, AnOpenedChestIsSeenToGo) {
  go({"Tabs/Shop", "ToChests", "Common//Open"});
  while (shows("UiChestOpen")) press("UiChestOpen/Tap");
  EXPECT_TRUE(find("Leaving"));
}

}
