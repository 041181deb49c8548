/*
 * Checks the rules around a commander battle: ranks, prices, the strength of bots, tickets,
 * streaks, formations of other players and how times are written. Many tests write elo, streak or
 * the time of the last ticket straight into the shared record and then call the rule, which takes
 * its input from there. Where a rule draws at random, the test draws many times and checks the
 * range, the set or the maximum of what came out.
 */
#include <gmock/gmock.h>

#include <set>

#include "commander/BotFormation.h"
#include "commander/CommanderTickets.h"
#include "commander/Formation.h"
#include "commander/RandomNameGenerator.h"
#include "engine/Numbers.h"
#include "engine/Template.h"
#include "framework/ui/TimeLeft.h"
#include "support/CommanderTest.h"

using testing::ElementsAre;

namespace {

class CommanderRulesTest : public CommanderTest {
 protected:
  const CommanderLevelConfig& rules = CommanderLevelConfig::Current();

  static std::vector<int> levelsOf(const BotFormation::Cards& cards) {
    std::vector<int> levels;
    for (const auto& card : cards) levels.push_back(card.tankLevel);
    return levels;
  }
  // Both ways of spending a budget have the same signature and change the cards in place, so one
  // helper serves them. It starts from five cards of level 1.
  static std::vector<int> handOut(void (*way)(BotFormation::Cards&, int), int budget) {
    BotFormation::Cards cards(5, LevelCommanderTankInfor::AtLevel({RES_type::Char_Player, 0}, 1));
    way(cards, budget);
    return levelsOf(cards);
  }
};

TEST_F(CommanderRulesTest, RanksAndCardsFollowTheirTables) {
  // A rank begins exactly at its bound: 1099 is still 0 and 1100 is 1. Values below or above the
  // table get the first or the last rank.
  for (const auto& [elo, rank] : {std::pair{-5, 0}, {1099, 0}, {1100, 1}, {2499, 9}, {9000, 10}})
    EXPECT_EQ(rules.GetPVPRank(elo), rank) << elo;
  for (int draw = 0; draw < 50; ++draw) {
    EXPECT_THAT(rules.GetRandomEloInRank(0), testing::AllOf(testing::Ge(1000), testing::Lt(1100)));
    // The last rank has no next bound to end it, so its draws stop below 3000.
    EXPECT_THAT(rules.GetRandomEloInRank(10), testing::AllOf(testing::Ge(2500), testing::Lt(3000)));
  }
  // Numbers outside the ranks, like -1 and 11, get the name of the lowest.
  for (const auto& [rank, name] : {std::pair{-1, "Iron"}, {5, "Plantinum-I"}, {10, "Challenger"}, {11, "Iron"}})
    EXPECT_EQ(CommanderLevelConfigExtension::ERankNameToString(static_cast<EPVPRankName>(rank)), name);
  EXPECT_EQ(rules.GetTankCardMana(1, 3), 7);
  // Rarity 9, star 99 and, below, rarity -1 lie outside the tables and must still give a value.
  EXPECT_EQ(rules.GetTankCardMana(9, 99), 16);
  EXPECT_EQ(rules.GetTankCardCooldown(-1, 7), 19);

  // These tables must be as long as eloLevel: whoever adds a rank there has to extend each of
  // them.
  for (const std::size_t size : {rules.rankIcon.size(), rules.commanderCurrencyForRank.size(),
                                 rules.commanderChestReward.size(), rules.botTankRarityRateForRank.size()})
    EXPECT_EQ(size, rules.eloLevel.size());
  // A name that occurs twice would lower the size of the set.
  EXPECT_EQ(std::set(RandomNameGenerator::names().begin(), RandomNameGenerator::names().end()).size(), 1142u);
}

TEST_F(CommanderRulesTest, TheDifficultyIsGentleForBeginnersAndFollowsAStreak) {
  const auto drawn = [&](int elo, int streak) {
    record().elo = elo, record().winStreak = streak;
    std::set<long> presets;
    for (int draw = 0; draw < 500; ++draw) {
      // The drawn modifier is looked up by its pointer to find its place in the list; the numbers
      // expected below are such places.
      const auto preset = std::ranges::find(rules.difficultyModifierList, rules.GetPseudoRandomDifficultyModifier(),
                                            &LevelCommanderBotDifficultyModiferRate::modifierConfig);
      presets.insert(preset - rules.difficultyModifierList.begin());
    }
    return presets;
  };
  // Below 1500 even a streak of 9 changes nothing. From 1500 on a short streak leaves 13 presets,
  // while 5 and 50 wins each lead to a single one.
  EXPECT_THAT(drawn(1499, 9), ElementsAre(0, 1, 2));
  EXPECT_EQ(drawn(1500, 2).size(), 13u);
  EXPECT_THAT(drawn(1600, 5), ElementsAre(15));
  EXPECT_THAT(drawn(1600, 50), ElementsAre(16));
}

TEST_F(CommanderRulesTest, EachStepOfTheDifficultyIsSeenInThePriceOfEachCard) {
  std::set<float> steps;
  for (const auto& preset : rules.difficultyModifierList)
    steps.insert(preset.modifierConfig->manaModifier.begin(), preset.modifierConfig->manaModifier.end());
  for (int rarity = 0; rarity < 5; ++rarity) {
    for (int star = 1; star <= 11; ++star) {
      const auto cost = static_cast<float>(rules.GetTankCardMana(rarity, star));
      std::set<int> prices;
      for (const float step : steps) prices.insert(engine::toInt(cost * step));
      // Prices are whole numbers, so steps that lie too close merge on a cheap card: at a cost of
      // 7, steps of 1 and 1.05 would both give 7.
      EXPECT_EQ(prices.size(), steps.size()) << cost;
    }
  }
}

TEST_F(CommanderRulesTest, AHandMadeFormationIsThatOfTheHighestRankReached) {
  CommanderLevelConfig table;
  // The entries get levels 1, 2 and 3 in list order, so the level tells which was chosen. Rank 0
  // is below them all, rank 1 reaches only Bronze, and rank 7 gets the later Silver.
  for (int level = 1; const EPVPRankName rank : {EPVPRankName::Silver, EPVPRankName::Bronze, EPVPRankName::Silver})
    table.botCommanderFormationForRankList.push_back({rank, {{{DataUnit{.level = level++}}}}});
  EXPECT_TRUE(table.GetRandomBotFormationForRank(0).empty());
  EXPECT_EQ(table.GetRandomBotFormationForRank(1).at(0).level, 2);
  EXPECT_EQ(table.GetRandomBotFormationForRank(7).at(0).level, 3);
}

TEST_F(CommanderRulesTest, ABotsLevelsFollowThePlayersAndHisStreak) {
  // The budget comes on top of the first level of each card: 108 and 42 make 150. The first card
  // is filled up to 109 before the next gets any.
  EXPECT_THAT(handOut(BotFormation::FillInOrder, 150), ElementsAre(109, 43, 1, 1, 1));
  // Each gets 2 of the 12, and the 2 left over aren't handed out.
  EXPECT_THAT(handOut(BotFormation::Spread, 12), testing::Each(3));
  EXPECT_THAT(handOut(BotFormation::Spread, 514), testing::Each(103));
  // 514 is a share of 102 and ends at level 103. One more makes the share 103, which leads
  // straight to 109.
  EXPECT_THAT(handOut(BotFormation::Spread, 515), testing::Each(109));

  LanePlayer::field({0}, 60), LanePlayer::field({1}, 10);
  CommanderDataManager::Current().UpdateFormation({0});  // which brings neither weaker opponents nor stronger ones
  // A streak of 0 gives a sum of 70, as much as the 60 and 10 above. Two wins add 20, and seven
  // losses leave five cards of level 1.
  for (const auto& [streak, all] : {std::pair{-7, 5}, {0, 70}, {2, 90}}) {
    record().winStreak = streak;
    const BotFormation::Cards cards = BotFormation::Deal();
    std::set<int> tanks;
    int sum = 0;
    for (const auto& card : cards) tanks.insert(card.tankType.id), sum += card.tankLevel;
    EXPECT_EQ(tanks.size(), 5u);
    EXPECT_EQ(sum, all) << streak;
  }

  CommanderDataManager::Current().UpdateFormation({0, 1});
  engine::instantiate(engine::Template::load("Managers/TestPanel"));
  std::vector<int> mirrored;
  for (const auto& card : BotFormation::Deal()) mirrored.push_back(card.tankType.id);
  // With the panel present the bot copies the player's two tanks, and the second fills the places
  // left.
  EXPECT_THAT(mirrored, ElementsAre(0, 1, 1, 1, 1));
}

TEST_F(CommanderRulesTest, BotsWearItemsOnlyAgainstAWinnerWithAHighElo) {
  const auto mostWorn = [](int elo, int streak) {
    record().elo = elo, record().winStreak = streak;
    std::size_t most = 0;
    // A single draw may bring fewer items than allowed, so the largest of many shows the limit.
    for (int draw = 0; draw < 5000; ++draw) most = std::max(most, BotFormation::DrawItems().size());
    return most;
  };
  // The bound itself is excluded: 1500 brings nothing, 1501 with one win brings an item.
  EXPECT_EQ(mostWorn(1500, 9), 0u);
  EXPECT_EQ(mostWorn(1501, 0), 0u);
  EXPECT_EQ(mostWorn(1501, 1), 1u);
  EXPECT_EQ(mostWorn(1501, 2), 3u);
  EXPECT_EQ(mostWorn(1501, 6), 6u);
  // Relies on the elo and streak that the last call left in the record; at(5) throws if fewer than
  // six items are drawn.
  EXPECT_EQ(BotFormation::DrawItems().at(5)->level, 12);
}

TEST_F(CommanderRulesTest, TicketsGrowBackOnceAndKeepTheirPeriod) {
  // Three full hours bring three tickets, and the half hour left over counts towards the fourth.
  record().lastTimeUseTicket = now() - 3 * Hour - 30 * Minute;
  EXPECT_TRUE(CommanderTickets::Regenerate());
  killAndRestart();
  // The tickets were already credited before the restart, so the same hours must not count twice.
  EXPECT_FALSE(CommanderTickets::Regenerate());
  EXPECT_EQ(CommanderTickets::Held(), 3);
  CommanderTickets::Spend();
  // Spending doesn't restart a period that is under way: half of the hour has already passed.
  EXPECT_NEAR(CommanderTickets::TimeToNext(), 30 * Minute, Minute);

  pass(10 * Hour);
  CommanderTickets::Regenerate();
  // Ten hours would bring ten tickets, but five is the most that can be held.
  EXPECT_EQ(CommanderTickets::Held(), 5);
  CommanderTickets::Spend();
  // From a full stock no period was running, so spending starts a whole one.
  EXPECT_EQ(CommanderTickets::TimeToNext(), Hour);

  record().lastTimeUseTicket = now() + 400 * Day;
  EXPECT_FALSE(CommanderTickets::Regenerate());
  EXPECT_EQ(CommanderTickets::TimeToNext(), Hour) << "it was spent while the clock was far ahead";
}

TEST_F(CommanderRulesTest, AStreakTurnsAtOnce) {
  // Wins count upwards from 0 and losses downwards. A change of fortune starts at 1 or -1 instead
  // of working off the old streak: 3 and a loss make -1, not 2.
  for (const auto& [before, isWin, after] : {std::tuple{3, false, -1}, {-2, false, -3}, {-4, true, 1}, {0, true, 1}}) {
    record().winStreak = before;
    EXPECT_EQ(CommanderDataManager::Current().UpdateEloStatus(isWin, 1000), after);
  }
}

TEST_F(CommanderRulesTest, NothingInAnotherPlayersFormationIsTrusted) {
  // Nine ids go in, among them unknown and negative ones, and no more than five come out.
  EXPECT_EQ(Formation::Parse("[0,999,1,-3,2,3,4,5,6]").size(), 5u);
  for (const char* rubbish : {"", "null", "[\"a\"]", "[1,", "{}"}) EXPECT_TRUE(Formation::Parse(rubbish).empty());

  // Null entries, an unknown item and a level near the limit of a 32-bit integer. Of the three
  // tanks in the formation only number 1 is among the units.
  DataUser other{.allUnit = R"([null,{"type":{"resType":0,"id":1},"level":2000000000,
                                      "ListItem":[null,{"type":{"resType":6,"id":999}}]}])",
                 .formationPvP = "[0,1,999]"};
  other.InitData();
  const auto tanks = Formation::TanksOf(other);
  ASSERT_EQ(tanks.size(), 1u);
  // A level of two billion taken as it stands could overflow into a negative power.
  EXPECT_GT(DataManager::GetPower(other, *tanks[0]), 0);
}

TEST_F(CommanderRulesTest, TimesAreWrittenWithTheirTwoLargestUnits) {
  // 90,061 seconds are a day, an hour, a minute and a second; the last two are dropped.
  // Tournament() takes milliseconds, hence the factor.
  for (const auto& [seconds, text] : {std::pair{90'061, "01D:01H"}, {3'725, "01H:02M"}, {65, "01M:05S"}})
    EXPECT_EQ(TimeLeft::Tournament(seconds * 1000), text);
  EXPECT_EQ(TimeLeft::Ago(2 * Day + 3 * Hour), "2d 3h ago");
  EXPECT_EQ(TimeLeft::Ago(5 * Hour + 7 * Minute), "5h 7m ago");
}

}
