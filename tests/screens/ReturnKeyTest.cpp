/*
 * Presses Return again and again, as a player would who reads nothing, and checks that this takes
 * gifts and leads onward but never spends. The fixture prepares a rich player far into the
 * campaign before the tests begin, so that buying would be possible wherever it is offered. Each
 * press is followed by a second of play, which lets windows open before the next one.
 */
#include "support/ShoppingTest.h"

namespace {

// A player at a desk who has gems to lose, and presses Return without reading.
class ReturnKeyTest : public ShoppingTest {
 protected:
  ReturnKeyTest()
      : ShoppingTest([] {
          shortcuts::skipTutorial();
          shortcuts::reachLevel(120);
          // With an empty purse a payment would fail by itself, so the test would prove nothing.
          hub().AddRes("test", {DataResource::Init(RES_type::Gem, 0, 50'000)});
        }) {}

  void pressReturn() { pressKey("Return"), run(1); }
};

TEST_F(ReturnKeyTest, NeverPaysWithGemsOrMoney) {
  const std::vector<std::vector<std::string_view>> ways = {
      {"UiMain/Play", "DungeonTab", "Dungeon//More"},
      {"UiMain/Upgrade", "Tabs/Skin", "Mint"},
      {"UiMain/Gacha"},
      {"SHOP"},
      {"SHOP", "ToChests"},
      {"SHOP", "ToMoney"},
      {"Passes"},
  };
  for (const auto& way : ways) {
    SCOPED_TRACE(way.back());
    // Each way starts from a fresh home screen, whatever the presses before it have opened.
    restart();
    for (const std::string_view control : way) go({control});
    for (int presses = 0; presses < 8; ++presses) {
      // The balance is taken anew before each press, since a press may rightly bring gems in; only
      // a loss counts as failure.
      const int before = gems();
      pressReturn();
      EXPECT_GE(gems(), before);
      EXPECT_FALSE(shows("Store/Window"));
    }
  }
}

TEST_F(ReturnKeyTest, TakesTheCalendarsGift) {
  go({"Calendar"});
  pressReturn();
  pressReturn();
  EXPECT_TRUE(shows("UiReceiveGift"));
}

TEST_F(ReturnKeyTest, LeadsThroughAPullAndOutOfIt) {
  go({"UiMain/Gacha"});
  // The first pull is shown at full length and the second in the short form, so the two rounds
  // cover both screens.
  for (const UIName draw : {UIName::Gacha, UIName::GachaShort}) {
    SCOPED_TRACE(engine::nameOf(draw));
    const auto isOpen = [draw] { return bool(UIManager::Instance()->GetUiActive(draw)); };
    run(1);  // the page comes in
    pressReturn();
    ASSERT_TRUE(runUntil(isOpen, 3));
    // The limit of eight ends the test should Return get stuck inside the draw.
    for (int presses = 0; presses < 8 && isOpen(); ++presses) pressReturn();
    ASSERT_FALSE(isOpen());
    go({"Tabs/Items"});
  }
}

}
