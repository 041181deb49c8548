/*
 * Tests obstacles and bridges in running physics: what drifts, burns, bars the road, carries a
 * gift or holds up a bridge. The fixture's helpers spawn an obstacle as an enemy unit, put a tank
 * on the road or lay a piece of road. A test then lets frames pass and reads positions, health and
 * links. Where a test repeats itself with other units, it destroys the old ones at once so that
 * they don't disturb the next round.
 */
#include "battle/BattleTest.h"
#include "battle/control/AICharacter.h"
#include "battle/drops/ItemDrop.h"
#include "battle/ground/SuspensionBridge.h"
#include "battle/obstacles/GiftObstacles.h"
#include "battle/units/ITicketTaker.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/drawing/Ground.h"
#include "engine/drawing/Particles.h"
#include "engine/physics/HingeJoint.h"
#include "records/Const.h"

namespace {

// Ids of enemy characters, as obstacle() asks the hub for them. Each must lead to an object with a
// BaseObstacles, which the helper uses without asking.
constexpr std::int16_t FlameLantern = 20, HedgehogBalloon = 21, Crate = 22, Parcel = 23, Footbridge = 24;

class ObstaclesTest : public BattleTest {
 protected:
  ObstaclesTest() {
    engine::instantiate(engine::Template::load("Managers/Battle"));
    LevelManager::Instance()->MoveForwardRate = 1.8f;
    LevelManager::Instance()->currentLevel = &engine::World::create("Level").add<LevelBase>();
  }

  static BaseObstacles& obstacle(std::int16_t id, engine::Vec2 place, int facing = 0) {
    const auto data = std::make_shared<DataUnit>(DataUnit{.type = {RES_type::Char_Enemy, id}});
    BaseObstacles& made = *hub().SpawnCharacter(*data, nullptr, place)->get<BaseObstacles>();
    // Spawning only puts the object in its place; its stats, team and facing come with this call,
    // so it has to happen before a test uses the obstacle.
    made.Initialized(plainStats(), data, ETeam::Enemy, facing, nullptr);
    return made;
  }
  // A tank that doesn't fire by itself.
  static BaseTank& tank(float x) {
    BaseTank& made = spawn({.type = {RES_type::Char_Player, 0}, .x = x});
    made.autoSkillCf.clear();
    return made;
  }
  static bool isHurt(const BaseCharacter& unit) { return unit.CurrentHealth() < unit.stats->health; }

  // Lays a piece of the road in place of the level ground.
  engine::Object& lay(const std::string& piece) {
    // The old ground now ends at x = 0, where the piece begins. Otherwise it would lie under the
    // gaps of the piece and catch whatever falls into them.
    ground->setPoints({{-300, 0}, {0, 0}});
    engine::Object& made = *engine::instantiate(engine::Template::load("Level/Modul/" + piece));
    made.getBelow<engine::Ground>()->rebuildCollider();
    return made;
  }
  // How low it comes on its way to x = 70.
  float lowestOnTheWay(BaseTank& driven) {
    // Higher than any place on the way, so the first frame replaces it.
    float lowest = 100;
    driven.MoveRight();
    // The limit of 600 frames ends the drive of a tank that is stuck; the check after the loop
    // then reports it.
    for (int frame = 0; frame < 600 && driven.object().position().x < 70; ++frame) {
      frames(1);
      lowest = std::min(lowest, driven.object().position().y);
    }
    EXPECT_GE(driven.object().position().x, 70);
    return lowest;
  }
};

TEST_F(ObstaclesTest, ABalloonDriftsLeftWithinItsBand) {
  BaseObstacles& balloon = obstacle(HedgehogBalloon, {100, 5});
  EXPECT_TRUE(balloon.object().get<AICharacter>()) << "no brain of a tank steers it";
  for (int second = 0; second < 20; ++second) {
    const float x = balloon.object().position().x;
    frames(60);
    EXPECT_LE(balloon.object().position().x, x);
    EXPECT_GE(balloon.object().position().y, balloon.minY);
    EXPECT_LE(balloon.object().position().y, balloon.maxY);
  }
  // The loop would also accept a balloon that stands still. From 100 it must have covered more
  // than 30 units in these 20 seconds.
  EXPECT_LT(balloon.object().position().x, 70);
}

TEST_F(ObstaclesTest, TrapsHurtOnlyWhoComesNear) {
  for (const auto& [id, height] : {std::pair(FlameLantern, 3.5f), std::pair(HedgehogBalloon, 4.f)}) {
    // The trap hangs at x = 1, so one tank is 1 unit away from it and the other 19.
    BaseTank &near = tank(0), &far = tank(20);
    BaseObstacles& trap = obstacle(id, {1, height});
    frames(120);
    EXPECT_TRUE(isHurt(near)) << id;
    EXPECT_FALSE(isHurt(far)) << id;
    for (BaseCharacter* const unit : std::initializer_list<BaseCharacter*>{&near, &far, &trap})
      unit->object().destroyNow();
  }
}

TEST_F(ObstaclesTest, ALanternDripsSparksBeforeItsFire) {
  BaseTank& below = tank(0);
  const auto omen = obstacle(FlameLantern, {1, 3.5f}).object().child("Rig/Omen")->get<engine::Particles>();
  // Stops at the first frame in which the sparks play, so the health below is read at that moment
  // and not after the fire.
  for (int frame = 0; frame < 120 && !omen->isPlaying(); ++frame) frames(1);
  EXPECT_TRUE(omen->isPlaying());
  EXPECT_FALSE(isHurt(below));
}

TEST_F(ObstaclesTest, AKnockBackIsLimitedAndNoneForWhatStands) {
  // A push of 8 is asked for: the crate that faces left takes only 5 of it, the one with facing 0
  // nothing.
  for (const auto& [facing, speed] : {std::pair(-1, 5), std::pair(0, 0)}) {
    BaseObstacles& crate = obstacle(Crate, {0, 20}, facing);
    // Lifts whatever holds the body in place, so that only the facing can decide whether it moves.
    crate.RbBody->setFrozen({});
    frames(1);
    crate.TakeDamage(1, {1, 0}, 8, false);
    // Velocity times mass gives back the push, whatever the crate weighs.
    EXPECT_NEAR(crate.RbBody->velocity().x * crate.RbBody->mass(), speed, 0.01);
  }
}

TEST_F(ObstaclesTest, NoTankRearsUpBeforeACrateOrTheEndOfTheRoad) {
  const auto expectOnItsTracks = [](const DataBaseCharacter& row) {
    BaseTank& player = spawn({.type = row.resType});
    player.MoveRight();
    for (int frame = 0; frame < 180; ++frame) {
      frames(1);
      // A rotation of 350 degrees becomes -10 here, so a slight lean backwards isn't taken for a
      // somersault. A failure ends only this tank's drive, and the loop goes on with the next row.
      ASSERT_LT(std::abs(std::remainder(player.object().rotation(), 360.0f)), 15) << row.name;
    }
    player.object().destroyNow();
  };
  for (const DataBaseCharacter& row : hub().dbCharacter().dataPlayer) {
    BaseObstacles& crate = obstacle(Crate, {14, 2});
    expectOnItsTracks(row);
    crate.object().destroyNow();
  }
  lay("LimitRight/Limit_right");
  for (const DataBaseCharacter& row : hub().dbCharacter().dataPlayer) expectOnItsTracks(row);
}

TEST_F(ObstaclesTest, ACrateBarsTheRoadAndWhatIsInItHelpsForItsWholeTime) {
  BaseTank& player = tank(0);
  BaseObstacles& crate = obstacle(Crate, {12, 2});
  player.MoveRight();
  frames(120);
  EXPECT_LT(player.object().position().x, 10);

  player.StopMove();
  const int damage = player.stats->damage;
  // Chosen by hand so that the test knows what will fall out. It must be set before the crate
  // breaks.
  crate.object().get<BoxDropItem>()->currentItemDrop = engine::Template::load("Drops/Fury");
  crate.SetHealth(0);
  // Far from the crate, so that the tank can't pick the item up while it lies there for 13
  // seconds.
  player.object().setPosition({-30, 2});
  frames(60 * 13);
  engine::World::find<ItemDrop>()->object().setPosition(player.object().position());
  // Counted from the pickup, the extra damage must still be there after 5 seconds and gone after
  // 7. The 13 seconds on the ground may take nothing from it.
  frames(60 * 5);
  EXPECT_FALSE(engine::World::find<ItemDrop>());
  EXPECT_GT(player.stats->damage, damage);
  frames(60 * 2);
  EXPECT_EQ(player.stats->damage, damage);
}

class TicketLevel final : public LevelBase, public ITicketTaker {
  DESCRIBED(TicketLevel)
  int granted = 0, shown = 0;

  // Returns the sum so far, not the amount of this ticket.
  int OnreciveTicket(const DataResource& ticket) override { return granted += ticket.amount; }
  void FlyTicket(engine::Vec2, int count) override { shown = count; }
};
DESCRIBE(TicketLevel, LevelBase)

TEST_F(ObstaclesTest, AParcelHandsItsTicketToTheEventsLevel) {
  const auto shootDown = [](const std::optional<DataResource>& ticket) {
    // The cast isn't checked: it relies on the Parcel character being made with a GiftObstacles.
    auto& parcel = static_cast<GiftObstacles&>(obstacle(Parcel, {0, 5}));
    parcel.InitDropTicket(ticket);
    EXPECT_EQ(parcel.Ticket->active(), ticket.has_value());
    parcel.SetHealth(0);
  };
  const DataResource ticket = DataResource::Init(RES_type::SpinTicket, 0, 1);
  shootDown(ticket);  // in another level nobody takes it
  TicketLevel& level = engine::World::create("Event").add<TicketLevel>();
  LevelManager::Instance()->currentLevel = &level;
  for (const auto& carried : {std::optional(ticket), std::optional<DataResource>(), std::optional(ticket)})
    shootDown(carried);
  // Two of the three parcels carried one ticket each. The one shot down earlier, in a plain level,
  // must not appear here.
  EXPECT_EQ(level.granted, 2);
  // This field is overwritten, not added to, so 2 means that the last call was given the sum and
  // not the single ticket.
  EXPECT_EQ(level.shown, 2);
}

TEST_F(ObstaclesTest, AFootbridgeCarriesTanksUntilItsPostIsShot) {
  lay("Base/Base1/Special/Gully");
  BaseObstacles& post = obstacle(Footbridge, {57, 2.1f});
  frames(60);
  EXPECT_GT(lowestOnTheWay(tank(5)), 0.5f);
  post.SetHealth(0);
  // Without the post the next tank must sink below -1 in the gully, but lowestOnTheWay still
  // expects it to get out and reach x = 70.
  EXPECT_LT(lowestOnTheWay(tank(5)), -1);
}

TEST_F(ObstaclesTest, TheRopeBridgeTearsInThreePlacesBehindThePlayer) {
  SuspensionBridge& bridge = *lay("CheckPoint/RopeBridge").getBelow<SuspensionBridge>();
  frames(60);
  EXPECT_EQ(bridge.listRb.size(), 12);
  // A row of 12 bodies has 11 links between them and one more at each end, which makes 13. Index 6
  // used below is the middle one.
  ASSERT_EQ(bridge.listHinge.size(), 13);
  EXPECT_GT(lowestOnTheWay(tank(5)), 0);

  bridge.ActiveLimitBack();
  frames(120);
  EXPECT_TRUE(bridge.LimitBack->active());
  EXPECT_FALSE(bridge.listHinge[6]);
  // A torn link reads as null but keeps its place in the list, so the indices stay valid.
  EXPECT_EQ(std::ranges::count_if(bridge.listHinge, [](const auto& hinge) { return !hinge; }), 3);
  EXPECT_LT(bridge.listRb[6]->object().position().y, -3);

  bridge.listHinge.clear();
  bridge.BreakBridge();  // one without links has nothing to break
}

}
