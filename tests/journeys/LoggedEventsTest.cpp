// All that the three services hear of a player's first evening: analytics, attribution, and our own event log.
#include <nlohmann/json.hpp>

#include "driver/BattlePlayer.h"
#include "engine/Json.h"
#include "engine/MainThreadQueue.h"
#include "platform/Store.h"
#include "sdk/ServicesTest.h"

namespace {

using testing::ElementsAre;
using testing::UnorderedElementsAre;

// The game's own store takes no money, and such purchases aren't logged.
struct PaidStore : engine::Store {
  void buy(const Product& product, std::function<void(std::optional<Purchase>)> answer) override {
    const Purchase paid{.sku = product.sku, .transactionId = "t1", .currency = "USD", .price = 10};
    // Posted and not called directly, so the answer comes after buy() has returned, as it would
    // from a real store.
    engine::MainThreadQueue::shared().post([answer, paid] { answer(paid); });
  }
  void listOwned(const std::vector<Product>&, std::function<void(std::vector<Purchase>)>) override {}
  void consume(const std::string&) override {}
};

class LoggedEventsTest : public ServicesTest {
 protected:
  void go(std::initializer_list<std::string_view> controls) {
    // Three seconds after each press give windows, battles and events time to arrive before the
    // next one.
    for (const std::string_view control : controls) press(control), run(3);
  }

  // Without what depends on the game's balance: amounts, times, and how many kinds of goods come for one reason.
  static Texts ownLog() {
    Texts lines = newLogLines();
    for (std::string& line : lines) {
      // A line is a name, a space and a JSON object. The object must be read before the line is
      // cut back to its name; a line without a space would throw here.
      const engine::Json body = engine::parseJson(line.substr(line.find(' ')), "a line of the log");
      line.erase(line.find(' '));
      // The fields are added in the order of this list, whatever their order in the JSON, and a
      // missing one is skipped. A battle thus becomes "logLevel campain Easy Play tank_0".
      for (const char* name : {"country", "mode", "levelDifficulty", "passLevelStatus", "productId", "transactionId",
                               "flowType", "where", "dictionaryDetail"}) {
        if (body.contains(name)) line += " " + body[name].get<std::string>();
      }
    }
    // This must follow the shortening: several goods for one reason are equal only now, and
    // unique() joins just those that stand side by side.
    lines.erase(std::unique(lines.begin(), lines.end()), lines.end());
    return lines;
  }
};

TEST_F(LoggedEventsTest, AStartABattleAndAPurchaseLeaveExactlyTheirEvents) {
  HeldFetch& fetch = open();
  fetch.answer(Values());
  shortcuts::waitForPlayer(*this);
  shortcuts::skipTutorial();
  reachHome();
  run(10);
  EXPECT_THAT(newEvents(), ElementsAre("fir_init_1", "login", "check_isvna2de_0", "splash_session", "fir_init_fetch_1",
                                       "fir_rm_fetch_1", "finish_loading"));
  // The order of these two isn't fixed, unlike that of the analytics events above.
  EXPECT_THAT(ownLog(), UnorderedElementsAre("login de", "logResource source free_daily_common_chest"));

  go({"UiMain/Play", "UiSelectLevel/Newest", "Window/Fight"});
  BattlePlayer player;
  // The condition also plays: each time it is asked, the player makes his next move, for at most
  // 200 seconds.
  ASSERT_TRUE(runUntil([&] { return player.play(), shows("UiWinCampain"); }, 200));
  run(3);
  go({"Ways/Continue"});
  EXPECT_THAT(newEvents(), ElementsAre("click_in_mainUi_play", "click_in_selectLevel_quick_play", "play_campain_0",
                                       "level_campain_001_play", "level_campain_001_win"));
  EXPECT_THAT(ownLog(), ElementsAre("logLevel campain Easy Play tank_0", "logLevel campain Easy Win complete",
                                    "logResource source win_campain"));

  // Put in before the shop is opened, so that the purchase goes to the paid store.
  install<PaidStore>();
  pressKey("Escape"), run(2);
  go({"Tabs/Shop", "ToMoney", "Jewels//Price"});
  // The price is 10 USD, but 7 is reported: without a value from the server, 70 percent count as
  // revenue.
  EXPECT_THAT(newEvents(),
              ElementsAre("click_in_shopUi_tab_gold_gem", "IAP_suc_purchase kettlebrigade.gems_6 7 USD 7 1",
                          "IAP_suc_kettlebrigade_gems_6"));
  EXPECT_THAT(ownLog(), ElementsAre("logInApp kettlebrigade.gems_6 t1 shop", "logResource source buy_pack_gems_6"));
  EXPECT_THAT(attribution->told, ElementsAre("af_purchase kettlebrigade.gems_6 USD 7.0000"));
  EXPECT_FALSE(engine::Files::exists("log.dat"));  // nothing waits to be sent again

  fetch.answer(Values{{"cf_per_post_iap", "80"}});  // percent of a price that counts as revenue
  pressKey("Escape"), run(2);
  go({"Jewels//Price"});
  // 80 percent of 10 USD make 8, so the new value works without a restart. Only this event matters
  // here, hence no full list.
  EXPECT_THAT(newEvents(), testing::Contains("IAP_suc_purchase kettlebrigade.gems_6 8 USD 8 1"));
}

}
