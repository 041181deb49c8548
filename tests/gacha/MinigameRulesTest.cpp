/*
 * Checks the rules of the games of luck without playing through their screens. Odds are measured
 * by drawing many times from luck, the fixture's own generator, and comparing the counts within a
 * tolerance; other rules are checked on chosen cases. config() and record() return references, so
 * a test sets up a case by changing tables and progress in place, and the tests that cut a table
 * short do so last.
 */
#include "data/modes/MinigameDataManager.h"
#include "engine/Content.h"
#include "gacha/DrawsTest.h"
#include "gacha/FreeRewardManager.h"
#include "gacha/minigames/CardLadder.h"
#include "gacha/minigames/DataSlotMachineCtrl.h"
#include "gacha/minigames/DiceBoard.h"
#include "gacha/minigames/ThreeChests.h"
#include "gacha/pulls/GachaManager.h"
#include "gacha/wheel/SpinManager.h"
#include "quests/events/LuckyBoard.h"

namespace {

// Over so many draws, a count at odds of 1/6 has a standard deviation of about 118. The tolerance
// of 500 used below leaves room for that and still notices odds that are off by one percentage
// point, which is 1,000 draws.
constexpr int Many = 100'000;

class MinigameRulesTest : public DrawsTest {
 protected:
  static MinigameConfig& config() { return MinigameConfig::Get(); }
  static DataMinigame& record() { return MinigameDataManager::Record(); }
};

TEST_F(MinigameRulesTest, TheTablesAreAsTheGamesExpectThem) {
  EXPECT_EQ(config().minigameOpenChestReward.size() % ThreeChests::Count, 0u);
  ASSERT_EQ(config().minigameDrawCardReward.size(), std::size_t{CardLadder::Steps});
  for (const ListRdReward& step : config().minigameDrawCardReward) {
    EXPECT_TRUE(
        std::ranges::none_of(step.Gifts(), [](const auto& gift) { return gift.IsItem() || gift.IsTankCard(); }));
  }
  for (const ListRdReward& tile : config().minigameRollDiceReward) {
    // A tile without gifts passes too, as all_of is true of an empty list; tile 4 gives nothing in
    // the round test below.
    EXPECT_TRUE(std::ranges::all_of(tile.Gifts(), [](const DataResource& gift) { return gift.amount > 0; }));
  }
  EXPECT_TRUE(std::ranges::is_sorted(config().specialCompleteRoundReward));
}

TEST_F(MinigameRulesTest, TheLadderGrowsRiskierAndAStepThatIsBoughtBackIsSafe) {
  constexpr int Visits = 100'000;
  std::array<int, CardLadder::Steps> empty{};
  for (int visit = 0; visit < Visits; ++visit) {
    CardLadder ladder(luck, 4);
    int gemsAtFirst = 0, amounts = 0;
    while (!ladder.IsWon()) {
      // The last card is where only a forced empty one can lie, so picking it counts those alone.
      // If it is empty, the step is picked again at 0, 1 or 2, and this time there must be a gift.
      CardLadder::Card card = ladder.Pick(3)[3];
      if (!card) {
        ++empty[ladder.Step()];
        card = ladder.Pick(visit % 3)[visit % 3];
      }
      ASSERT_TRUE(card);
      gemsAtFirst += ladder.Step() < 2 && card->type == Gems;
      // The card of step 9 is left out, and the sum must then match Winnings().
      amounts += ladder.Step() < 9 ? card->amount : 0;
      ladder.Take(*card);
    }
    ASSERT_GE(gemsAtFirst, 1);
    for (const DataResource& won : ladder.Winnings()) amounts -= won.amount;
    ASSERT_EQ(amounts, 0);
  }
  // Chance alone never lays an empty card last, so these are the forced ones.
  for (int step = 0; const double risk : {0.0, 0.0, 0.0, 0.0, 0.4, 1.0, 0.6, 0.7, 0.8, 1.0}) {
    // A risk of 0.4 at step 4 means 40,000 empty cards in 100,000 visits, give or take 500.
    EXPECT_NEAR(empty[step++] / double{Visits}, risk, 0.005);
  }
}

TEST_F(MinigameRulesTest, TheOpenedChestIsNeverTheBest) {
  std::map<int, int> byBooks;
  for (int i = 0; i < Many; ++i) {
    auto chests = ThreeChests::Deal();
    // The choice goes round all three chests, so the odds below hold for them taken together.
    chests->Open(luck, i % 3);
    ++byBooks[chests->Content(i % 3).at(0).amount];
  }
  EXPECT_NEAR(byBooks[1], 0.75 * Many, 500);
  EXPECT_EQ(byBooks[3], 0);

  record().SessionOpenChestCount = 3;
  EXPECT_EQ(ThreeChests::Deal()->Content(0).at(0).type, Gems);
  config().minigameOpenChestReward.resize(2);
  // Two rewards cannot fill three chests, so nothing is dealt.
  EXPECT_FALSE(ThreeChests::Deal());
}

TEST_F(MinigameRulesTest, TheSlotMachineKeepsItsRatesAndPaysTheFirstPatternThatFits) {
  std::map<std::size_t, int> byKinds;
  for (int i = 0; i < Many; ++i) {
    const SlotRow row = config().GetPseudoRandomMatchResult(luck);
    ++byKinds[std::set(row.begin(), row.end()).size()];
    ASSERT_FALSE(config().GetSlotMachineReward(row).empty());
  }
  // matchRate begins with the odds of three different symbols, then come two and one, so kinds
  // counts down from 3.
  for (int kinds = 3; const float rate : config().matchRate) EXPECT_NEAR(byKinds[kinds--], rate * Many, 500);
  EXPECT_EQ(config().GetSlotMachineReward({0, 0, 0}).at(0).type.resType, RES_type::RandomItem_Blue);
  EXPECT_EQ(config().GetSlotMachineReward({0, 3, 0}).at(0).type.resType, RES_type::RandomItem_Common);
  config().minigameSlotMachineReward.pop_back();
  // The last pattern is the one that catches a row such as 1, 2, 3. Without it none fits, and the
  // list is empty.
  EXPECT_TRUE(config().GetSlotMachineReward({1, 2, 3}).empty());
}

TEST_F(MinigameRulesTest, OnlyARunOverAllReelsIsAWinningLine) {
  constexpr int Wild = 19, Scatter = 20, BeyondTheTable = 13;
  // A wild stands for the symbol beside it, so 19, 19, 4 is a run of 4, while a scatter breaks the
  // run. Two alike are not enough, and 13 wins nothing.
  const std::pair<SlotRow, std::vector<int>> cases[]{{{2, 2, 2}, {2}},
                                                     {{2, 2, 3}, {}},
                                                     {{2, 3, 2}, {}},
                                                     {{Wild, Wild, 4}, {4}},
                                                     {{4, Wild, 4}, {4}},
                                                     {{4, Scatter, 4}, {}},
                                                     {{BeyondTheTable, BeyondTheTable, 0}, {}}};
  expectError("out range");
  for (const auto& [row, winning] : cases) {
    EXPECT_EQ(DataSlotMachineCtrl::WinningSymbols(SlotMachineCtrl::WithMiddleRow(row, 5)), winning);
  }
}

TEST_F(MinigameRulesTest, TheDieIsFair) {
  std::map<int, int> byPips;
  for (int i = 0; i < Many; ++i) ++byPips[DiceBoard::Roll(luck, 18).pips];
  for (int pips = 1; pips <= 6; ++pips) EXPECT_NEAR(byPips[pips], Many / 6, 500);
}

TEST_F(MinigameRulesTest, NoGameOfLuckDrawsFromAnotherSourceThanItIsHanded) {
  startEvent(EEventName::Halloween, EEventPosition::Halloween);
  const auto& machine = *engine::Content::record<SlotMachineGachaTable>("Data/SlotPulls/Tanks");
  // Copied after startEvent, so that nothing drawn there counts. A later draw from the shared
  // source would put it ahead of this copy, and the next numbers of the two would differ.
  engine::Random untouched = engine::Random::shared();

  for (const EGacha kind : engine::allOf<EGacha>()) GachaManager::Instance()->GetXGachaReward(luck, kind, 100);
  for (const EGacha kind : {EGacha::Tank, EGacha::Item}) {
    GachaManager::Instance()->GetRewardSlotMachineGacha(luck, kind, 100, machine);
  }
  for (int turn = 0; turn < 8; ++turn) SpinManager::Instance()->TurnNormalWheel(luck);
  SpinManager::Instance()->SetRandomRewardSpin(luck, 10);
  const DB_FreeReward& free = *FreeRewardManager::Instance()->dbFreeReward;
  for (int slot = 0; slot < std::ssize(free.data); ++slot) free.GetGift(luck, slot);
  for (CardLadder ladder(luck, 4); !ladder.IsWon(); ladder.Take({})) ladder.Pick(0);
  ThreeChests::Deal()->Open(luck, 0);
  config().GetPseudoRandomMatchResult(luck);
  DiceBoard::Roll(luck, 18);
  LuckyBoard::Find()->GetRandomGiftIdx(luck);

  EXPECT_EQ(engine::Random::shared().unit(), untouched.unit());
}

TEST_F(MinigameRulesTest, ARoundIsCompletedOnTheStartAndPastIt) {
  // The board has 18 tiles: 17 + 6 = 23 ends on 5 with one more round. Tile 1 by itself gives one
  // gift, so the second gift of 17 + 2 is for the round, and it still comes at round 51.
  const struct {
    int from, pips, rounds;
    int to, roundsAfter;
    std::size_t gifts;
  } cases[] = {{0, 1, 0, 1, 0, 1}, {0, 4, 0, 4, 0, 0}, {15, 3, 0, 0, 1, 1}, {17, 6, 2, 5, 3, 2}, {17, 2, 50, 1, 51, 2}};
  for (const auto& c : cases) {
    record().currentRollDiceIndex = c.from;
    record().completedRoundMinigameRollDice = c.rounds;
    EXPECT_EQ(DiceBoard::Move(c.pips, 18).gifts.size(), c.gifts);
    EXPECT_EQ(record().currentRollDiceIndex, c.to);
    EXPECT_EQ(record().completedRoundMinigameRollDice, c.roundsAfter);
  }
}

TEST_F(MinigameRulesTest, TheBoardIsWonTierByTierAndBeginsAnewWithTheNextEvent) {
  startEvent(EEventName::Halloween, EEventPosition::Halloween);
  give(LuckyBoard::Ticket, 100);
  const LuckyBoard board = *LuckyBoard::Find();
  std::map<int, int> byCell;
  // Nothing is claimed yet, so the draws stay in tier 0, which startEvent gives to cells 3, 6, 9,
  // 12 and 15: about 20,000 each.
  for (int i = 0; i < Many; ++i) ++byCell[board.GetRandomGiftIdx(luck)];
  for (const auto& [cell, wins] : byCell) EXPECT_NEAR(wins, Many / std::ssize(byCell), 500) << cell;

  EXPECT_TRUE(board.HasDailyTicket());
  std::vector<int> tiers;
  int cost = 0;
  while (board.CanSpin()) {
    const int cell = board.GetRandomGiftIdx(luck);
    tiers.push_back(board.Event().gifts[0].data[cell].require);
    cost += board.Price().amount;
    // Records the cell as claimed. The board sees this although it is a copy, and nothing else in
    // the loop brings CanSpin() to an end.
    MinigameDataManager::RolledMinigame12Slot(cell);
  }
  EXPECT_EQ(tiers.size(), 16u);
  EXPECT_TRUE(std::ranges::is_sorted(tiers));
  // 24 tickets for 16 spins means that the price changes on the way, so it is read anew before
  // each spin is recorded.
  EXPECT_EQ(cost, 24);
  EXPECT_FALSE(board.HasDailyTicket());

  sleep(8 * 86'400'000LL);
  frame();
  EXPECT_FALSE(LuckyBoard::Find());
  // Its id is made from the later time, so it is a different event and the old claims must not
  // count for it.
  startEvent(EEventName::Halloween, EEventPosition::Halloween);
  EXPECT_THAT(record().claimedMinigame12Slot, testing::IsEmpty());
}

}
