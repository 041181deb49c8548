/*
 * Keeps a fixed table of errands and hands them out by number. Each entry lists the controls to
 * press in turn, and may set the level of the campaign, that of the tank, a date and a step of
 * preparation. The monkey reads both levels when it becomes rich, and draws by luck where they are
 * 0. The date becomes a moment in Unix milliseconds.
 */
#include "monkey/Errands.h"

#include "gacha/wheel/SpinManager.h"

using namespace std::chrono;

namespace {

// Far is a level of the campaign, the other two are levels of the tank: Far with Weak sends a
// feeble tank into a late battle.
constexpr int Far = 120, Strong = 100, Weak = 1;  // at level 120 everything is open

// Replaces the whole list of the day, whatever was in it. SpinManager and its dataSpin must exist
// by then.
void leaveOnlyTheGoldenPiece() {
  SpinManager::Instance()->dataSpin->listIndexSpinnedInDay = {1, 2, 3, 4, 5, 6, 7};
}

// Fields go by position: way, level, tank, looksOn, date, prepare. An entry that needs a date must
// therefore write out the 0 and false before it. What is left off keeps its default: 0, 21 means a
// tank of level 21 at any level of the campaign, on January 2.
const Errand errands[] = {
    {{"UiMain/Play", "UiSelectLevel/Newest", "Window/Fight"}, 10, Strong},  // a new rank and a new mode
    {{"UiMain/Play", "UiSelectLevel/Newest", "Window/Fight"}, 4, Strong},   // the offer to sign in
    {{"UiMain/Play", "UiSelectLevel/Newest", "Damage/More", "UiBuyBooster//Close", "Window/Fight"}, Far, Weak},
    {{"UiMain/Play", "DungeonTab", "Dungeon//More", "UiBuyTicket//Close", "Dungeon//Enter"}, Far, Strong},
    {{"UiMain/Play", "DungeonTab", "Dungeon//Enter"}, Far, Weak},
    {{"UiMain/Play", "TreasureTab", "Treasure//Enter"}, Far, Strong},
    {{"UiMain/Play", "TreasureTab", "Treasure//Enter"}, Far, Weak, true},
    {{"UiMain/Play", "TowersTab", "All//Choose", "UiSelectTank//Fight"}, Far, Strong},
    {{"UiMain/Play", "TowersTab", "All//Climb"}, Far, Weak, true},
    {{"UiMain/Play", "ShipTab", "Ship//Free", "UiEndBattleship//Continue", "Ship//Sweep"}, Far, Strong},
    {{"Tournament/Open", "Ways/Formation", "Editor//Close", "UiSelectLevelCommander/Fight"}, Far, Strong},
    {{"Tournament/Open", "Ways/Formation", "Editor//Close", "UiSelectLevelCommander/Fight"}, Far, Weak, true},
    {{"Tournament/Open", "Ways/Formation", "Editor//Close", "Ranking//Row", "UiUserInfo//Close", "Ways/Shop"}, Far},
    {{"Tabs/Guild", "Found", "Form/GuildName", "Window/Create", "Answers/Yes", "Actions/Requests",
      "UiGuildRecruitment//Close", "Actions/More", "GuildSettings", "ChangeEmblem"},
     Far},
    {{"Tabs/Guild", "Guild4", "UiGuildInfoView//Close", "QuickJoin", "Member-rival-26", "UiGuildUserInfo//Close",
      "Actions/More", "AllGuilds"},
     Far},
    {{"Tabs/Guild", "QuickJoin", "BossTab", "BossPage/Attack"}, Far, Strong, false, January / 16},
    {{"UiMain/Halloween", "Stage/Fight"}, Far, Strong, false, October / 25},
    {{"UiMain//BoardTicket", "Ring/Spin"}, Far, 0, false, October / 25},
    {{"UiMain/RollDice", "Play/Roll"}, Far, 0, false, January / 9},
    {{"UiMain/SlotMachine", "Play/Spin"}, Far, 0, false, January / 23},
    {{"UiMain/OpenChest", "Middle", "UiMinigameOpenChest/Take", "UiMain/DrawCard"}, Far},
    {{"UiMain/Upgrade", "Grow/Evolve", "Window/Evolve"}, 0, 21},
    {{"UiMain/Upgrade", "Grow/Merge"}, 0, 110},
    {{"UiMain/Upgrade", "Rooms/SkillTree", "UiSkillTree/Leave", "Rooms/Factions", "Cards/Tinkers"}, Far},
    {{"UiMain/Upgrade", "Tabs/Weapon", "Content/Item", "UiItemInforUpgrade//Close", "Ways/Craft"}},
    {{"UiMain/Upgrade", "Rooms/Collection"}},
    {{"UiMain/Drone", "Stage/Select", "Growing/Upgrade"}, Far},
    {{"Tabs/FreeReward", "ToWheel", "MoreTickets", "UiBuyNormalSpin//Close", "Ones/Free", "MoreGolden"},
     Far,
     0,
     false,
     January / 2,
     leaveOnlyTheGoldenPiece},
    {{"UiMain//SevenDayGift", "UiGift7Day//Close", "UiMain//MonthGift", "UiGiftMonth//Close", "Small/Chat"}},
    {{"Me/Rank", "UiMilitaryRank//Close", "Small/Settings", "UiSettingMain//Close", "Me/Profile", "Rename"}},
    {{"UiMain/Gacha", "TankTab//Odds", "UiRateGacha//Close", "TankTab//Free"}, Far},
};

}

const Errand& Errand::number(int any) {
  // With 31 entries, 31 gives the first again and 33 the third. A negative number turns into a
  // huge unsigned one and still lands inside the table. Adding or moving an entry changes which
  // errand a number gives.
  return errands[static_cast<std::size_t>(any) % std::size(errands)];
}

std::int64_t Errand::morning() const {
  // Nine o'clock is meant in UTC, and the year is the same for every errand: January 2 gives
  // 1'704'186'000'000.
  return milliseconds((sys_days(2024y / date) + 9h).time_since_epoch()).count();
}
