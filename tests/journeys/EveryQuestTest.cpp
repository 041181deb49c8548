/*
 * Plays the game through its screens and checks that the counters of the quests move. A table
 * pairs things a player does with the counters they must raise, and the parameterized test takes
 * one row at a time: it prepares a rich account, notes the counters, plays, and waits for each of
 * them to grow. A second test reads the same table from the other side and requires that the quest
 * lists ask for nothing that no row moves. A new kind of quest therefore needs a row here.
 */
#include <set>

#include "data/ConfigStats.h"
#include "progression/items/ItemManager.h"
#include "quests/RewardsTest.h"

namespace {

using enum ETaskName;

// Declared ahead because a way takes the fixture as its argument, while the fixture takes a way as
// its parameter.
class EveryQuestTest;

// What a player does, from home, and the counters of quests that it must move.
struct Way {
  std::string name;
  // All of these must grow, not just one of them.
  std::vector<ETaskName> counters;
  std::function<void(EveryQuestTest&)> play;
  int daysLater = 0;  // for what has its week
};

void PrintTo(const Way& way, std::ostream* out) {
  *out << way.name;
}

// A rich player, to whom everything is open. Nothing here tells a quest anything: he presses and fights.
class EveryQuestTest : public RewardsTest, public testing::WithParamInterface<Way> {
 public:
  using RewardsTest::go, RewardsTest::wakeUp, RewardsTest::winInTheTournament;

  void win(std::initializer_list<std::string_view> wayIn, std::string_view result) {
    go(wayIn);
    fightUntil(result);
    run(2);
  }

  // The last level, which is the only one to be won again while it is the newest.
  void winCampaign(int level, std::string_view difficulty) {
    // Makes the wanted level the last one, so that it remains the newest after it is won.
    ConfigStats::MaxLevelCampain = level;
    shortcuts::reachLevel(level);
    // Has to follow reachLevel, as it changes the entry of the level just reached. The value
    // decides which difficulty is due: 0 for Easy, 1 for Normal and 2 for Hard.
    hub().DbCampain->listProgressLevel.back() = difficulty == "Hard" ? 2 : difficulty == "Normal" ? 1 : 0;
    win({"UiMain/Play", "UiSelectLevel/Newest", difficulty, "Window/Fight"}, "UiWinCampain");
  }

  void attackTheGuildsBoss() {
    go({"Tabs/Guild", "QuickJoin", "UiGuild//BossTab", "BossPage/Attack"});
    // The boss has to be there before the player lets himself be beaten, for this fight ends with
    // his death. A failed ASSERT leaves just this helper, and the test still goes on to check the
    // counters.
    ASSERT_TRUE(runUntil([] { return !enemies().empty(); }, 30));
    ASSERT_TRUE(dieUntil("UiWinGuildBoss"));
  }

  // Another tank than his own, which has passed the first stars already.
  void evolveTo(int stars) {
    shortcuts::chooseTank(1);
    // Stops one step before the evolution, so that the button makes the last one: 10 for two
    // stars, 21 for three, 32 for four and 65 for seven.
    shortcuts::growTank(11 * (stars - 1) - 1);
    UIManager::Instance()->RefreshUI();  // home turns to it
    // Growing the tank may already have moved a counter. Noting them again here leaves the press
    // on Evolve to account for the rise.
    countAnew();
    go({"UiMain/Upgrade", "Grow/Evolve", "Window/Evolve"});
  }

  void merge() {
    // The comma keeps both calls in the loop. Both tanks are grown, and tank 0 comes last so that
    // it is the chosen one when the merge begins.
    for (const int tank : {1, 0}) shortcuts::chooseTank(tank), shortcuts::growTank(110);
    go({"UiMain/Upgrade", "Grow/Merge", "Window/Merge", "Panel/Yes"});
  }

  // The game's pack opens by itself at the day's first visit; later the button beside the quests leads to it.
  void buyThePackOf(std::string_view game) {
    go({game});
    closeOffers();
    go({"Ways/Pack", "PackPopups//Price", "Store/Window/Yes"});
  }

  void craftAPurpleItem() {
    ItemManager& items = *ItemManager::Instance();
    const auto bestBlue = items.GetTypeItem(RES_type::Item_Dame, ERarity::Blue, EItemPosition::Motor, 1);
    // Two items alike in type and star are what CraftAll has to work with here.
    items.AddItem({{.type = bestBlue, .star = 1}, {.type = bestBlue, .star = 1}});
    go({"UiMain/Upgrade", "Tabs/Weapon", "Ways/Craft", "Page/CraftAll"});
  }

  // Overwrites the earlier notes, so a way may call it again once its own preparation is done.
  void countAnew() {
    for (const ETaskName counter : GetParam().counters) before[counter] = count(counter);
  }

 protected:
  static int count(ETaskName counter) {
    int sum = 0;
    // Adds up the progress in all the lists, because the same counter may be asked for by several
    // of them and a way need not know which.
    for (const EQuestType list : engine::allOf<EQuestType>()) sum += quests().GetProgressTask(list, counter);
    return sum;
  }

  std::map<ETaskName, int> before;
};

using Player = EveryQuestTest;

// Both tests read this table. The number at the end of a row is the days to let pass first, for
// what is not open on the first day: 14 for the guild's boss, 6 for the dice and 20 for the slots.
// A name becomes part of a test's name, so it has to be unique and free of spaces.
const Way Ways[] = {
    {"ComingBack", {Login}, [](Player& p) { p.wakeUp(); }},
    {"AChaptersLastLevel",
     {PlayCampainEasy, KillEnemies, KillBoss, ClearChapterCampainEasy, ReachMilitaryRank},
     [](Player& p) { p.winCampaign(80, "Easy"); }},
    {"NormalWithAMiniboss", {PlayCampainNormal, KillMiniboss}, [](Player& p) { p.winCampaign(52, "Normal"); }},
    {"Hard", {PlayCampainHard}, [](Player& p) { p.winCampaign(45, "Hard"); }},
    {"Dungeon",
     {PlayDungeon},
     [](Player& p) { p.win({"UiMain/Play", "DungeonTab", "Dungeon//Enter"}, "UiWinDungeon"); }},
    {"Treasure",
     {PlaySecretTreasureMode},
     [](Player& p) { p.win({"UiMain/Play", "TreasureTab", "Treasure//Enter"}, "UiWinSecretTreasure"); }},
    {"Tower",
     {PlayTowerOfTrials, ClearFloorOfTowerOfTrials},
     [](Player& p) { p.win({"UiMain/Play", "TowersTab", "All//Climb"}, "UiWinTowerOfTrials"); }},
    {"Tournament", {PlayPVP, WinPVP}, [](Player& p) { p.winInTheTournament(); }},
    {"GuildBoss", {JoinGuild, PlayGuildBoss}, &Player::attackTheGuildsBoss, 14},
    {"Founding",
     {JoinGuild, SpendGem},
     [](Player& p) { p.go({"Tabs/Guild", "Found", "Form/GuildName"}), p.type("Cosy"), p.go({"Create", "Yes"}); }},
    {"Upgrading", {UpgradeUnit}, [](Player& p) { p.go({"UiMain/Upgrade", "Grow/Upgrade"}); }},
    {"TwoStars", {OwnUnit2Star}, [](Player& p) { p.evolveTo(2); }},
    {"ThreeStars", {OwnUnit3Star}, [](Player& p) { p.evolveTo(3); }},
    {"FourStars", {OwnUnit4Star}, [](Player& p) { p.evolveTo(4); }},
    {"SevenStars", {OwnUnit7Star}, [](Player& p) { p.evolveTo(7); }},
    {"Merging", {OwnUnitGen1}, &Player::merge},
    {"SkillTree", {UpgradeSkillTree}, [](Player& p) { p.go({"UiMain/Upgrade", "Rooms/SkillTree", "Page/Unlock"}); }},
    {"Wearing",
     {OwnItemLevelX, EquipXItem},
     [](Player& p) {
       shortcuts::collectItems(1);
       p.go({"UiMain/Upgrade", "Tabs/Weapon", "Content/Item", "Actions/Upgrade", "Actions/Equip"});
     }},
    {"Crafting", {CraftItemXTimes, OwnEpicItem}, &Player::craftAPurpleItem},
    {"Chest", {OpenCommonChest, OwnItem}, [](Player& p) { p.go({"Tabs/Shop", "ToChests", "Common//Open"}); }},
    {"TankPull", {GachaCharacterXTimes}, [](Player& p) { p.go({"UiMain/Gacha", "TankTab/Terms/Buttons/Free"}); }},
    {"ItemPull",
     {GachaItemXTimes},
     [](Player& p) { p.go({"UiMain/Gacha", "Tabs/Items", "ItemTab/Terms/Buttons/Free"}); }},
    {"ItemPullInTheShop", {GachaItemXTimes}, [](Player& p) { p.go({"Tabs/Shop", "Blue/Buttons/Free"}); }},
    {"Wheel", {Spin}, [](Player& p) { p.go({"Tabs/FreeReward", "ToWheel", "Ones/Free"}); }},
    {"FreeReward", {WatchAdsFreeReward}, [](Player& p) { p.go({"Tabs/FreeReward", "3/3"}); }},
    {"Community", {LikeFanpage}, [](Player& p) { p.go({"Small/Community"}); }},
    {"ANewTank", {OwnUnitGen0}, [](Player& p) { p.go({"Offers//Starter", "TankPack//Price", "Store/Window/Yes"}); }},
    {"DicePack", {BuyDailyEventRollDice}, [](Player& p) { p.buyThePackOf("UiMain/RollDice"); }, 6},
    {"SlotsPack", {BuyDailyEventSlotMachine}, [](Player& p) { p.buyThePackOf("UiMain/SlotMachine"); }, 20}};

INSTANTIATE_TEST_SUITE_P(, EveryQuestTest, testing::ValuesIn(Ways), testing::PrintToStringParamName());

TEST_P(EveryQuestTest, PlayingMovesItsCounter) {
  shortcuts::makeRich();
  // Opens the guild from the lowest rank, which the rows that join or found one depend on.
  ConfigStats::cfRpMilitaryRankUnlockGuild = EMilitaryRank::NEWBIE;
  wakeUp(GetParam().daysLater);
  // Comes after waking up, so that this first visit is not credited to the way. ComingBack wakes
  // up once more by itself to move Login.
  countAnew();
  GetParam().play(*this);
  for (const ETaskName counter : GetParam().counters)
    EXPECT_TRUE(runUntil([&] { return count(counter) > before[counter]; }, 15)) << engine::nameOf(counter);
}

using EveryQuestListTest = RewardsTest;

TEST_F(EveryQuestListTest, AsksOnlyForWhatOneOfThoseWaysMoves) {
  std::set<ETaskName> moved{FinishAllDailyQuest};  // by claiming the others, as QuestsTest does
  // Gathers what all the ways claim to move; the test above is what proves those claims.
  for (const Way& way : Ways) moved.insert(way.counters.begin(), way.counters.end());
  const QuestManager& all = quests();
  for (const auto& asked : {all._dbDailyQuest->data.listTask, all._dbWeeklyQuest->data.listTask,
                            all._dbAchievementQuest->listTask, all._dbBeginnerQuest->listTask,
                            all._minigameRollDiceQuest->listTask, all._minigameSlotMachineQuest->listTask}) {
    // Works in one direction: a counter that is asked for and not moved fails, while a way may
    // move counters that no list asks for.
    for (const ETaskName counter : asked) EXPECT_TRUE(moved.contains(counter)) << engine::nameOf(counter);
  }
}

}
