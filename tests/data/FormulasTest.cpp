/*
 * Pins the arithmetic of the game with worked numbers: damage and luck, the growth and prices of
 * tanks, the rewards of wins, and how bonuses add up to stats and power. Most cases are tables of
 * input and expected result, run through the static functions of ConfigStats. Those that depend on
 * the player, such as bonuses, rewards and worn items, first change the account through hub(). A
 * failure here means that the balance has moved, so a number should change only together with the
 * rule behind it.
 */
#include "data/ConfigStats.h"
#include "data/PlayerTest.h"
#include "data/StatsManager.h"
#include "data/tanks/BoosterManager.h"
#include "data/tanks/CharacterManager.h"
#include "data/tanks/DatabaseCharacterSO.h"

namespace {

const DataTypeResource Kettlebug{RES_type::Char_Player, 0}, Samovar{RES_type::Char_Player, 18};

using FormulasTest = PlayerTest;

TEST_F(FormulasTest, ArmourLessensDamage) {
  struct {
    int armor, reduction;
    bool pure;
    int damage;
  } const cases[] = {{0, 0, false, 100},   {100, 0, false, 50},      {100, 0, true, 100},
                     {150, 50, false, 50}, {50, 150, false, 10'150}, {-99, 0, false, 10'000}};
  for (const auto& [armor, reduction, pure, damage] : cases) {
    const ProjectileInfor shot{.damage = 100, .amorReduction = reduction, .pureDamage = pure};
    EXPECT_EQ(ConfigStats::CalculatorDamage({.armor = armor}, shot).DamageDeal, damage) << armor << " " << reduction;
  }
}

TEST_F(FormulasTest, AShotThatMayKillAtOnceNeedsLuckAndAWeakTarget) {
  constexpr EHiddenSkill Kill = EHiddenSkill::KillEnemyRate;
  ProjectileInfor shot{.currentShoot2Kill = 1};
  // Without the hidden skill neither check may succeed, not even against a target with no health
  // left.
  EXPECT_FALSE(ConfigStats::KillInstantly(shot) || ConfigStats::OnKillThresold(shot, 0, {.health = 100}));
  // A condition rate of 1 takes chance out of the test, so the next checks depend on the amounts
  // alone.
  shot.DicHiddenStats[Kill] = {
      std::make_shared<HiddenStats>(HiddenStats{.amount = 0.25f, .maxAmount = 0.5f, .conditionRate = 1})};
  EXPECT_TRUE(ConfigStats::KillInstantly(shot));
  // The limit is a quarter of full health and includes its edge: 25 of 100 is weak enough, 26 is
  // not.
  EXPECT_TRUE(ConfigStats::OnKillThresold(shot, 25, {.health = 100}));
  EXPECT_FALSE(ConfigStats::OnKillThresold(shot, 26, {.health = 100}));
  EXPECT_EQ(ConfigStats::SideDamage(shot, 100, Kill, RES_type::Char_Enemy), 25);
  // The boss takes the share in maxAmount, the ordinary enemy the one in amount.
  EXPECT_EQ(ConfigStats::SideDamage(shot, 100, Kill, RES_type::Char_Boss), 50);
}

TEST_F(FormulasTest, TheSecondWinsBonusIsWhatTheFirstTankStillLacks) {
  hub().GetOwned(Kettlebug)->level = 9;
  hub().AddRes({RES_type::Gold, 0}, 100, "test");
  // The bonus covers the two upgrades from levels 9 and 10, less the gold already held. It belongs
  // to the easy difficulty, so the normal one gets nothing.
  const int needed = ConfigStats::GetPriceUpgrade(9, 0) + ConfigStats::GetPriceUpgrade(10, 0);
  EXPECT_EQ(ConfigStats::GetGoldBonusTutorial(2, ELevelDiff::Easy), needed - 100);
  EXPECT_EQ(ConfigStats::GetGoldBonusTutorial(2, ELevelDiff::Normal), 0);
}

TEST_F(FormulasTest, DodgingAndLuckComeInStreaks) {
  struct {
    float dodge, chance;
  } const cases[] = {{0, 0}, {10, 0.05f}, {100, 0.5f}, {200, 0.75f}};
  for (const auto& [dodge, chance] : cases) {
    EXPECT_FLOAT_EQ(ConfigStats::GetDodgeChance({.dodge = dodge}, {.accurate = 100}), chance) << dodge;
  }
  const auto share = [](const Stats& target, const ProjectileInfor& shot, bool DataCBAttack::* what) {
    int count = 0;
    // The shot is const, so its streak counter stays the same through all 4000 trials and the
    // share measures one step of the streak.
    for (int i = 0; i < 4000; ++i) count += ConfigStats::CalculatorDamage(target, shot).*what;
    return count / 4000.0;
  };
  const Stats nimble{.dodge = 100};
  // At counter 0 nothing is dodged, although the chance is one half. At counter 2 the same chance
  // has grown to 0.75.
  EXPECT_EQ(share(nimble, {.accurate = 100, .currentShoot2Dodge = 0}, &DataCBAttack::IsMiss), 0);
  // Over 4000 trials the standard deviation is about 0.007, so 0.04 leaves ample room for chance.
  EXPECT_NEAR(share(nimble, {.accurate = 100, .currentShoot2Dodge = 2}, &DataCBAttack::IsMiss), 0.75, 0.04);
  EXPECT_EQ(share(nimble, {.accurate = 100, .trueStrike = true, .currentShoot2Dodge = 9}, &DataCBAttack::IsMiss), 0);
  EXPECT_NEAR(share({}, {.critRate = 0.5f, .currentShoot2Crit = 2}, &DataCBAttack::IsCrit), 0.75, 0.04);
  // A rate above 1 must act as certainty.
  EXPECT_EQ(share({}, {.critRate = 1.5f, .currentShoot2Crit = 2}, &DataCBAttack::IsCrit), 1);
  const ProjectileInfor sure{.damage = 100, .critRate = 1, .critDamage = 150, .currentShoot2Crit = 1};
  // Critical damage is added on top of the shot: 100 and another 150 percent make 250.
  EXPECT_EQ(ConfigStats::CalculatorDamage({}, sure).DamageDeal, 250);
}

// The numbers that the game is balanced on.
TEST_F(FormulasTest, UnitsGrowAsPlanned) {
  struct {
    // Within the first ten levels each one adds 60 health and 6 damage. The step from 10 to 11 is
    // larger, with 160 and 15.
    DataTypeResource type;
    int level, health, damage;
  } const cases[] = {{Kettlebug, 1, 1060, 98},
                     {Kettlebug, 10, 1600, 152},
                     {Kettlebug, 11, 1760, 167},
                     {Kettlebug, 12, 1830, 173},
                     {{RES_type::Char_Enemy, 0}, 1, 256, 37},
                     {{RES_type::Char_Enemy, 3}, 12, 570, 161}};
  for (const auto& [type, level, health, damage] : cases) {
    const Stats stats = ConfigStats::GetUnitStats({.type = type, .level = level});
    EXPECT_EQ(stats.health, health) << level;
    EXPECT_EQ(stats.damage, damage) << level;
  }
  const auto near = [](const DataTypeResource& type, int level, int health) {
    EXPECT_NEAR(ConfigStats::GetUnitStats({.type = type, .level = level}).health, health, health * 0.01) << level;
  };
  near(Kettlebug, 110, 25'700);
  near({RES_type::Char_Enemy, 0}, 304, 81'270);
  near({RES_type::Char_Boss, 3}, 304, 668'900);

  // The rate is a percentage, so 256 health becomes 384. It is changed only after the table, whose
  // numbers hold for the usual rate.
  ConfigStats::cfRateHpNAtk = 150;
  EXPECT_EQ(ConfigStats::GetUnitStats({.type = {RES_type::Char_Enemy, 0}, .level = 1}).health, 384);
  const DataUnit boss{.type = {RES_type::Char_Boss, 1}, .level = 10};
  EXPECT_EQ(ConfigStats::GetStatsEnemy(boss, ELevelDiff::Hard).health, 2 * ConfigStats::GetUnitStats(boss).health);
}

TEST_F(FormulasTest, LevelsCostGoldAndEvolutionsCards) {
  struct {
    DataTypeResource type;
    int level, gold;
    bool evolves;
  } const cases[] = {{Kettlebug, 1, 400, false},   {Kettlebug, 9, 2000, false},   {Kettlebug, 10, 2200, true},
                     {Kettlebug, 11, 2650, false}, {Kettlebug, 98, 52'250, true}, {Kettlebug, 109, 74'250, false}};
  for (const auto& [type, level, gold, evolves] : cases) {
    const DataUnit tank{.type = type, .level = level};
    EXPECT_EQ(ConfigStats::GetPriceUpgrade(tank).amount, gold) << level;
    EXPECT_EQ(ConfigStats::CheckEvolution(tank), evolves) << level;
  }
  EXPECT_EQ(ConfigStats::GetPriceEvolution({.type = Kettlebug, .levelEvolution = 3}), 30);
  // The price depends on the tank as well as on the stage: Samovar's first costs four times
  // Kettlebug's third.
  EXPECT_EQ(ConfigStats::GetPriceEvolution({.type = Samovar, .levelEvolution = 1}), 120);
  EXPECT_EQ(ConfigStats::ConvertLvToEvolution(10), 1);
  EXPECT_EQ(ConfigStats::ConvertLvToEvolution(110), 11);
  EXPECT_TRUE(ConfigStats::CheckCanMerge({.level = 110}, {Samovar}));
  // The level alone is not enough; a merge also needs another tank to merge with.
  EXPECT_FALSE(ConfigStats::CheckCanMerge({.level = 110}, {}));
}

TEST_F(FormulasTest, WinsPay) {
  struct {
    int level;
    ELevelDiff diff;
    bool isNew;
    std::vector<int> amounts;  // gold, gems, a book, prizes
  } const cases[] = {{1, ELevelDiff::Easy, true, {1000, 5, 1}},
                     {8, ELevelDiff::Hard, true, {800, 50, 1, 2}},
                     {8, ELevelDiff::Easy, true, {400, 10, 1, 10}},
                     {1, ELevelDiff::Normal, true, {1025, 10, 1, 1}},
                     {8, ELevelDiff::Hard, false, {800}}};
  for (const auto& [level, diff, isNew, amounts] : cases) {
    std::vector<int> given;
    for (const DataResource& reward : ConfigStats::GetRewardWinCampain(level, diff, isNew))
      given.push_back(reward.amount);
    EXPECT_EQ(given, amounts) << level;
  }
  // Pepperpot is won once.
  EXPECT_EQ(ConfigStats::GetRewardWinCampain(6, ELevelDiff::Easy, true).size(), 4u);
  hub().SaveDataTank(std::make_shared<DataUnit>(DataUnit{.type = {RES_type::Char_Player, 1}}));
  // Once the tank is owned its reward drops out of the list and nothing takes its place.
  EXPECT_EQ(ConfigStats::GetRewardWinCampain(6, ELevelDiff::Easy, true).size(), 3u);
}

TEST_F(FormulasTest, BonusesAddUpTheirOwnWay) {
  Stats stats;
  StatsManager::AddAttributes(stats, EItemAttributes::Dodge, 20);
  StatsManager::AddAttributes(stats, EItemAttributes::Dodge, 30);
  // Dodge adds up by what is left: 0.8 * 0.7 is 0.56, so the result is 44 and not 50. The rate of
  // critical hits follows the same rule with 0.8 * 0.5, so neither can pass its full value this
  // way.
  EXPECT_FLOAT_EQ(stats.dodge, 44);
  StatsManager::AddAttributes(stats, EItemAttributes::CritRate, 0.2f);
  StatsManager::AddAttributes(stats, EItemAttributes::CritRate, 0.5f);
  EXPECT_FLOAT_EQ(stats.critRate, 0.6f);

  const Stats base{.health = 1000};
  stats.health = 1500;
  const auto effect = [](EHiddenSkill kind, float amount, bool isInGame) {
    return std::make_shared<const HiddenStats>(HiddenStats{.isInGame = isInGame, .hiddenType = kind, .amount = amount});
  };
  const auto manager = StatsManager::Instance();
  manager->AddHiddenStats(stats, base, effect(EHiddenSkill::HP, 0.1f, false));
  manager->AddHiddenStats(stats, base, effect(EHiddenSkill::HP, 0.1f, true));
  // The tenth is taken from the base of 1000 and not from the 1500 reached so far. Only one of the
  // two effects is added at once; the other is kept in the table for later.
  EXPECT_EQ(stats.health, 1600);
  EXPECT_EQ(stats.DicHiddenStats.at(EHiddenSkill::HP).size(), 1u);
  // Numbers() leaves out the kept effects and passes on plain values.
  EXPECT_TRUE(stats.Numbers().DicHiddenStats.empty());
}

TEST_F(FormulasTest, PowerRatesATank) {
  Stats plain;
  plain.InitDefault();
  EXPECT_EQ(ConfigStats::GetPower(plain), 3500);
  Stats stats{.health = 1000,
              .damage = 100,
              .armor = 100,
              .critRate = 0.2f,
              .critDamage = 150,
              .amorReduction = 10,
              .dodge = 20,
              .attackSpeed = 1.5f};
  EXPECT_EQ(ConfigStats::GetPower(stats), 6932);
  stats.dodge = 500;  // no such value may turn it negative
  EXPECT_GT(ConfigStats::GetPower(stats), 0);
}

TEST_F(FormulasTest, ATankHasWhatItWearsAndABoosterActsOnce) {
  hub().ReceiveRes(ETypeReceiveGiftt::none, "test", {{.type = {RES_type::Item_Tank, 0}, .amount = 1}});
  const DataUnitRef tank = hub().GetCurrentDataUnit();
  // Taken before the boosters are added, so it already holds the worn item and differs from the
  // next result by the boosters alone.
  const Stats bare = ConfigStats::GetPlayerStats(*tank, true);
  BoosterManager::Instance()->AddBoostOneTime({EBoostType::BoostDmg, EBoostType::BoostHp});
  // This call uses the boosters up, so it is more than a plain read. Another call placed before it
  // would take their effect away.
  const Stats boosted = ConfigStats::GetPlayerStats(*tank, true);
  // The quarter is an integer division, so it is rounded down.
  EXPECT_EQ(boosted.damage, bare.damage + bare.damage / 4);
  EXPECT_EQ(boosted.health, bare.health + bare.health / 4);
  EXPECT_EQ(ConfigStats::GetPlayerStats(*tank, true).damage, bare.damage);
}

}
