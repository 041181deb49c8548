/*
 * Claims the gifts of the chapter pass and the day pass through their screens and checks what they
 * pay, where the track opens and how claims travel with the account. Progress is set directly, by
 * level for the chapters and by total_login for the days. Claims are then read back after restarts
 * and after syncing copies of the account.
 */
#include "engine/interface/Frame.h"
#include "records/saved/DataOther.h"
#include "shop/passes/BattlePassManager.h"
#include "support/ShoppingTest.h"

namespace {

class PassesTest : public ShoppingTest {
 protected:
  // Claims one gift after another until no claim button is left, and returns how many there were;
  // zero means that nothing was waiting.
  int claimAll() {
    int claims = 0;
    for (; shows("Tier//Claim"); ++claims) go({"Tier//Claim", "CONTINUE"});
    return claims;
  }
};

TEST_F(PassesTest, BothPassesAreClaimedToTheirEnd) {
  go({"Collect/Passes"});
  EXPECT_TRUE(shows("Chapter 1"));
  EXPECT_EQ(claimAll(), 0);
  go({"UIPackBattlePass//Close"});

  shortcuts::reachLevel(304);
  hub().SetIntValue(EKeyInt::total_login, 30);
  go({"Collect/Passes"});
  EXPECT_EQ(claimAll(), 14);
  buy("ChapterPass//Price");
  EXPECT_TRUE(shows("Chapters/Dot"));
  // Buying the pass opens a second row of 14 gifts. Both rounds together give 14 * 20 + 5000 =
  // 5280 gems.
  EXPECT_EQ(claimAll(), 14);
  EXPECT_EQ(gems(), 14 * 20 + 5000);

  go({"Tabs/Days"});
  buy("DayPass//Price");
  EXPECT_EQ(claimAll(), 22);
  EXPECT_EQ(gems(), 14 * 20 + 5000 + 3000);
  EXPECT_EQ(hub().GetRes(Gold), 33'000);

  killAndRestart();
  run(0.1f);
  EXPECT_FALSE(shows("Passes/Dot"));
}

TEST_F(PassesTest, APassOpensAtTheFirstGiftThatWaits) {
  hub().SetIntValue(EKeyInt::total_login, 30);
  for (std::int16_t tier = 0; tier < 9; ++tier) {
    // Tiers 0 to 8 are claimed in the data, not on the screen, so tier 9 is the first that waits
    // and the track has to open there.
    BattlePassManager::Instance()->GetDataPackBattlePass(PackType::BattlePass2Pack)->ClaimFree(tier);
  }
  go({"Collect/Passes", "Tabs/Days"});
  EXPECT_TRUE(find("DayPass//Track")->get<engine::Frame>()->contains(find("Tier//Claim")->position()));
}

TEST_F(PassesTest, ClaimsAreInTheAccountFromTheStartAndComeBackWithIt) {
  DataUser before = hub().GetAllDataToPushServer();
  go({"Collect/Passes", "Tabs/Days"});
  EXPECT_EQ(claimAll(), 1);

  Driver::restart();
  // The copy is taken as soon as the player is loaded, before the passes are opened in this
  // session, so it shows whether saved claims are in the account from the start.
  shortcuts::waitForPlayer(*this);
  DataUser pushedAtStart = hub().GetAllDataToPushServer();
  EXPECT_THAT(pushedAtStart.otherData, testing::HasSubstr(R"("statePremiumClaim":null)"));
  // The older copy comes first and must take the claim back; the later one must then restore it.
  // In the other order the claim would already be there and the second copy would prove nothing.
  for (const auto& [copy, isClaimed] : {std::pair{&before, false}, {&pushedAtStart, true}}) {
    ASSERT_TRUE(hub().SyncData(*copy));
    restart();
    EXPECT_EQ(BattlePassManager::Instance()->GetDataPackBattlePass(PackType::BattlePass2Pack)->IsFreeClaim(0),
              isClaimed);
  }
}

}
