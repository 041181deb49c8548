#include <map>

#include "data/ConfigStats.h"
#include "quests/RewardsTest.h"

namespace {

// Forty mornings of a player who takes all that he is offered. Some battles are fought; the rest of a day's play is
// told to the quests and events as the game would tell it.
class FortyDaysTest : public RewardsTest {
 protected:
  std::map<std::string, int> taken;  // how often, by what it is

  void playADay() {
    using enum ETaskName;
    for (const auto& [task, count] : {std::pair{PlayCampainEasy, 4},
                                      {KillEnemies, 60},
                                      {UpgradeUnit, 2},
                                      {Spin, 1},
                                      {OpenCommonChest, 1},
                                      {PlayDungeon, 1}})
      GameManager::OnAddProgressTask(task, count, true);
    collect(Sugar, 50);
  }

  void takeQuests() {
    go({"UiMain//Quests"});
    for (const std::string list : {"Daily", "Weekly"}) {
      go({"Lists/" + list});
      taken[list] += claimAll("QuestPage//Claim");
      taken[list + " chest"] += claimChests();
    }
    go({"Lists/Achievements"});
    taken["Achievement"] += claimAll("AchievementPage//Claim");
    go({"UiQuest//Close"});
    EXPECT_FALSE(shows("UiMain//Quests/Dot"));

    if (!shows("UiMain//BeginnerQuests/Dot")) return;
    go({"UiMain//BeginnerQuests"});
    while (pressDotted("Days/Day")) taken["Beginner"] += claimAll("UiBeginnerQuest//Claim");
    taken["Beginner chest"] += claimChests();
    go({"UiBeginnerQuest//Close"});
    EXPECT_FALSE(shows("UiMain//BeginnerQuests/Dot"));
  }

  void takeLoginGifts() {
    if (!isOpen(UIName::DailyGift) && shows("SevenDayGift/Dot")) go({"UiMain//SevenDayGift"});
    if (isOpen(UIName::DailyGift)) {
      taken["Seven days"] += claimAll("UiGift7Day//Claim");
      go({"UiGift7Day//Close"});
    }
    closeOffers();
    if (!shows("MonthGift/Dot")) return;
    go({"UiMain//MonthGift", "Day/Today"});
    taken["Month"] += claimAll("Offer//Claim");
    go({"UiGiftMonth//Close"});
  }

  void takeEvents() {
    if (shows("EventPass/Dot")) {
      go({"UiMain/EventPass"});
      taken["Pass"] += claimAll("UiBattlePass//ClaimAll");
      go({"UiBattlePass//Close"});
    }
    if (shows("Tabs/Event/Dot")) {
      go({"Tabs/Event"});
      while (pressDotted("Side//Event")) {
        for (const std::string kind : {"Fill", "Exchange"}) taken[kind] += claimAll(kind + "//Claim");
      }
      go({"UiEvent/Close"});
    }
    EXPECT_FALSE(shows("EventPass/Dot") || shows("Tabs/Event/Dot"));
    taken["Dice"] += shows("UiMain/RollDice");
    taken["Slots"] += shows("UiMain/SlotMachine");
  }

  void celebrateHalloween() {
    go({"UiMain/Halloween", "Tabs/Treats"});
    taken["Treat"] += claimAll("Calendar/Take");
    go({"Tabs/Boss"});
    for (const std::string_view entry : {"Stage/Fight", "Stage/Fight", "Stage/FightForAd", "Stage/FightForAd"}) {
      if (taken["Halloween fight"] == 4) break;
      go({entry});
      ASSERT_TRUE(runUntil([&] { return shows("MoveRight") && tank(); }, 10));
      run(2);  // the curtain opens
      hold("MoveRight");
      ASSERT_TRUE(winUntil("UIWinHalloween"));
      release("MoveRight");
      go({"UIWinHalloween//Continue"});
      if (++taken["Halloween fight"] == 4) EXPECT_FALSE(usable("Stage/Fight"));
    }
    taken["Halloween step"] += claimAll("Rewards//Claim");
    EXPECT_EQ(shows("Tabs/Boss/Dot"), usable("Stage/Fight"));
    EXPECT_FALSE(shows("Tabs/Treats/Dot"));
    go({"UIHalloween/Close"});
  }

  void attackTheGuildsBosses() {
    ConfigStats::cfRpMilitaryRankUnlockGuild = EMilitaryRank::NEWBIE;
    go({"Tabs/Guild"});
    if (shows("QuickJoin")) go({"QuickJoin"});
    go({"UiGuild//BossTab"});
    for (int attack = 0; attack < 4; ++attack) {
      if (attack >= EventManager::LIMIT_ATTACK_BOSS) go({"BossPage//Next"});
      go({"BossPage/Attack"});
      ASSERT_TRUE(runUntil([] { return !enemies().empty(); }, 30));
      run(3);
      hit(*enemies().front(), 5000);
      ASSERT_TRUE(dieUntil("UiWinGuildBoss"));
      takeRewards();  // its cards may complete a tank
      go({"UiWinGuildBoss//Continue"});
    }
    go({"BossPage/Attack"});
    EXPECT_TRUE(shows("No more attacks today."));
    go({"BossPage//Claim"});
    taken["Guild step"] += isOpen(UIName::ReceiveGift);
    takeRewards();
    claimAll("BossPage//Claim");
    EXPECT_FALSE(shows("BossTab/Dot") || shows("Tabs/Guild/Dot"));
    go({"Tabs/Home"});
    closeOffers();
  }

  void readMailAndRedeemItsCode() {
    go({"Small/Mail"});
    EXPECT_TRUE(shows("KETTLEON"));
    taken["Mail"] += claimAll("Letter/Claim");
    go({"UiMail//Close", "Tabs/Event", "GiftCode", "Codes/Code"});
    type("KETTLEON");
    go({"Codes/Redeem"});
    taken["Code"] += isOpen(UIName::ReceiveGift);
    takeRewards();
    go({"UiEvent/Close"});
  }

 private:
  bool pressDotted(const std::string& control) { return tryPress(control + "/Dot"); }
  int claimChests() {
    int chests = 0;
    for (; pressDotted("Track/Chest"); ++chests) takeRewards();
    return chests;
  }
};

TEST_F(FortyDaysTest, EveryKindOfQuestGiftAndEventIsMetAndClaimed) {
  for (int day = 1; day <= 40 && !HasFailure(); ++day) {
    SCOPED_TRACE(day);
    takeLoginGifts();
    if (day <= 2) readMailAndRedeemItsCode();
    playADay();
    if (shows("UiMain/Halloween")) celebrateHalloween();
    if (day == 15) attackTheGuildsBosses();
    takeQuests();
    takeEvents();
    wakeUp(1, false);
  }
  const std::map<std::string, int> exactly{
      {"Daily", 40 * 7}, {"Daily chest", 40 * 5}, {"Seven days", 7}, {"Month", 30},         {"Treat", 7}, {"Mail", 1},
      {"Code", 1},       {"Dice", 7 + 3},         {"Slots", 7},      {"Halloween fight", 4}};
  for (const auto& [what, count] : exactly) EXPECT_EQ(taken[what], count) << what;
  for (const auto& [what, count] : taken) EXPECT_GT(count, 0) << what;
  for (const std::int16_t tank : {15, 25}) EXPECT_TRUE(hub().IsOwned({RES_type::Char_Player, tank})) << tank;
}

}
