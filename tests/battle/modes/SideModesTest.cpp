/*
 * Plays the dungeon, the treasure run and the tower from the menu to their result screens and
 * checks what a battle pays, counts and keeps. A Mode row holds the buttons that lead in, a
 * function that reads the stage and the kind of prize, so the parameterized tests tell one story
 * for all three modes, while the others look at a single one. Tests mostly go in through enter,
 * play on with winUntil or dieUntil, and then compare the hub's amounts, the screens that are up
 * and ends, the list of battle results in their order.
 */
#include "battle/attacks/Battlefield.h"
#include "battle/drops/DropResManager.h"
#include "battle/levels/LevelWithTank.h"
#include "battle/levels/modes/LevelDungeon.h"
#include "data/ConfigStats.h"
#include "data/modes/DungeonDataManager.h"
#include "data/modes/ModeConfigs.h"
#include "data/modes/ModeEntry.h"
#include "data/modes/SecretTreasureDataManager.h"
#include "data/modes/TowerOfTrialsDataManager.h"
#include "data/ranks/VipManager.h"
#include "data/tanks/CharacterManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/drawing/Graphic.h"
#include "engine/interface/Frame.h"
#include "framework/ui/UIBase.h"
#include "framework/ui/UIManager.h"
#include "ModeTest.h"
#include "screens/garage/UiUpgrade.h"
#include "screens/modes/UiBuyTicket.h"
#include "screens/modes/UiSelectMode.h"
#include "screens/results/OpenChest.h"

namespace {

using enum LevelPassStatus;
using testing::ElementsAre;
using testing::IsEmpty;

// The name is joined to UiWin and UiLose to find the result screens, so SecretTreasure gives
// UiWinSecretTreasure, and it has to match them letter for letter. The stage is a function rather
// than a number, so that each call reads the value of that moment.
struct Mode {
  std::string name, tab, enter;
  int (*stage)();
  DataTypeResource prize;
};
// GoogleTest finds this by argument-dependent lookup, and PrintToStringParamName makes the last
// part of the test's name from it. Names therefore have to differ and may hold only letters,
// digits and underscores.
void PrintTo(const Mode& mode, std::ostream* out) {
  *out << mode.name;
}

const DataTypeResource Gold{RES_type::Gold, 0}, Gems{RES_type::Gem, 0};

// The tower's level is asked from its own manager by the type of tower. TowerAll is the one that
// the All//Climb button below leads into.
int towerStage() {
  return DataManager::Instance()->towerOfTrialsDataManager->CurrentTowerOfTrialsLevel(ETowerType::TowerAll);
}

const Mode Dungeon{"Dungeon", "DungeonTab", "Dungeon//Enter", [] { return ModeEntry(GameMode::Dungeon).Level(); },
                   Gems};
const Mode Treasure{"SecretTreasure", "TreasureTab", "Treasure//Enter",
                    [] { return ModeEntry(GameMode::SecretTreasure).Level(); }, Gold};
const Mode Tower{"TowerOfTrials", "TowersTab", "All//Climb", towerStage, Gold};

class SideModeTest : public ModeTest {
 protected:
  // Works from home as well as from the page of modes, because Play is pressed only if that page
  // isn't up yet. Tests can thus enter a second time after a result has led them back. The tank
  // may be used once this returns.
  void enter(const Mode& mode) {
    if (!shows("UiSelectMode")) go({"UiMain/Play"});
    go({mode.tab});
    go({mode.enter});
    waitForTank();
  }
  // Stops as soon as the game is no longer in PLAYING, which is before the result screen appears.
  // The tests need that gap to kill the game in it or to look at the tank.
  bool winToTheLastHit() {
    return winUntil([] { return GameManager::Instance()->gameState != GameState::PLAYING; });
  }
  // A failed ASSERT leaves only this helper, not the test that called it, so after a failure here
  // the test runs on and its later checks may fail too.
  void win(const Mode& mode) {
    enter(mode);
    ASSERT_TRUE(winUntil("UiWin" + mode.name));
  }
};

class EverySideModeTest : public SideModeTest, public testing::WithParamInterface<Mode> {};
// With an empty prefix the names begin with the suite, as in
// EverySideModeTest.GivingUpAtAnyMomentEndsItOnce/Dungeon.
INSTANTIATE_TEST_SUITE_P(, EverySideModeTest, testing::Values(Dungeon, Treasure, Tower),
                         testing::PrintToStringParamName());

TEST_P(EverySideModeTest, AWinIsKeptEvenWhenTheGameIsKilledBeforeOrOnItsScreen) {
  const Mode& mode = GetParam();
  for (const bool isOnScreen : {false, true}) {
    // Both are read anew in each round and before the battle: the first win has raised the stage
    // from 1 to 2, so the second round has to arrive at 3.
    const int stage = mode.stage(), before = hub().GetRes(mode.prize);
    enter(mode);
    ASSERT_TRUE(winToTheLastHit());
    if (isOnScreen) {
      ASSERT_TRUE(runUntil([&] { return shows("UiWin" + mode.name); }, 10));
    }
    // In the first round the kill falls between the last hit and the result screen, in the second
    // while the screen is up. Stage and prize must be stored by then in both cases, since nobody
    // presses Continue.
    killAndRestart();
    EXPECT_EQ(mode.stage(), stage + 1);
    const int won = hub().GetRes(mode.prize);
    EXPECT_GT(won, before);
    restartNextDay();  // with another free entrance
    // The prize is paid once: a start on the next day must not hand it out again.
    EXPECT_EQ(hub().GetRes(mode.prize), won);
  }
}

TEST_P(EverySideModeTest, TheTankLeavesTheBattlefieldWhenItsPictureHopsOnTheWindow) {
  enter(GetParam());
  ASSERT_TRUE(winToTheLastHit());
  // The tank has to stay for a while after the last hit, and to be gone soon after the window is
  // up. Otherwise it would be missing too early or be seen twice.
  run(1);
  EXPECT_TRUE(tank()->object().activeInTree());
  ASSERT_TRUE(runUntil([&] { return shows("UiWin" + GetParam().name); }, 10));
  EXPECT_THAT(ends, ElementsAre(Win));
  run(0.5f);
  EXPECT_FALSE(tank()->object().activeInTree());
}

TEST_P(EverySideModeTest, ALossAfterOneReviveCostsNothingAndTheNextBattleStartsClean) {
  const Mode& mode = GetParam();
  give(Gems, 1000);
  enter(mode);
  // A lost battle leaves the stage at 1, so the second battle must have the same number of enemies
  // as this one. A total or a kill count carried over from the lost battle would show in the
  // comparison.
  const int enemiesInAll = levels().TotalEnemy;
  ASSERT_TRUE(dieUntil("UiSeconChange"));
  // Enemies on the field may become fewer during the offer but not more, hence the comparison with
  // less or equal.
  const std::size_t waiting = enemies().size();
  run(5);
  EXPECT_LE(enemies().size(), waiting);  // nobody enters meanwhile
  go({"UiSeconChange//Gems"});
  waitForTank();
  ASSERT_TRUE(dieUntil("UiLose" + mode.name));
  go({"UiLose" + mode.name + "//Home"});
  EXPECT_EQ(mode.stage(), 1);

  enter(mode);
  EXPECT_EQ(levels().TotalEnemy, enemiesInAll);
  EXPECT_EQ(levels().TotalEnemyKill, 0);
  EXPECT_TRUE(winUntil("UiWin" + mode.name));
  // The revive adds no entry of its own: two battles give two results.
  EXPECT_THAT(ends, ElementsAre(Lose, Win));
}

TEST_P(EverySideModeTest, APauseOverTheWreckDoesntBringTheBattleBack) {
  const Mode& mode = GetParam();
  enter(mode);
  ASSERT_TRUE(winUntil([] { return levels().currentLevel.as<LevelWithTank>()->isBossWave; }));
  // The comma expression hits the tank at each check and then asks whether it is dead, so this
  // ends with the first deadly hit and leaves the wreck lying there.
  ASSERT_TRUE(runUntil([] { return hit(*tank()), tank()->IsDeath; }, 20));
  // Pause and Escape open and close the menu over the wreck. Closing it must not set the battle
  // going as if the tank lived, so the offer still has to come and a loss has to follow.
  go({"Pause"});
  pressKey("Escape");
  ASSERT_TRUE(runUntil([&] { return shows("UiSeconChange"); }, 3));
  ASSERT_TRUE(winUntil("UiLose" + mode.name));  // no hit counts, and the offer runs out
  EXPECT_THAT(ends, ElementsAre(Lose));
  EXPECT_EQ(mode.stage(), 1);

  go({"UiLose" + mode.name + "//Home"});
  enter(mode);
  EXPECT_TRUE(runUntil([&] { return shows("MoveRight"); }, 3));  // the offer had hidden the controls
}

TEST_P(EverySideModeTest, ABossThatFallsWhileTheReviveIsOfferedWithdrawsIt) {
  const Mode& mode = GetParam();
  enter(mode);
  // One kill short of the total, with somebody still living: of 12 enemies, 11 are beaten and the
  // last is on the field. Without the second half this would also hold before the last one has
  // entered.
  const auto isBossAlone = [] { return levels().TotalEnemyKill == levels().TotalEnemy - 1 && !enemies().empty(); };
  ASSERT_TRUE(winUntil([&] { return levels().currentLevel.as<LevelWithTank>()->isBossWave && isBossAlone(); }));
  ASSERT_TRUE(dieUntil("UiSeconChange"));
  for (const auto& enemy : enemies()) enemy->Death(true, 0);  // as by a poison that still works
  ASSERT_TRUE(runUntil([&] { return shows("UiWin" + mode.name); }, 15));
  // Gives an offer that had survived the win time to show itself or to run out. Its loss would be
  // a second entry in ends.
  run(12);
  EXPECT_FALSE(shows("UiSeconChange"));
  EXPECT_THAT(ends, ElementsAre(Win));
  EXPECT_EQ(mode.stage(), 2);
}

TEST_P(EverySideModeTest, EnemiesEnterOnTheGroundAndTheTankStaysOnIt) {
  const Mode& mode = GetParam();
  enter(mode);
  // On the ground means strictly between its two ends and less than 30 below the lower one: with
  // ends at heights 0 and -5 the limit is -35. Flyers pass, since there is no upper limit, and a
  // unit that falls through is found once it is deep enough.
  const auto isOnGround = [](const engine::Ref<BaseCharacter>& unit) {
    const auto [left, right] = levels().GroundEnds();
    const engine::Vec2 place = unit->object().position();
    return place.x > left.x && place.x < right.x && place.y > std::min(left.y, right.y) - 30;
  };
  const auto hasStrayed = [&] { return !isOnGround(tank()) || !std::ranges::all_of(enemies(), isOnGround); };
  tank()->IsUndying = true;
  // The order to drive left is given again at each check, so the tank pushes against the left end
  // all the time. Being undying, it can't be stopped by a loss.
  EXPECT_FALSE(runUntil([&] { return tank()->MoveLeft(), hasStrayed(); }, 8));
  const auto straysAhead = [&] { return tank()->MoveRight(), hasStrayed(); };
  // The result isn't checked, because a stray ends this loop as well as the boss wave does. The
  // next line then reports a unit that is still out of place, and otherwise pushes on to the
  // right.
  winUntil([&] { return straysAhead() || levels().currentLevel.as<LevelWithTank>()->isBossWave; });
  EXPECT_FALSE(runUntil(straysAhead, 15));
}

TEST_P(EverySideModeTest, TheBossComesInAsSoonAsTheCameraIsBackFromHim) {
  const auto isShown = [] { return GameManager::Instance()->subState == SubState::INTROBOSS; };
  enter(GetParam());
  ASSERT_TRUE(winUntil(isShown));
  ASSERT_TRUE(runUntil([&] { return !isShown(); }, 10));
  // The first enemy is taken for the boss, and he counts as seen when his position is left of the
  // view's right edge. He must still be outside when the camera is back, and inside very soon
  // after.
  const auto isSeen = [] { return enemies().at(0)->object().position().x < battlefield::view().max.x; };
  EXPECT_FALSE(isSeen());
  EXPECT_TRUE(runUntil(isSeen, 1));
}

TEST_P(EverySideModeTest, GivingUpAtAnyMomentEndsItOnce) {
  const Mode& mode = GetParam();
  // Each moment gets a battle of its own at stage 1, from just after the start to far into the
  // fight.
  for (const float seconds : {0.5f, 3.f, 7.f, 12.f, 19.f, 26.f, 33.f}) {
    SCOPED_TRACE(seconds);
    ends.clear();
    enter(mode);
    // The clock counts in milliseconds, so 0.5 adds 500.
    const std::int64_t then = now() + static_cast<int>(seconds * 1000);
    winUntil([&] { return now() >= then || !ends.empty(); });
    // The battle was over before the chosen moment, so there is nothing to give up, and the later
    // moments would come too late as well.
    if (!ends.empty()) break;
    go({"Pause", "Home"});
    // Leaves time for a second result to arrive, which ElementsAre would not accept.
    run(8);
    EXPECT_THAT(ends, ElementsAre(EndOther));
    EXPECT_FALSE(levels().currentLevel);
    EXPECT_TRUE(shows("UiMain"));
    EXPECT_EQ(mode.stage(), 1);
  }
}

TEST_F(SideModeTest, TheCellarHasFlyersInTheAirAndPursesThatPay) {
  constexpr std::int16_t Buzzard = 8, FlameLantern = 20;
  const int gold = hub().GetRes(Gold);
  enter(Dungeon);
  run(2);
  engine::Object& level = levels().currentLevel->object();
  for (const std::int16_t id : {Buzzard, FlameLantern}) {
    const auto data = std::make_shared<DataUnit>(DataUnit{.type = {RES_type::Char_Enemy, id}});
    // The ground is taken without asking whether there is any, so the level needs some at x 40.
    // The flyer is put right on it and has to be more than 5 higher once it is initialized, before
    // any more time has passed.
    const engine::Vec2 road = *battlefield::groundAt({40, 0});
    const auto flyer = hub().SpawnCharacter(*data, &level, road)->get<BaseCharacter>();
    flyer->Initialized(std::make_shared<Stats>(), data, ETeam::Enemy, 0, nullptr);
    EXPECT_GT(flyer->object().position().y, road.y + 5) << id;
  }
  // Laid where the tank stands, so that it doesn't have to be looked for. The final check asks for
  // at least 60, since the battle may bring in other gold.
  engine::instantiate(engine::Template::load("Drops/Purse"), &level, {.position = tank()->object().position()});
  ASSERT_TRUE(winUntil("UiWinDungeon"));
  go({"UiWinDungeon//Continue"});
  EXPECT_GE(hub().GetRes(Gold), gold + 60);
}

TEST_F(SideModeTest, AWinTakesTheFreeEntranceFirstAndThenOneTicket) {
  // Asked again after wins and a restart, so it has to look its numbers up at each call.
  const ModeEntry entry(GameMode::Dungeon);
  give(Gems, 5000);
  win(Dungeon);
  go({"UiWinDungeon//Continue"});
  EXPECT_EQ(entry.FreeEntrance(), 0);
  EXPECT_EQ(entry.Tickets(), 0);
  EXPECT_FALSE(usable(Dungeon.enter));

  const int gems = hub().GetRes(Gems);
  go({"Dungeon//More"});
  go({"UiBuyTicket//Buy", "UiReceiveGift//Continue"});
  EXPECT_LT(hub().GetRes(Gems), gems);
  // The size of the bought pack isn't fixed here, so the count is read after the purchase. The
  // second win takes one ticket, the next day brings back one free entrance, and two wins have
  // raised the stage from 1 to 3.
  const int tickets = entry.Tickets();
  win(Dungeon);
  restartNextDay();
  EXPECT_EQ(entry.Tickets(), tickets - 1);
  EXPECT_EQ(entry.FreeEntrance(), 1);
  EXPECT_EQ(entry.Level(), 3);
}

TEST_F(SideModeTest, TheCellarsChestOpensAgainWithWhatAnAdHasDoubled) {
  const int gems = hub().GetRes(Gems);
  win(Dungeon);
  go({"UiWinDungeon//WatchAd", "UiReceiveGift//Continue"});
  // The difference is the whole gain, prize and doubling together: if 40 gems became 80, the chest
  // has to show x80.
  const std::string doubled = engine::format("x{0}", hub().GetRes(Gems) - gems);
  EXPECT_TRUE(runUntil([&] { return shows(doubled); }, 10));
}

TEST_F(SideModeTest, HomeDoesNotShineThroughBetweenAResultAndThePageOfItsMode) {
  win(Dungeon);
  press("UiWinDungeon//Continue");
  // The page must be opaque as soon as the button is pressed. If it were faded in, home would be
  // seen through it.
  EXPECT_EQ(find("UiSelectMode")->get<engine::Graphic>()->color().a, 1);
}

TEST_F(SideModeTest, AVipHasMoreFreeEntrancesFromTheNextDayAndThePageCountsThem) {
  const ModeEntry entry(GameMode::Dungeon);
  hub().ReceiveRes(ETypeReceiveGiftt::none, "test", {{{RES_type::VipPoint, 0}, VipManager::GetPointVip(10'000)}});
  // The points count for the entrances only from the next day, so this day still has its one.
  EXPECT_EQ(entry.FreeEntrance(), 1);
  restartNextDay();
  const int free = entry.FreeEntrance();
  EXPECT_GT(free, 1);
  UIManager::Instance()->ShowUI<UiSelectMode>(UIName::SelectMode)->SelectMode(GameMode::Dungeon);
  // The same number is written twice: 3 free entrances read as 3/3.
  EXPECT_THAT(text(Dungeon.enter), testing::HasSubstr(engine::format("{0}/{0}", free)));
}

TEST_F(SideModeTest, WhoLeavesAResultThroughTheTopBarLeavesItsBattleAndKeepsThePrize) {
  const int before = hub().GetRes(Gold);
  win(Tower);
  UIManager::Instance()->ShowTop(DataUIBase::MainPages);  // as a popup over the result leaves it
  go({"Top/Gems/Plus"});
  EXPECT_TRUE(shows("UiShop"));
  EXPECT_THAT(engine::World::findAll<LevelBase>(), IsEmpty());
  EXPECT_GT(hub().GetRes(Gold), before);
}

TEST_F(SideModeTest, TicketsForAdsRunOutForTheDay) {
  const auto popup = UIManager::Instance()->GetUI<UiBuyTicket>(UIName::BuyTicket);
  // Leaves a single pack that is paid with one ad, so one ticket uses up all that the day offers.
  popup->dungeonTicketPack.resize(1);
  popup->dungeonTicketPack.front().isAdsWatched = true;
  popup->dungeonTicketPack.front().adsLimit = 1;
  go({"UiMain/Play", "DungeonTab", "Dungeon//More", "UiBuyTicket//Watch", "UiReceiveGift//Continue", "Dungeon//More"});
  EXPECT_FALSE(usable("UiBuyTicket//Watch"));
  killAndRestart();
  EXPECT_EQ(ModeEntry(GameMode::Dungeon).Tickets(), 1);
}

TEST_F(SideModeTest, TheTankWaitsAtEachPortalUntilTheNextFloorIsThere) {
  enter(Dungeon);
  for (const char* const floor : {"Floor 2", "Floor 3", "Floor 4"}) {
    // Each round plays on from where the last one stopped, up to the next portal. There the
    // controls are hidden, and they return with the name of the new floor.
    ASSERT_TRUE(winUntil([] { return levels().currentLevel.as<LevelDungeon>()->isChangeingStep; }));
    run(1);
    EXPECT_FALSE(shows("Shoot"));
    EXPECT_TRUE(runUntil([&] { return shows(floor) && shows("Shoot"); }, 8));
    EXPECT_TRUE(tryPress("MoveRight")) << "while the doors open";
  }
}

TEST_F(SideModeTest, AWonDungeonCantBeLeftBeforeItsChest) {
  // The first win uses up the free entrance, so the second visit needs this ticket.
  give(ModeEntry(GameMode::Dungeon).Ticket(), 1);
  enter(Dungeon);
  // The stage rises before the result screen comes up. Escape is pressed in that gap and must not
  // keep the screen away.
  ASSERT_TRUE(winUntil([] { return Dungeon.stage() == 2; }));
  pressKey("Escape");
  ASSERT_TRUE(runUntil([&] { return shows("UiWinDungeon"); }, 10));
  go({"UiWinDungeon//Continue", Dungeon.enter});
  waitForTank();
  EXPECT_TRUE(shows("Pause"));
}

TEST_F(SideModeTest, WhoLeavesAWonDungeonAllTheSameHasItsPrizeAtOnce) {
  const int before = hub().GetRes(Gems);
  enter(Dungeon);
  ASSERT_TRUE(winUntil([] { return Dungeon.stage() == 2; }));
  // Opens the settings and pauses by code, so that Home can be pressed before the result screen is
  // there. The prize must be paid on leaving, and a restart must not add to it.
  UIManager::Instance()->ShowUI(UIName::SettingInGame);
  levels().PauseGame();
  go({"Home"});
  const int won = hub().GetRes(Gems);
  EXPECT_GT(won, before);
  restart();
  EXPECT_EQ(hub().GetRes(Gems), won);
}

TEST_F(SideModeTest, CoinsThatAreStillFallingAtTheWinAreKeptThroughAKill) {
  const int before = hub().GetRes(Gold);
  enter(Treasure);
  ASSERT_TRUE(winUntil([&] { return !ends.empty(); }));
  // The coins in the air have to be counted already at the moment of the win, so this number may
  // not grow while they land. Treasure also pays gold as its prize, so the final amount may be
  // higher.
  const int collected = DropResManager::Instance()->GetDropGold();
  run(1);
  EXPECT_EQ(DropResManager::Instance()->GetDropGold(), collected);
  killAndRestart();
  EXPECT_GE(hub().GetRes(Gold), before + collected);
}

TEST_F(SideModeTest, TheTreasureRunIsLostWhenTheClockRunsOutAndCanBeTriedOnAnEasierStage) {
  hub().secretTreasureDataManager->DbSecretTreasure->level = 5;
  enter(Treasure);
  // Leaves the clock as the only way to lose.
  tank()->IsUndying = true;
  EXPECT_TRUE(runUntil([&] { return shows("TIME UP!"); }, 60));
  EXPECT_TRUE(runUntil([&] { return shows("UiLoseSecretTreasure"); }, 5));
  EXPECT_THAT(ends, ElementsAre(Lose));
  EXPECT_TRUE(shows("This run isn't used up"));
  EXPECT_EQ(ModeEntry(GameMode::SecretTreasure).FreeEntrance(), 1);
}

TEST_F(SideModeTest, AnAdDoublesOneWinAndNotTheNext) {
  const int before = hub().GetRes(Gold);
  win(Tower);
  go({"UiWinTowerOfTrials//WatchAd", "UiReceiveGift//Continue"});
  const int doubled = hub().GetRes(Gold) - before;
  EXPECT_FALSE(usable("UiWinTowerOfTrials//WatchAd"));
  // Previous goes back to the floor that was just won, so the next win pays the same prize.
  // Turning pages must pay nothing.
  go({"UiWinTowerOfTrials//Continue", "All//Previous"});
  EXPECT_EQ(hub().GetRes(Gold), before + doubled);

  hub().SetIntValue(EKeyInt::count_ads_x2_toweroftrials, 3);
  go({Tower.enter});
  ASSERT_TRUE(winUntil("UiWinTowerOfTrials"));
  EXPECT_TRUE(shows("UiWinTowerOfTrials//WatchAd"));
  EXPECT_FALSE(usable("UiWinTowerOfTrials//WatchAd"));  // nothing is left to offer
  go({"UiWinTowerOfTrials//Continue"});
  // With a prize of 100, the first win and its ad bring 200, and the second win adds half of that,
  // 300 in all.
  EXPECT_EQ(hub().GetRes(Gold), before + doubled + doubled / 2);
  EXPECT_EQ(towerStage(), 2);  // an old floor leads no higher
}

TEST_F(SideModeTest, AnEnemyWhoseTemplateIsMissingCountsAsBeaten) {
  for (DB_Enemy& enemy : CharacterManager::Instance()->dbCharacter->dataEnemy) enemy.loadPath = "Nowhere";
  win(Tower);
  EXPECT_THAT(writtenLines(), testing::Contains(testing::HasSubstr("Tanks/Nowhere")));
}

TEST_F(SideModeTest, AChestOfManyThingsShrinksThemOnlySoFar) {
  OpenChest& chest = *UIManager::Instance()->GetUI(UIName::WinDungeon)->object().get<OpenChest>();
  // Twenty gifts would need a smaller scale than 0.4, where the shrinking has to stop.
  chest.ShowGift(std::vector(20, DataResource{Gold, 1}));
  EXPECT_FLOAT_EQ(chest.container->object().localScale().x, 0.4f);
}

TEST_F(SideModeTest, EachTowerShowsWhoWaitsAtItsEndAlsoWhenItIsACapturedTank) {
  constexpr int Cinderstove = 2;
  shortcuts::chooseTank(Cinderstove);
  go({"UiMain/Play", "TowersTab"});
  for (const std::string tower : {"All", "Neutral", "Dark", "Light"})
    EXPECT_TRUE(shows(tower + "/View/Opponent/Bones"));
  go({"Dark//Climb"});
  waitForTank();
  EXPECT_TRUE(winUntil([this] { return bool(find("Warning/Word")); }));
  EXPECT_TRUE(winUntil("Tumblecart"));
}

TEST_F(SideModeTest, ATowerClosesAtMidnightAlsoWhileATankIsChosenForItAndAnotherOpens) {
  constexpr int OfTheLarks = 1, OfTheOwls = 2;
  for (const int tank : {OfTheLarks, OfTheOwls}) shortcuts::chooseTank(tank);
  go({"UiMain/Play", "TowersTab", "Dark//Choose"});  // it is Tuesday
  EXPECT_TRUE(shows("Dark//Climb"));
  // Moves the clock on by 24 hours, from Tuesday to Wednesday, while the choice of a tank is still
  // open. Fight must then not lead into the closed tower.
  sleep(24 * 3'600'000);
  run(0.1f);
  go({"UiSelectTank//Fight"});
  run(1);
  EXPECT_TRUE(shows("TowersTab"));
  EXPECT_FALSE(shows("Dark//Climb"));
  go({"UiSelectTank//Close", "Light/Shut"});
  EXPECT_TRUE(shows("Light//Climb"));
}

TEST_F(SideModeTest, ATowerWhoseTankIsGoneTakesAnother) {
  hub().towerOfTrialsDataManager->SelectTowerTank({RES_type::Char_Player, 17}, ETowerType::TowerAll, true);
  enter(Tower);
  EXPECT_TRUE(hub().IsOwned(tank()->Data->type));
}

TEST_F(SideModeTest, WhoIsBeatenInATowerIsLedToTheTankThatClimbedItAndToItemsForIt) {
  const DataTypeResource current = hub().GetCurrentDataUnit()->type, other{RES_type::Char_Player, 1};
  shortcuts::chooseTank(other.id);
  shortcuts::chooseTank(current.id);
  shortcuts::armTank();
  shortcuts::collectItems(1);
  // The tower is given to the other tank while the current one stays current. The upgrade page has
  // to follow the tower's choice, which a page that simply showed the current tank would fail.
  hub().towerOfTrialsDataManager->SelectTowerTank(other, ETowerType::TowerAll, true);
  enter(Tower);
  ASSERT_TRUE(dieUntil("UiLoseTowerOfTrials"));
  go({"UiLoseTowerOfTrials//Upgrade"});
  EXPECT_EQ(UIManager::Instance()->GetUiActive<UiUpgrade>(UIName::Upgrade)->Shown().unit->type, other);
  go({"UiUpgrade//Best"});
  EXPECT_EQ(hub().GetOwned(other)->ListItem.size(), 1u);
}

TEST_F(SideModeTest, TheTankThatIsChosenForATowerClimbsItOnceOrUntilAnotherIsChosen) {
  const DataTypeResource current = hub().GetCurrentDataUnit()->type;
  shortcuts::chooseTank(1);
  const DataTypeResource other = hub().GetCurrentDataUnit()->type;
  shortcuts::chooseTank(current.id);
  // The round without Remember comes first, since a remembered choice would outlast it. In both
  // rounds the second entry is made without choosing: it takes the current tank in the first and
  // the other one in the second.
  for (const bool isRemembered : {false, true}) {
    go({"UiMain/Play", "TowersTab", "All//Choose", "Cells/Pepperpot"});
    if (isRemembered) go({"UiSelectTank//Remember"});
    go({"UiSelectTank//Fight"});
    waitForTank();
    EXPECT_EQ(tank()->Data->type, other);
    restart();
    enter(Tower);
    EXPECT_EQ(tank()->Data->type, isRemembered ? other : current);
    restart();
  }
  EXPECT_EQ(hub().GetCurrentDataUnit()->type, current);
}

TEST_F(SideModeTest, TheTankThatWillClimbATowerIsInSightAmongMany) {
  // The last tank chosen in this loop is the current one. The list has to be moved to its cell,
  // which leaves Kettlebug's out of sight.
  for (const DataBaseCharacter& tank : hub().dbCharacter().dataPlayer) shortcuts::chooseTank(tank.resType.id);
  go({"UiMain/Play", "TowersTab", "All//Choose"});
  EXPECT_TRUE(shows("Cells/" + hub().GetName(hub().GetCurrentDataUnit()->type)));
  EXPECT_FALSE(shows("Cells/Kettlebug"));
}

}
