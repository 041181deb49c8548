/*
 * Checks rules of two game modes: on which weekdays a tower is open, which rewards its floors
 * give, what a dungeon chest holds and how the rate of a red crystal moves. The weekday table is
 * asked about a given day first, then through the device's clock and time zone.
 */
#include "data/ConfigStats.h"
#include "data/modes/DungeonDataManager.h"
#include "data/modes/ModeConfigs.h"
#include "data/modes/Towers.h"
#include "platform/Device.h"
#include "support/GameTest.h"

namespace {

using ModeRulesTest = GameTest;

TEST(TowersTest, EachFactionHasTwoWeekdaysAndAllHaveSunday) {
  using enum MGTime::DayOfWeek;
  const auto daysOf = [](ETowerType tower) {
    std::string days;
    // An x marks an open day, Monday first, so "x--x--x" reads as Monday, Thursday and Sunday.
    for (const auto day : {Monday, Tuesday, Wednesday, Thursday, Friday, Saturday, Sunday})
      days += Towers::IsOpenOn(tower, day) ? 'x' : '-';
    return days;
  };
  EXPECT_EQ(daysOf(ETowerType::TowerAll), "xxxxxxx");
  EXPECT_EQ(daysOf(ETowerType::TowerNeutral), "x--x--x");
  EXPECT_EQ(daysOf(ETowerType::TowerDark), "-x--x-x");
  EXPECT_EQ(daysOf(ETowerType::TowerLight), "--x--xx");
}

TEST_F(ModeRulesTest, TowersOpenByThePlayersOwnCalendar) {
  constexpr std::int64_t Hour = 3'600'000, MondayAt20Utc = 1'704'139'200'000;
  engine::Device::current().setClock(MondayAt20Utc, 0);
  EXPECT_TRUE(Towers::IsModeOpen(ETowerType::TowerNeutral));
  // Seven hours ahead of UTC, 20:00 on Monday is already 03:00 on Tuesday, so the same instant
  // closes one tower and opens another.
  engine::Device::current().setClock(MondayAt20Utc, 7 * Hour);  // Tuesday in Hanoi
  EXPECT_FALSE(Towers::IsModeOpen(ETowerType::TowerNeutral));
  EXPECT_TRUE(Towers::IsModeOpen(ETowerType::TowerDark));
}

TEST_F(ModeRulesTest, ATowersRewardsRepeatEveryFiveFloors) {
  const TowerOfTrialsLevelConfig& table = *ConfigStats::Instance()->towerOfTrialsLevelConfig;
  const auto text = [](const std::vector<DataResource>& gifts) { return engine::toJsonText(gifts.at(0)); };
  // Floor 6 is the first of the second five, (6 - 1) % 5 + 1 = 1; in the same way floor 10 gives
  // reward 5 and floor 13 reward 3.
  EXPECT_EQ(text(table.PossibleDropResourceList(6, ETowerType::TowerAll)), text(table.rewardLevel1));
  EXPECT_EQ(text(table.PossibleDropResourceList(10, ETowerType::TowerDark)), text(table.rewardLevel5Dark));
  EXPECT_EQ(text(table.PossibleDropResourceList(13, ETowerType::TowerLight)), text(table.rewardLevel3Light));
}

TEST_F(ModeRulesTest, ADungeonsChestHoldsGemsCrystalsAndOneToFourItems) {
  std::set<std::ptrdiff_t> itemCounts;
  for (int chest = 0; chest < 300; ++chest) {
    const auto gifts = DungeonLevelConfig::ActualChestResourceList();
    EXPECT_EQ(gifts.at(0).amount, 300);
    EXPECT_THAT(gifts.at(1).amount, testing::AllOf(testing::Ge(10), testing::Lt(20)));
    itemCounts.insert(std::ranges::count_if(gifts, &DataResource::IsItem));
  }
  // The set holds each count once in rising order, so this fails on a count outside one to four,
  // and also if 300 chests don't bring up all four.
  EXPECT_THAT(itemCounts, testing::ElementsAre(1, 2, 3, 4));
}

TEST_F(ModeRulesTest, ARedCrystalGetsLikelierWithEachMissUntilItDrops) {
  const DungeonLevelConfig& dungeon = *ConfigStats::Instance()->dungeonLevelConfig;
  const auto rate = [] { return hub().dungeonDataManager->DbDungeon->currentRedGemDropRate; };
  // The body runs only after a miss and compares with the rate from before that try; the first
  // drop ends the loop.
  for (float before = rate(); !dungeon.TryGetRedGem(1); before = rate()) ASSERT_GT(rate(), before);
  EXPECT_FLOAT_EQ(rate(), dungeon.baseRedGemDropRate);
}

}
