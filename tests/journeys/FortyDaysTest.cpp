/*
 * Plays forty days on end in one running game and counts what the player claims, by kind, in one
 * map. A day runs from login gifts through battles and visits to quests and events, and then he
 * sleeps until the next; quests come after the play that fulfils them. The helpers start out from
 * the home screen and lead back to it. At the end the map is compared with exact totals for some
 * kinds, and no kind that was met may have stayed at zero.
 */
#include <map>

#include "data/ConfigStats.h"
#include "engine/At.h"
#include "quests/RewardsTest.h"

namespace {

// Forty days of a player who plays for his daily quests and takes all that he is offered. He presses for everything;
// only his battles are decided without aiming.
class FortyDaysTest : public RewardsTest {
 protected:
  // Adding 0 still creates the entry. A kind that was looked for but not claimed on any day
  // therefore stays at 0, and the last check of the test catches it.
  std::map<std::string, int> taken;  // how often, by what it is

  void playADay() {
    const auto isOpenBattleQuest = [](const DB_Task& task) {
      return (task.name == ETaskName::PlayCampainEasy || task.name == ETaskName::KillEnemies) &&
             !quests().IsComplete(task);
    };
    // He fights on while a daily quest for campaign battles or for killed enemies is open, so a
    // day with neither needs no battle here. HasFailure() keeps a broken battle from repeating for
    // ever.
    while (std::ranges::any_of(quests()._dbDailyQuest->data.tasks, isOpenBattleQuest) && !HasFailure()) {
      go({"UiMain/Play", "CampaignTab", "UiSelectLevel/Newest", "Window/Fight"});
      fightUntil("UiWinCampain");
      goHome();
    }
    go({"UiMain/Play", "DungeonTab", "Dungeon//Enter"});
    waitForTank();
    // A failed ASSERT leaves just this method. The rest of the day still runs, and the loop over
    // the days stops after it.
    ASSERT_TRUE(dieUntil("UiLoseDungeon"));
    goHome();
    winInTheTournament();
    goHome();
    go({"UiMain/Upgrade"});
    tryPress("Grow/Upgrade");  // unless the tank waits for its next star
    goHome();
    visit({"Tabs/Shop", "Blue/Buttons/Free"});
    visit({"Tabs/Shop", "ToChests", "Common//Open"});
    visit({"Tabs/FreeReward", "ToWheel", "Ones/Free"});
    visit({"Tabs/FreeReward", "3/3"});
  }

  // A reward of one list may complete a quest of another, so he looks again while there is a dot.
  void takeQuests() {
    const auto isLit = [&] { return shows("UiMain//Quests/Dot") || shows("UiMain//BeginnerQuests/Dot"); };
    // Four looks are the limit: a dot that won't go out then fails the check below the loop and
    // doesn't hang the test.
    for (int look = 0; look < 4 && isLit(); ++look) {
      // A lit dot is a promise, so it has to lead to at least one claim.
      if (shows("UiMain//Quests/Dot")) EXPECT_GT(takeListedQuests(), 0);
      if (shows("UiMain//BeginnerQuests/Dot")) EXPECT_GT(takeBeginnerQuests(), 0);
    }
    EXPECT_FALSE(isLit());
    // Each day's quests together must reach the last daily chest, or the total of 40 days times
    // all milestones can't come out.
    EXPECT_GE(quests().GetMileStone(EQuestType::Daily), quests()._dbDailyQuest->milestones.back().require);
  }

  // Returns the claims of quests and chests together. Daily and Weekly have a track of chests to
  // empty as well; for Achievements he takes the claims alone.
  int takeListedQuests() {
    int claims = 0;
    go({"UiMain//Quests"});
    for (const std::string list : {"Daily", "Weekly"}) {
      go({"Lists/" + list});
      claims += note(list, claimAll("QuestPage//Claim"));
      claims += note(list + " chest", claimChests());
    }
    go({"Lists/Achievements"});
    claims += note("Achievement", claimAll("AchievementPage//Claim"));
    go({"UiQuest//Close"});
    return claims;
  }

  int takeBeginnerQuests() {
    int claims = 0;
    go({"UiMain//BeginnerQuests"});
    // The loop ends when no day has a dot left, so it relies on the claims to put the dot of the
    // opened day out.
    while (pressDotted("Days/Day")) {
      claims += note("Beginner", claimAll("UiBeginnerQuest//Claim"));
      claims += note("Beginner chest", claimChests());
    }
    go({"UiBeginnerQuest//Close"});
    return claims;
  }

  void takeLoginGifts() {
    // The gift window may have opened by itself at login. He presses its button just when it
    // hasn't and the dot is lit.
    if (!isOpen(UIName::DailyGift) && shows("SevenDayGift/Dot")) go({"UiMain//SevenDayGift"});
    if (isOpen(UIName::DailyGift)) {
      taken["Seven days"] += claimAll("UiGift7Day//Claim");
      go({"UiGift7Day//Close"});
    }
    // Offers can lie over the home screen, and they have to go before the month's gift can be
    // pressed.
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
    for (const std::string game : {"RollDice", "SlotMachine"}) {
      if (!tryPress("UiMain/" + game)) continue;
      run(0.5f), closeOffers();
      // Adds 1 for a day with claims, however many they were. Three claims on one day count as 1,
      // so the totals for the two games are numbers of days.
      taken[game] += claimAll("Side/Quests//Claim") > 0;
      goHome();
    }
  }

  void celebrateHalloween() {
    go({"UiMain/Halloween", "Tabs/Treats"});
    taken["Treat"] += claimAll("Calendar/Take");
    go({"Tabs/Boss"});
    for (const std::string_view entry : {"Stage/Fight", "Stage/Fight", "Stage/FightForAd", "Stage/FightForAd"}) {
      // The count runs on from day to day. The first visit goes through the four entries, two
      // plain fights and two for an ad, and brings it to 4; later visits stop here at once.
      if (taken["Halloween fight"] == 4) break;
      go({entry});
      fightUntil("UIWinHalloween");
      go({"UIWinHalloween//Continue"});
      if (++taken["Halloween fight"] == 4) EXPECT_FALSE(usable("Stage/Fight"));
    }
    taken["Halloween step"] += claimAll("Rewards//Claim");
    // The dot must agree with the button both ways: lit while a fight can be had, dark when there
    // is none.
    EXPECT_EQ(shows("Tabs/Boss/Dot"), usable("Stage/Fight"));
    EXPECT_FALSE(shows("Tabs/Treats/Dot"));
    go({"UIHalloween/Close"});
  }

  void attackTheGuildsBosses() {
    // Lowers the rank that opens the guild, so that the test doesn't depend on how far his battles
    // have brought him.
    ConfigStats::cfRpMilitaryRankUnlockGuild = EMilitaryRank::NEWBIE;
    go({"Tabs/Guild"});
    if (shows("QuickJoin")) go({"QuickJoin"});
    go({"UiGuild//BossTab"});
    for (int attack = 0; attack < 4; ++attack) {
      // The first LIMIT_ATTACK_BOSS attacks go to the boss that the page opens with; before each
      // later one he moves on to the next.
      if (attack >= EventManager::LIMIT_ATTACK_BOSS) go({"BossPage//Next"});
      go({"BossPage/Attack"});
      // The battle has to load first; until then there is no enemy, and front() of an empty list
      // would be undefined.
      ASSERT_TRUE(runUntil([] { return !enemies().empty(); }, 30));
      run(3);
      // The damage comes first, since he ends the attack by dying, and even so the win screen must
      // follow.
      hit(*enemies().front(), 5000);
      ASSERT_TRUE(dieUntil("UiWinGuildBoss"));
      takeRewards();  // its cards may complete a tank
      go({"UiWinGuildBoss//Continue"});
    }
    // The fifth attack of the day must be refused with a message.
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
    go({"UiMail//Close", "Tabs/Event", "GiftCode", "Slip/Code"});
    type("KETTLEON");
    go({"Slip/Redeem"});
    taken["Code"] += isOpen(UIName::ReceiveGift);
    takeRewards();
    go({"UiEvent/Close"});
  }

 private:
  // Backs out of whatever is open, and agrees where there is no way back.
  void goHome() {
    const auto isHome = [&] {
      return UIManager::Instance()->GetLastUiActive()->uiName == UIName::Main && !showsOffer();
    };
    // Each step waits 0.7 seconds before it looks, so that windows can open or close. Buttons that
    // lead on are tried first. If none can be pressed he uses Escape, but Return on steps 4, 8, 12
    // and so on, for windows that must be agreed to.
    for (int step = 1; run(0.7f), !isHome(); ++step) {
      if (step > 60) throw CantDo("there is no way home");
      if (!tryPress("Tabs/Home") && !tryPress("UiChestOpen/Tap") && !tryPress("Ways/Continue"))
        pressKey(step % 4 == 0 ? "Return" : "Escape");
    }
  }

  // Hands the number back, so that callers can book claims under a name and sum them in one
  // expression.
  int note(const std::string& what, int claims) {
    taken[what] += claims;
    return claims;
  }

  bool showsOffer() const { return shows("PackPopups//Close"); }

  void visit(std::initializer_list<std::string_view> way) {
    go(way);
    goHome();
  }

  // Presses the dot itself, which fails for a control without one; so this both asks and acts.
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
    // He tries on two days although the totals for Mail and Code are 1: the second time neither
    // the letter nor the code may give anything.
    if (day <= 2) readMailAndRedeemItsCode();
    playADay();
    if (shows("UiMain/Halloween")) celebrateHalloween();
    if (day == 15) attackTheGuildsBosses();
    takeQuests();
    takeEvents();
    wakeUp(1, false);
  }
  // The daily chests are the strictest total. With five milestones, for example, it would be 200,
  // so one chest missed on one day fails the test.
  const std::map<std::string, int> exactly{{"Daily chest", 40 * engine::countOf(quests()._dbDailyQuest->milestones)},
                                           {"Seven days", 7},
                                           {"Month", 30},
                                           {"Treat", 7},
                                           {"Mail", 1},
                                           {"Code", 1},
                                           {"RollDice", 7 + 3},
                                           {"SlotMachine", 7},
                                           {"Halloween fight", 4}};
  for (const auto& [what, count] : exactly) EXPECT_EQ(taken[what], count) << what;
  for (const auto& [what, count] : taken) EXPECT_GT(count, 0) << what;
  for (const std::int16_t tank : {15, 25}) EXPECT_TRUE(hub().IsOwned({RES_type::Char_Player, tank})) << tank;
}

}
