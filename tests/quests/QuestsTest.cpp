/*
 * Checks how quests, their chests and the login gifts count, pay and start afresh as battles end
 * and days pass. Progress is fed in through GameManager, either by direct calls or by a fight that
 * is really played, and read back from QuestManager or from what the screens show. Most of the
 * rules concern time, so the order of sleeping, restarting and reading matters: a sleep alone
 * moves the clock under a running game, while a restart lets it notice the new day. The last tests
 * check the bar of the chests and the quest tables themselves.
 */
#include <set>

#include "quests/RewardsTest.h"

#include "framework/ui/MutilLanguage.h"
#include "screens/quests/QuestMilestones.h"

namespace {

using QuestsTest = RewardsTest;
using enum ETaskName;
using enum EQuestType;

// The rows cover a task that counts a defeat, one that needs a victory, and one that must stay
// still because the difficulty is another.
TEST_F(QuestsTest, ABattleCountsWhenItEndsByItsModeAndResult) {
  struct Case {
    GameMode mode;
    ELevelDiff diff;
    LevelPassStatus status;
    EQuestType list;
    ETaskName task;
    int counted;
  };
  using enum LevelPassStatus;
  for (const Case& c : {Case{GameMode::Campain, ELevelDiff::Hard, Lose, Achievement, PlayCampainHard, 1},
                        Case{GameMode::Campain, ELevelDiff::Normal, Win, Daily, PlayCampainEasy, 0},
                        Case{GameMode::Commander, ELevelDiff::Easy, Lose, Weekly, WinPVP, 0},
                        Case{GameMode::Commander, ELevelDiff::Easy, Win, Weekly, WinPVP, 1},
                        Case{GameMode::TowerOfTrials, ELevelDiff::Easy, Win, Beginner, ClearFloorOfTowerOfTrials, 1},
                        Case{GameMode::Dungeon, ELevelDiff::Easy, Lose, Daily, PlayDungeon, 1},
                        Case{GameMode::Battleship, ELevelDiff::Easy, Win, Weekly, KillBoss, 1}}) {
    // The rows share their counters, so only the difference made by each battle is compared.
    const int before = quests().GetProgressTask(c.list, c.task);
    // These five kills must be dropped when the next battle starts. In the Battleship row KillBoss
    // may rise by 1, for the single kill after the start, and not by 6.
    GameManager::OnKillUnitInGameplay(DataTypeResource{RES_type::Char_Boss, 0}, 5);  // of a battle that never ended
    GameManager::OnStartGameplay();
    GameManager::OnKillUnitInGameplay(DataTypeResource{RES_type::Char_Boss, 0}, 1);
    // Kills are held back until the battle ends, so nothing may have moved yet.
    EXPECT_EQ(quests().GetProgressTask(c.list, c.task), before);
    GameManager::OnEndGameplay(c.mode, c.status, 1, c.diff, "test");
    EXPECT_EQ(quests().GetProgressTask(c.list, c.task) - before, c.counted) << engine::nameOf(c.task);
    UIManager::Instance()->HideAll();
  }
}

TEST_F(QuestsTest, ARealFightCountsItsBossButNotItsBroodAndBringsSugarHome) {
  constexpr int LevelOfMotherMoth = 30;
  shortcuts::growTank(70);
  GameManager::Instance()->gameMode = GameMode::Campain;
  levels().StartLevel(LevelOfMotherMoth, ELevelDiff::Easy);
  waitForTank();
  hold("MoveRight");
  // Spares the boss until one of its brood has died, because the fight must contain such a death
  // for the count below to mean anything.
  const auto killAllButTheBoss = [] {
    bool wasBrood = false;
    for (const auto& enemy : enemies()) {
      const bool isBrood = enemy->isSummoned;
      // Being summoned is asked first, since the brood may have the boss's own type and would
      // otherwise be spared with it.
      if (isBrood || enemy->Data->type.resType != RES_type::Char_Boss) hit(*enemy);
      // The enemy is tested again because the hit may have destroyed it, which leaves the
      // reference empty.
      wasBrood |= isBrood && enemy && enemy->IsDeath;
    }
    return wasBrood;
  };
  ASSERT_TRUE(runUntil(killAllButTheBoss, 200));
  ASSERT_TRUE(winUntil("UiWinCampain"));
  run(2);
  killAndRestart();
  // Read after a kill and restart, so these numbers were saved. A brood that counted would make
  // this more than 1.
  EXPECT_EQ(quests().GetProgressTask(Weekly, KillBoss), 1);
  EXPECT_EQ(quests().GetProgressTask(Daily, PlayCampainEasy), 1);
  // Whole-number division, which gives 5.
  EXPECT_EQ(quests().GetProgressTask(Achievement, ClearChapterCampainEasy), 44 / 8);
  EXPECT_GT(quests().GetProgressTask(Daily, KillEnemies), 0);
  EXPECT_GT(events().GetProgress(*eventAt(EEventPosition::Monthly)), 0);
}

TEST_F(QuestsTest, TheDotIsLitExactlyWhileSomethingCanBeClaimedAndAKillRepeatsNoClaim) {
  EXPECT_TRUE(shows("UiMain//Quests/Dot"));
  // The game is killed with the reward still on the screen. The gold must be there afterwards
  // exactly once, so it is paid with the claim and not when the screen closes.
  go({"UiMain//Quests", "QuestPage//Claim"});
  killAndRestart();
  closeOffers();
  EXPECT_EQ(held(Gold), 120);
  go({"UiMain//Quests", "Lists/Achievements"});
  claimAll("AchievementPage//Claim");
  EXPECT_FALSE(shows("UiMain//Quests/Dot"));

  GameManager::OnAddProgressTask(UpgradeUnit, 1, true);
  go({"Lists/Daily"});
  EXPECT_TRUE(shows("Lists/Daily/Dot"));
  EXPECT_EQ(claimAll("QuestPage//Claim"), 1);
  EXPECT_TRUE(shows("Lists/Daily/Dot"));  // 30 points open the first chest
  go({"Track/Chest/Dot"});
  takeRewards();
  EXPECT_FALSE(shows("Lists/Daily/Dot") || shows("UiMain//Quests/Dot"));

  // 30 points and these 60 make 90, and the claim of the Spin quest brings the rest of the
  // hundred.
  quests().AddMileStone(Daily, 60, true);
  GameManager::OnAddProgressTask(Spin, 1, true);
  UIManager::Instance()->RefreshUI();
  claimAll("QuestPage//Claim");
  EXPECT_TRUE(shows("Lists/Weekly/Dot"));  // the hundredth point is a weekly quest
}

TEST_F(QuestsTest, DaysAndWeeksBeginAtTheNextStartAndNeverForAClockSetBack) {
  GameManager::OnAddProgressTask(PlayCampainEasy, 3, true);
  go({"UiMain//Quests"});
  sleep(Day);
  EXPECT_EQ(claimAll("QuestPage//Claim"), 2);  // midnight takes nothing away from an open screen
  wakeUp(-1);
  // The clock is back on the first day, which must not count as a new one, so the points stay.
  EXPECT_EQ(quests().GetMileStone(Daily), 30);
  wakeUp(1);
  EXPECT_EQ(quests().GetMileStone(Daily), 0);
  // The 2nd and 3rd of January lie in the same week, so only the daily list has begun again.
  EXPECT_EQ(quests().GetProgressTask(Weekly, PlayCampainEasy), 3);
  wakeUp(19);  // a Monday
  EXPECT_EQ(quests().GetProgressTask(Weekly, PlayCampainEasy), 0);
  // Three days had a start: the 2nd, the 3rd and the 22nd. The index below is therefore 2, counted
  // from zero by days of play and not by the calendar.
  EXPECT_EQ(quests().GetProgressTask(Beginner, Login), 3);
  EXPECT_EQ(QuestManager::dayIndexbeginnerQuest(), 2);

  go({"UiMain//BeginnerQuests"});
  // Unlike a new day, the end of the beginner quests takes effect at once, even on the open
  // screen.
  sleep(8 * Day);
  run(0.1f);
  EXPECT_FALSE(isOpen(UIName::BeginnerQuest) || shows("UiMain//BeginnerQuests"));
}

TEST_F(QuestsTest, WhoPlaysPastMidnightKeepsTheOldDayUntilTheNextStart) {
  GameManager::OnAddProgressTask(PlayCampainEasy, 3, true);
  go({"UiMain/Play", "CampaignTab", "UiSelectLevel/Newest", "Window/Fight"});
  waitForTank();
  sleep(Day);
  ASSERT_TRUE(dieUntil("UiLoseCampain"));
  go({"UiLoseCampain//Home"});
  // The battle ended after midnight but is added to the three of the old day. Only the restart
  // clears them.
  EXPECT_EQ(quests().GetProgressTask(Daily, PlayCampainEasy), 3 + 1);
  restart();
  EXPECT_EQ(quests().GetProgressTask(Daily, PlayCampainEasy), 0);
  EXPECT_TRUE(isOpen(UIName::DailyGift));
}

TEST_F(QuestsTest, AMissedLoginGiftWaitsAndAnAdDoublesThatOfTheMonth) {
  go({"UiMain//MonthGift", "Day/Today", "Offer//Double"});
  ASSERT_TRUE(runUntil([] { return isOpen(UIName::ReceiveGift); }, 10));
  takeRewards();
  go({"Day/Past/Tick"});
  // A day that is already ticked opens no offer, so it cannot be claimed again.
  EXPECT_FALSE(shows("UiGiftMonth//Offer"));
  go({"UiGiftMonth//Close", "UiMain//SevenDayGift"});
  EXPECT_EQ(claimAll("UiGift7Day//Claim"), 1);
  EXPECT_EQ(held(Gold), 1200 + 2000);
  EXPECT_FALSE(shows("MonthGift/Dot") || shows("SevenDayGift/Dot"));

  wakeUp(3);
  // The gift screen is left open here, because the next line looks for a button on it.
  wakeUp(1, false);
  EXPECT_TRUE(shows("Week/Day2/Claim"));
  // The days slept through did not move the month on; only the one claim did.
  EXPECT_EQ(quests().GetCurIdGiftMonth(), 1);
  sleep(24 * Day);
  run(0.1f);
  // The screen was open when its time ran out, so it must close by itself and take its button
  // along.
  EXPECT_FALSE(isOpen(UIName::DailyGift) || shows("UiMain//SevenDayGift"));
  closeOffers();
  go({"UiMain//MonthGift"});
  sleep(12 * Day);
  run(0.1f);
  EXPECT_FALSE(isOpen(UIName::GiftMonth) || shows("UiMain//MonthGift"));
}

TEST_F(QuestsTest, NoAdIsOfferedToDoubleASkin) {
  const auto isSkin = [](const DB_GiftMonth& day) { return DataTypeResource::IsSkinUnit(day.gift.type); };
  // Moves the calendar to the first day whose gift is a skin, so that it becomes today's.
  hub().SetIntValue(EKeyInt::id_gift_month, std::ranges::find_if(quests()._dataGiftMonth, isSkin)->id);
  go({"UiMain//MonthGift", "Day/Today"});
  EXPECT_TRUE(shows("Offer//Claim") && shows("Day/WideGlitter"));
  EXPECT_FALSE(shows("Offer//Double"));
}

TEST(QuestBarTest, EachChestHasAnEqualShare) {
  const std::vector<DB_MilestoneQuest> chests{{.require = 20}, {.require = 40}, {.require = 60}, {.require = 160}};
  // Each of the four chests fills a quarter, however far apart they are. 50 points fill two and
  // half of the way from 40 to 60: 0.5 + 0.125 = 0.625. 110 is halfway from 60 to 160: 0.75 +
  // 0.125 = 0.875. Beyond the last chest the bar stays full.
  for (const auto& [points, fill] : {std::pair{0, 0.f}, {10, 0.125f}, {50, 0.625f}, {110, 0.875f}, {999, 1.f}})
    EXPECT_FLOAT_EQ(QuestMilestones::FillOf(points, chests), fill) << points;
  // A chest that requires nothing is full at once, where a plain division would be zero by zero.
  EXPECT_EQ(QuestMilestones::FillOf(0, {{.require = 0}}), 1);
}

TEST_F(QuestsTest, EveryQuestHasATextAndACounterThatMovesAndTheDailyChestsNeedNoAd) {
  // No quest in the tables may use one of these tasks, or the player could never finish it.
  const std::set Unmoved{EvolutionUnit,
                         ReachRankXPvP,
                         PassTowerOfTrialsAllLevelX,
                         PassTowerOfTrialsNeutralLevelX,
                         PassTowerOfTrialsDarkLevelX,
                         PassTowerOfTrialsLightLevelX};
  std::vector<DB_Task> all = quests()._dbDailyQuest->data.tasks;
  int points = 0;
  // The quest that needs an ad counts as zero, and the others must still reach the last chest.
  for (const DB_Task& task : all) points += task.name == WatchAdsFreeReward ? 0 : task.milestone;
  EXPECT_GE(points, quests()._dbDailyQuest->milestones.back().require);

  std::ranges::copy(quests()._dbWeeklyQuest->data.tasks, std::back_inserter(all));
  std::vector<DB_GroupTask> groups = quests()._dbAchievementQuest->tasks;
  for (const DB_QuestDay& day : quests()._dbBeginnerQuest->data)
    std::ranges::copy(day.data, std::back_inserter(groups));
  for (const DB_GroupTask& group : groups) {
    // The steps of a group must not become easier from one to the next.
    EXPECT_TRUE(std::ranges::is_sorted(group.data, {}, &DB_Task::require));
    std::ranges::copy(group.data, std::back_inserter(all));
  }
  std::set<std::tuple<EQuestType, ETaskName, int>> claims;
  for (const DB_Task& task : all) {
    EXPECT_TRUE(MutilLanguage::HasKey(task.des) && !Unmoved.contains(task.name)) << task.des;
    // The insertion fails on a repeated triple, so no two quests, even on different beginner days,
    // may share one claim.
    EXPECT_TRUE(claims.emplace(task.type, task.name, task.ClaimId()).second) << task.des;
  }
}

}
