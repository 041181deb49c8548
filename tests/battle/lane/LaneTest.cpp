/*
 * Fights battles in the lane and checks their rules: mana and cooldowns, the verdict when time
 * runs out, how tanks keep apart, what the bot plays and how a strange opponent's record is borne.
 * A test hands an opponent's record to begin, which clears away an earlier battle, starts the new
 * one and waits until it is in play. After that, time passes only through helpers such as run and
 * runUntil, and tanksOf reads back who is alive. Many tests switch the bot off and call SpawnTank
 * themselves, so that only the tanks they ask for come out.
 */
#include <gmock/gmock.h>

#include "battle/attacks/BaseAttack.h"
#include "battle/effects/UnitGroup.h"
#include "battle/lane/LevelCommanderBot.h"
#include "commander/BotFormation.h"
#include "data/ConfigStats.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/drawing/Ground.h"
#include "framework/MasterHelper.h"
#include "framework/ui/UIManager.h"
#include "server/Rivals.h"
#include "support/Allocations.h"
#include "support/CommanderTest.h"

using testing::ElementsAre;

namespace {

// The static helpers ask lane() anew at each call, so they still work after a second begin in the
// same test. Pointers to tanks of the battle before do not.
class LaneTest : public CommanderTest {
 protected:
  // Somebody who owns the tanks of his formation.
  static DataUser player(const std::vector<std::int16_t>& formation, int level = 1) {
    // The record holds units and formation as JSON text. Each id of the formation also gets a unit
    // of the given level, so no card lacks its tank; an empty formation gives two empty lists.
    std::vector<DataUnit> tanks;
    for (const std::int16_t id : formation) tanks.push_back({.type = {RES_type::Char_Player, id}, .level = level});
    return {.userId = "other",
            .allUnit = MasterHelper::JsonSerializeObject(tanks),
            .formationPvP = MasterHelper::JsonSerializeObject(formation),
            .eloPvP = 1000};
  }
  // The order matters: a battle still in play is ended, then its level is cleared, and only then
  // does the next one start. One that is already over skips the first step, but its level may
  // still be there.
  void begin(const DataUser& opponent) {
    if (GameManager::Instance()->gameState == GameState::PLAYING)
      LevelManager::Instance()->OnEndGame("test", LevelPassStatus::EndOther);
    if (lane()) LevelManager::Instance()->ClearCurrentLevel();
    LevelCommander::Start(opponent, 0);
    waitForPlay();
  }
  static LevelCommanderBot& bot() { return *lane()->object().get<LevelCommanderBot>(); }
  // The order of the lane's children is kept, and tests count on it: right after SpawnTank, back()
  // is the newcomer.
  static std::vector<BaseTank*> tanksOf(ETeam team) {
    std::vector<BaseTank*> tanks = lane()->object().allBelow<BaseTank>();
    // Wrecks are dropped, and so is whatever has no direction of travel.
    std::erase_if(tanks, [team](BaseTank* tank) { return tank->Team != team || tank->DicMove == 0 || tank->IsDeath; });
    return tanks;
  }
  // How far from where it stands a tank is seen.
  static float shift(const BaseTank& tank) { return tank.object().get<UnitGroup>()->shift; }
  // Each with its badge.
  static void expectToSeeAllBars() {
    // Two bars cover each other only if they are close on both axes. At equal height they need
    // more than 4.6 between them; 3 apart sideways will do if one hangs more than 4.2 higher.
    constexpr engine::Vec2 Size{4.6f, 4.2f};
    std::vector<engine::Vec2> places;
    for (const ETeam team : {ETeam::Friendly, ETeam::Enemy}) {
      for (BaseTank* const tank : tanksOf(team))
        places.push_back(tank->ObjHPBar->position() + engine::Vec2{shift(*tank), 0});
    }
    for (std::size_t i = 0; i < places.size(); ++i) {
      for (std::size_t other = 0; other < i; ++other) {
        const engine::Vec2 apart = places[i] - places[other];
        EXPECT_TRUE(std::abs(apart.x) > Size.x || std::abs(apart.y) > Size.y) << apart.x << " " << apart.y;
      }
    }
  }
  // Keeps the order of tanksOf, so a comparison with ElementsAre checks the order of play as well
  // as the choice.
  static std::vector<int> enemyIds() {
    std::vector<int> ids;
    for (BaseTank* const tank : tanksOf(ETeam::Enemy)) ids.push_back(tank->Data->type.id);
    return ids;
  }
  // Sets the health to a share of the whole rather than taking that share away, so a second call
  // replaces the first.
  static void wear(CommanderTower& tower, float share) {
    tower.CurrentHealth(static_cast<int>(share * static_cast<float>(tower.stats->health)));
  }
};

// With two tanks in the field there is no third card.
TEST_F(LaneTest, ACardCostsItsManaOnceAndCoolsDown) {
  LanePlayer::field({0, 1}, 1);
  begin(player({}));
  EXPECT_FALSE(shows("Card3"));
  run(3.1f);
  EXPECT_EQ(text("Mana/Amount"), "15");
  go({"Card1"});
  EXPECT_EQ(text("Mana/Amount"), "10");
  EXPECT_FALSE(usable("Card1"));
  go({"Card2"});
  // Both cards together have brought out exactly two tanks.
  EXPECT_EQ(tanksOf(ETeam::Friendly).size(), 2u);

  // The second card took 5 of the remaining 10 mana. In five seconds of pause neither the clock
  // nor these last 5 may change.
  go({"Pause"});
  const float timeLeft = lane()->matchTimeLeft;
  run(5);
  EXPECT_EQ(lane()->matchTimeLeft, timeLeft);
  EXPECT_EQ(lane()->AllyMana().amount, 5);
}

TEST_F(LaneTest, WhenTimeIsUpTheWeakerTowerFallsAndATieIsLost) {
  // Shares of health for the own and the other tower: 0.7 against 0.4 wins, and 0.6 against 0.6
  // counts as a defeat.
  for (const auto& [own, other, isWon] : {std::tuple{0.7f, 0.4f, true}, {0.6f, 0.6f, false}}) {
    begin(player({}));
    wear(*lane()->allyTower, own), wear(*lane()->enemyTower, other);
    // Moves the clock to just before each announcement, instead of sitting through the whole
    // match.
    lane()->matchTimeLeft = 10.5f;
    waitFor("10 seconds left!");
    lane()->matchTimeLeft = 1;
    waitFor("Time up!");
    waitFor(isWon ? "UiWinCommander" : "UiLoseCommander");
    // The weaker tower's share is taken from both, so the winner keeps 0.7 - 0.4 = 0.3.
    if (isWon) EXPECT_NEAR(lane()->allyTower->GetHealthPercentage(), 0.3f, 0.01f);
    // The battle is decided by now. A second end with the opposite outcome must neither turn the
    // logged result round nor add an entry, which the count of two after the loop confirms.
    lane()->OnEndGame(!isWon, "commander");
    // The newest battle comes first in the log, so index 0 is right in both rounds.
    EXPECT_EQ(record().battleLogs.at(0).initiatorWinStatus, isWon);
  }
  EXPECT_EQ(record().battleLogs.size(), 2u);
  UIManager::Instance()->HideAll();
  EXPECT_FALSE(lane()) << "the battle goes with its result";
}

TEST_F(LaneTest, ATankHoldsItsDistanceAndTheTowerFiresBack) {
  begin(player({}));
  go({"Card1"});
  const engine::Ref<BaseTank> tank = tanksOf(ETeam::Friendly).at(0);
  // No special skill may interfere with the distance.
  tank->specialSkillConfig.clear();
  run(10);
  // Measured from a point 4 before the tower's position, toward the player's side. With the tower
  // at 60 and the tank at 30, the gap would be 26.
  const float gap = lane()->enemyTower->object().position().x - 4 - tank->object().position().x;
  EXPECT_LE(gap, tank->maxRangeMove);
  // One unit less than the minimum is tolerated.
  EXPECT_GE(gap, tank->minRangeMove - 1);
  EXPECT_LT(lane()->enemyTower->GetHealthPercentage(), 1);
  EXPECT_LT(tank->CurrentHealth(), tank->stats->health);
}

TEST_F(LaneTest, BothTowersStandBehindTheGround) {
  begin(player({}));
  for (const auto& tower : {lane()->allyTower, lane()->enemyTower}) {
    // A lower order lies further back, so the tower's must be below that of every piece of ground.
    for (const engine::Ground* const ground : engine::World::findAll<engine::Ground>())
      EXPECT_LT(tower->object().get<engine::Group>()->order, ground->order);
  }
}

TEST_F(LaneTest, ACrowdBeforeATowerCanBeRead) {
  constexpr std::int16_t Cinderstove = 2;  // fights from nearest, and has to get past all others
  const std::vector<std::int16_t> formation{5, 6, 13, 14, Cinderstove};
  // The cards come from the opponent's formation in both rounds; the first argument of SpawnTank
  // alone decides for which side they fight.
  for (const ETeam team : {ETeam::Friendly, ETeam::Enemy}) {
    begin(player(formation));
    bot().switchOn(false);
    lane()->allyTower->CurrentHealth(lane()->allyTower->stats->health = 1'000'000);
    for (int card = 0; card < bot().CardCount(); ++card) {
      lane()->SpawnTank(team == ETeam::Friendly, bot().Card(card), card);
      BaseTank& tank = *tanksOf(team).back();
      tank.specialSkillConfig.clear();
      // The inner assignment raises the maximum first, and its value then becomes the current
      // health, so the tank is whole at a million and outlasts the test.
      tank.CurrentHealth(tank.stats->health = 1'000'000);
      run(1.5f);
    }
    run(10);
    std::vector<BaseTank*> tanks = tanksOf(team);
    // Puts the foremost first. For DicMove 1, places 40 and 30 become -40 and -30, so 40 leads;
    // for DicMove -1 they stay 40 and 30, and 30 leads.
    std::ranges::sort(tanks, {}, [](BaseTank* tank) { return -tank->DicMove * tank->object().position().x; });
    // It was sent last, so it can only lead if it got past the other four.
    EXPECT_EQ(tanks.front()->Data->type.id, Cinderstove);
    for (std::size_t i = 1; i < tanks.size(); ++i) {
      const BaseTank &ahead = *tanks[i - 1], &behind = *tanks[i];
      EXPECT_GT(std::abs(behind.object().position().x - ahead.object().position().x), 4);
      // Those behind have to stand still, or the distances just measured would be those of a
      // moment.
      EXPECT_EQ(behind.horizontalMove, 0);
    }
    expectToSeeAllBars();
  }
}

TEST_F(LaneTest, WhoFindsNoRoomInAFightWaitsBehindIt) {
  begin(player({}));
  bot().switchOn(false);
  // The fight has to go on to the end of the test, so the tower must not fall.
  lane()->enemyTower->CurrentHealth(lane()->enemyTower->stats->health = 1'000'000);
  for (int pair = 0; pair < 5; ++pair) {
    for (int i = 0; i < 2; ++i) {  // both upon one spot
      lane()->SpawnTank(true, LevelCommander::CommanderTankInforFromId(0), 0);
      BaseTank& tank = *tanksOf(ETeam::Friendly).back();
      tank.specialSkillConfig.clear();
      tank.CurrentHealth(tank.stats->health = 1'000'000);
    }
    run(1);
  }
  run(12);
  std::vector<float> places;
  for (BaseTank* const tank : tanksOf(ETeam::Friendly)) places.push_back(tank->object().position().x);
  // Once sorted, only neighbours need comparing: if each pair of them is more than 3 apart, so are
  // all ten tanks.
  std::ranges::sort(places);
  for (std::size_t i = 1; i < places.size(); ++i) EXPECT_GT(places[i] - places[i - 1], 3) << "at " << places[i];
}

TEST_F(LaneTest, TanksThatComeOutIntoAFightMakeRoom) {
  constexpr std::int16_t Hivewagon = 8;  // its bees have bars too
  begin(player({0, 1, Hivewagon}, 30));
  bot().switchOn(false);
  // The million of health keeps each tank alive, so the crowd doesn't thin out before the bars are
  // compared.
  const auto send = [&](bool isAlly, int card) {
    lane()->SpawnTank(isAlly, bot().Card(card), card);
    BaseTank& tank = *tanksOf(isAlly ? ETeam::Friendly : ETeam::Enemy).back();
    tank.CurrentHealth(tank.stats->health = 1'000'000);
  };
  send(true, 0);
  run(6);  // to the other gate
  // The whole formation comes out at once, right where the player's tank is waiting.
  for (int card = 0; card < bot().CardCount(); ++card) send(false, card);
  run(0.2f);
  // So soon after, it is enough that the bars are seen apart, with the shift counted in. Five
  // seconds later the first two must truly stand more than 4 from each other.
  expectToSeeAllBars();
  run(5);
  expectToSeeAllBars();
  EXPECT_GT(
      std::abs(tanksOf(ETeam::Enemy).at(0)->object().position().x - tanksOf(ETeam::Enemy).at(1)->object().position().x),
      4);
}

TEST_F(LaneTest, TanksUponOneSpotAreSeenInARowTheRearmostInFront) {
  begin(player({0}));
  bot().switchOn(false);
  for (const bool isAlly : {true, false}) {
    for (int i = 0; i < 6; ++i) lane()->SpawnTank(isAlly, bot().Card(0), 0);
    std::vector<BaseTank*> tanks = tanksOf(isAlly ? ETeam::Friendly : ETeam::Enemy);
    // Frozen tanks can't drive apart, so only the shift can separate them to the eye.
    for (BaseTank* const tank : tanks) tank->FreezeMove();
    run(1.5f);
    // Where the tank is seen, turned so that the value grows in its direction of travel on either
    // side. Sorting by it puts the rearmost first.
    const auto along = [](const BaseTank* tank) {
      return (tank->object().position().x + shift(*tank)) * static_cast<float>(tank->DicMove);
    };
    std::ranges::sort(tanks, {}, along);
    for (std::size_t i = 1; i < tanks.size(); ++i) {
      EXPECT_GT(along(tanks[i]) - along(tanks[i - 1]), 5);
      // A smaller z is nearer to the viewer, so the rearmost tank has the smallest.
      EXPECT_GT(tanks[i]->object().z(), tanks[i - 1]->object().z());
    }
    expectToSeeAllBars();
    // With the five others gone, the rearmost has nobody to make room for, and its shift has to
    // return to exactly 0.
    for (std::size_t i = 1; i < tanks.size(); ++i) tanks[i]->Death(true, 0);
    run(1.5f);
    EXPECT_EQ(shift(*tanks[0]), 0);
    // Leaves the lane empty for the other side's round.
    tanks[0]->Death(true, 0);
  }
}

TEST_F(LaneTest, ATankOnItsWayAllocatesNothing) {
  begin(player({}));
  bot().switchOn(false);
  go({"Card1"});
  run(1.5f);
  // Counting starts when the tank is already under way, so what its arrival allocates is left out.
  const std::size_t before = allocations();
  run(0.5f);
  EXPECT_EQ(allocations(), before);
}

TEST_F(LaneTest, AGunThatGrowsWithEachEnemyForgetsAnEarlierBattle) {
  shortcuts::armTank();
  // Stands for the kills of an earlier battle, which must not count in this one.
  LevelManager::Instance()->TotalEnemyKill = 30;
  begin(player({1}));
  bot().switchOn(false);
  go({"Card1"});
  const BaseTank& tank = *tanksOf(ETeam::Friendly).at(0);
  const int damage = tank.stats->damage;
  lane()->SpawnTank(false, LevelCommander::CommanderTankInforFromId(1), 0);
  tanksOf(ETeam::Enemy).at(0)->Death(true, 0);
  run(0.1f);
  // One kill is worth one percent, in whole numbers: 250 would become 252, as 250 / 100 is 2.
  EXPECT_EQ(tank.stats->damage, damage + damage / 100);
}

TEST_F(LaneTest, ATankDoesNotShrinkBackFromAWreck) {
  begin(player({}));
  go({"Card1"});
  const engine::Ref<BaseTank> tank = tanksOf(ETeam::Friendly).at(0);
  tank->specialSkillConfig.clear();
  run(10);
  // In the campaign an AITank does back off from a wreck, which AITankTest checks; in the lane it
  // must not.
  lane()->enemyTower->IsDeath = true;
  // runUntil yields false when the time is up, so for a whole second the tank neither falls back
  // nor drives backward.
  EXPECT_FALSE(runUntil([&] { return tank->Fallback || tank->horizontalMove < 0; }, 1));
}

TEST_F(LaneTest, SomeTanksHaveOtherNumbersInTheLane) {
  // Tank 0 has a row of nothing but zeros and must still come with its normal health: a factor of
  // zero means no change.
  ConfigStats::Instance()->commanderLevelConfig->commanderTankModifier = {
      {0, 0, 0, 0, 0}, {.tankID = 1, .hpModifier = 2}, {.tankID = 28, .speedModifier = 1.5f}};
  LanePlayer::field({0, 1}, 1);
  begin(player({}));
  for (const auto& [id, factor] : {std::pair{0, 1}, {1, 2}}) {
    const LevelCommanderTankInfor card = LevelCommander::CommanderTankInforFromId(id);
    lane()->SpawnTank(true, card, 0);
    EXPECT_EQ(tanksOf(ETeam::Friendly).back()->CurrentHealth(), factor * ConfigStats::GetUnitStats(card.Unit()).health);
  }
  // The last tank out has no factor for its speed, so its pace times 1.5 is what tank 28 should
  // have.
  const float pace = 1.5f * tanksOf(ETeam::Friendly).back()->slowPercent;
  lane()->SpawnTank(true, LevelCommanderTankInfor::AtLevel({RES_type::Char_Player, 28}, 55), 0);
  // Looks the tank up at each use, so it doesn't matter whether the change of shape replaces it.
  const auto wolf = [] { return tanksOf(ETeam::Friendly).back(); };
  EXPECT_FLOAT_EQ(wolf()->slowPercent, pace);
  // A third of its health sets off the change into another shape, which has to keep the factor for
  // its speed.
  wolf()->SetHealth(wolf()->stats->health / 3);
  ASSERT_TRUE(runUntil([&] { return wolf()->object().name == "HushwolfWild"; }, 5));
  EXPECT_FLOAT_EQ(wolf()->slowPercent, pace);
}

TEST_F(LaneTest, TheBotOpensInOrderOrSavesForItsFavourite) {
  // Gives a strategy a bot of its own with four cards and just this mana, and returns what it
  // played. The tanks of the call before are destroyed first, and the frame lets them go, or they
  // would be in the answer.
  const auto play = [&](auto strategy, int mana) {
    for (BaseTank* const tank : tanksOf(ETeam::Enemy)) tank->object().destroy();
    frame();
    LevelCommanderBot& opponent = engine::World::create("Bot").add<LevelCommanderBot>();
    opponent.levelCommander = lane();
    for (const std::int16_t id : {0, 1, 3, 4}) {
      opponent.modifiedTankInfoList.push_back(LevelCommanderTankInfor::AtLevel({RES_type::Char_Player, id}, 1));
      opponent.modifiedTankInfoList.back().tankCd = 5;
    }
    // Each card also has a cooldown of 5, so all four are ready at once.
    opponent.cardCooldown.assign(4, 5);
    opponent.enemyMana.amount = mana;
    strategy.Init(opponent);
    // No frames pass between these updates, so the bot has to make do with the mana it was given.
    for (int i = 0; i < 9; ++i) strategy.Update();
    opponent.object().destroy();
    return enemyIds();
  };
  begin(player({0, 1, 3, 4}));
  bot().switchOn(false);
  EXPECT_THAT(play(CommanderBotRandomSpawnStrategy(), 15), ElementsAre(0, 1, 3));
  // Tank 3 is the favourite. With 9 mana only this one card is played; 10 are enough for tank 0 as
  // well.
  EXPECT_THAT(play(CommanderBotLongStrategy(), 9), ElementsAre(3));
  EXPECT_THAT(play(CommanderBotLongStrategy(), 10), ElementsAre(3, 0));
  // With its tower down to 0.3 the bot stops saving and plays in order: 14 mana bring out tanks 0
  // and 1.
  wear(*lane()->enemyTower, 0.3f);
  EXPECT_THAT(play(CommanderBotLongStrategy(), 14), ElementsAre(0, 1));
}

TEST_F(LaneTest, AGeneratedOpponentsPricesChangeWithThePhase) {
  // All presets get the same factors, so it doesn't matter which one the opponent receives.
  for (const auto& preset : CommanderLevelConfig::Current().difficultyModifierList)
    *preset.modifierConfig = {.cdModifier = {1, 0.75f, 2}, .manaModifier = {1.55f, 30, 1}};
  begin(BotFormation::Opponent());
  // The card costs 5 mana and 16 seconds by itself. The first phase makes 5 * 1.55 = 7.75, cut to
  // 7; in the second 5 * 30 = 150 is held at 100; the third leaves 5. The cooldown becomes 16, 16
  // * 0.75 = 12 and 16 * 2 = 32.
  for (const auto& [timeLeft, mana, cooldown] : {std::tuple{100, 7, 16}, {70, 100, 12}, {30, 5, 32}}) {
    lane()->matchTimeLeft = static_cast<float>(timeLeft);
    frame();
    EXPECT_EQ(bot().Card(4).tankManaCost, mana);
    EXPECT_EQ(bot().Card(4).tankCd, cooldown);
  }
  const BattleLog log = lane()->GetBattleLog(true);
  // A generated opponent goes into the log as a bot with the id "0", and can be fought again.
  EXPECT_EQ(std::tie(log.isDefenderBot, log.defenderId, log.canRematch), std::tuple(1, "0", 1));
}

// Each meets itself at a level at which all its skills are open; an error in any of them fails the test.
TEST_F(LaneTest, EveryTankFightsOnEitherSide) {
  constexpr int Level = 55;
  for (const DataBaseCharacter& row : hub().dbCharacter().dataPlayer) {
    SCOPED_TRACE(row.name);
    LanePlayer::field({row.resType.id}, Level);
    begin(player({row.resType.id}, Level));
    bot().switchOn(false);
    lane()->SpawnTank(true, bot().Card(0), 0);
    lane()->SpawnTank(false, bot().Card(0), 0);
    const engine::Ref<BaseTank> own = tanksOf(ETeam::Friendly).at(0), other = tanksOf(ETeam::Enemy).at(0);
    const auto hasFought = [](const engine::Ref<BaseTank>& tank) {
      // The Ref turns false once its tank is gone, and who is gone has fought too. Otherwise the
      // tank must have lost health and used its skill.
      return !tank || (tank->CurrentHealth() < tank->stats->health && tank->lastTimeSkill > 0);
    };
    EXPECT_TRUE(runUntil([&] { return hasFought(own) && hasFought(other); }, 20));
    // Gives skills that are still at work the time to show an error.
    run(3);
  }
}

// Whatever makes a tank stronger elsewhere reaches the lane too, where its own factors in the tournament's table have
// to make up for it. `tune lane` says what a tank is worth beside others.
TEST_F(LaneTest, NoTankAloneBeatsAFullFormationOfItsLevel) {
  for (const std::size_t rival : {50u, 84u}) {  // in the middle ranks, and at the top
    DataUser opponent = server::MakeRivals().at(rival);
    opponent.InitData();
    const int level = opponent.AllUnit.front()->level;
    for (const DataBaseCharacter& row : hub().dbCharacter().dataPlayer) {
      if (row.mix > 0) continue;  // merged tanks don't fight in the lane
      LanePlayer::field({row.resType.id}, level);
      // Puts the player at the rating of his opponent.
      record().elo = opponent.eloPvP;
      const auto wins = [&] {
        begin(opponent);
        LanePlayer hand;
        // The comma lets the hand play in each frame before the state is looked at.
        runUntil([&] { return hand.play(), GameManager::Instance()->gameState == GameState::GAMEOVER; }, 130);
        run(1.5f);  // a moment after the clock has run out the towers are compared
        return lane()->allyTower->GetHealthPercentage() > lane()->enemyTower->GetHealthPercentage();
      };
      // The && stops at the first battle that isn't won, so the second and third are fought only
      // after a victory.
      EXPECT_FALSE(wins() && wins() && wins()) << row.name << " at level " << level;  // once or twice it may be lucky
    }
  }
}

TEST_F(LaneTest, AnOpponentsRecordMayHoldAnything) {
  // Tank 999 doesn't exist, and the units written below replace those that player made for this
  // formation.
  DataUser opponent = player({0, 999, 1, 3, 4, 5, 6, 7});
  opponent.eloPvP = opponent.vip = opponent.avaId = opponent.frameId = 1'000'000;
  opponent.allUnit =
      R"([null, {"type": {"resType": %d, "id": 0}, "level": -5, "skin": 200, "ListItem": [null], "drones": [null]}])";
  // Puts the number of the enum into the text, so the unit is still a player's tank if the enum
  // changes.
  opponent.allUnit.replace(opponent.allUnit.find("%d"), 2, std::to_string(static_cast<int>(RES_type::Char_Player)));
  begin(opponent);
  EXPECT_TRUE(runUntil([] { return !enemyIds().empty(); }, 20));
  // Of the whole formation only tank 0 is owned. It comes out in spite of its level of -5 and the
  // nulls around it.
  EXPECT_THAT(enemyIds(), ElementsAre(0));
}

}
