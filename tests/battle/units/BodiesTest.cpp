/*
 * Checks how bodies stand, walk and wear down: a tower's health, an escort, stepping feet, points
 * that seek the ground and a tank that is driven by a story. Small bodies are built from JSON
 * written in the tests, others are spawned as whole tanks. Each test then lets a number of frames
 * pass before it measures, since feet and points need time to settle.
 */
#include <nlohmann/json.hpp>

#include "battle/attacks/BaseAttack.h"
#include "battle/BattleTest.h"
#include "battle/control/BaseControllerIntroTut.h"
#include "battle/units/BaseDrone.h"
#include "battle/units/CommanderTower.h"
#include "battle/units/legs/StickLegs.h"

namespace {

using engine::Ref;
using engine::Vec2;

class BodiesTest : public BattleTest {
 protected:
  static Ref<engine::Object> make(const char* json) {
    return engine::instantiate(engine::Template::fromJson(engine::Json::parse(json), "test"));
  }
  // Allows a distance of 0.02, because places are reached by movement and not set exactly.
  static void expectAt(const engine::Object& object, Vec2 place) {
    EXPECT_LT(object.position().distance(place), 0.02f)
        << object.name << " at " << object.position().x << ", " << object.position().y;
  }
};

TEST_F(BodiesTest, ATowerIsAsStrongAsItsRankAndIsWornDownByAShare) {
  const auto tower = [](int rankPoint) {
    // Takes over a whole tank and puts CommanderTower in the place of its BaseTank component, so
    // the tower has a complete body.
    const auto made = make(R"({ "include": "Tanks/Kettlebug", "position": [0, 2.1],
                                "components": { "BaseTank": "CommanderTower" } })")
                          ->get<CommanderTower>();
    const auto data = std::make_shared<DataUnit>(DataUnit{.type = {RES_type::Char_Player, 0}});
    made->InitCommanderTower(rankPoint, data, ETeam::Friendly, 1, nullptr);
    return made;
  };
  // 1099 points still give the same health as 0, and 1100 give the next step.
  for (const auto [rankPoint, health] : {std::pair{0, 34000}, {1099, 34000}, {1100, 39000}, {99999, 190000}})
    EXPECT_EQ(tower(rankPoint)->CurrentHealth(), health);

  const auto worn = tower(0);
  EXPECT_TRUE(worn->autoSkillCf.back()->isUnlock);  // whatever its level
  worn->SetHealth(25000);
  // The share is taken from the full health and not from what is left: 0.3 of 34000 is 10200, and
  // 25000 less that is 14800.
  worn->ReduceHealthPercentage(0.3f, false);
  frames(70);
  EXPECT_NEAR(worn->CurrentHealth(), 14800, 1);
  // 17000 of 34000 is exactly one half, which is not less than 0.5 but is less than 0.51.
  worn->SetHealth(17000);
  EXPECT_FALSE(worn->IsHealthLeftThan(0.5f));
  EXPECT_TRUE(worn->IsHealthLeftThan(0.51f));
  EXPECT_NEAR(worn->object().position().x, 0, 0.5f);
  worn->ReduceHealthPercentage(worn->GetHealthPercentage(), true);
  frames(70);
  EXPECT_TRUE(worn->IsDeath);
}

TEST_F(BodiesTest, AnEscortKeepsUpWithItsOwnerAndGoesWithHim) {
  BaseTank& hive = spawn({.type = {RES_type::Char_Player, 8}});
  const auto bee = hive.object().getBelow<BaseDrone>();
  hive.MoveRight();
  frames(300);
  hive.StopMove();
  frames(180);
  ASSERT_GT(hive.object().position().x, 50);
  // Looks ten times at intervals, as the escort keeps moving. It has to stay around the point at
  // offsetArea from its owner, no farther away than moveArea is long.
  for (int look = 0; look < 10; ++look, frames(20))
    EXPECT_LT(bee->object().position().distance(hive.object().position() + bee->offsetArea), bee->moveArea.length());
  hive.SetHealth(0);
  frames(2);
  // The reference turns false when its object is gone, so this asks whether the escort has left
  // with its owner.
  EXPECT_FALSE(bee);
}

TEST_F(BodiesTest, FeetStayPlantedAndStepOneAtATime) {
  const auto body =
      make(R"({ "position": [0, 2], "components": { "StickLegs": { "legTargets": ["A", "B"], "stepSize": 1 } },
    "children": [{ "name": "A", "position": [-1, -1.8] }, { "name": "B", "position": [1, -1.8] }] })");
  const engine::Object &a = *body->child("A"), &b = *body->child("B");
  // The feet begin at height 2 - 1.8 = 0.2 and have to come down to the ground at 0.
  frames(70);
  expectAt(a, {-1, 0});
  int lifted = 0;
  for (int frame = 0; frame < 600; ++frame) {
    // The body glides 18 to the right in 600 frames. The feet have to step after it, never both in
    // the air at once, and each stays within 1.6 of its first place below the body.
    body->setPosition(body->position() + Vec2{0.03f, 0});
    frames(1);
    EXPECT_FALSE(a.position().y > 0.01f && b.position().y > 0.01f);
    lifted += a.position().y > 0.01f;
  }
  EXPECT_GT(lifted, 20);
  EXPECT_NEAR(a.localPosition().x, -1, 1.6f);
  EXPECT_NEAR(b.localPosition().x, 1, 1.6f);
}

TEST_F(BodiesTest, FeetStayBelowTheirBodyAtFullSpeedOverHills) {
  std::vector<Vec2> hills;
  // Waves 2 high with a point every 3, so the ground under the feet keeps rising and falling as
  // the tank drives.
  for (int x = -300; x <= 300; x += 3) hills.push_back({static_cast<float>(x), 2 * std::sin(x / 6.0f)});
  ground->setPoints(hills);
  BaseTank& hopper = spawn({.type = {RES_type::Char_Player, 6}});
  frames(70);
  hopper.MoveRight();
  for (const char* const name : {"Foot", "FarFoot"}) {
    const engine::Object& foot = *hopper.object().child(name);
    const float rest = foot.localPosition().x;
    for (int frame = 0; frame < 240; ++frame, frames(1)) ASSERT_NEAR(foot.localPosition().x, rest, 3) << name;
  }
  EXPECT_GT(hopper.object().position().x, 100);
}

TEST_F(BodiesTest, LegEndsAndPointsFindTheGround) {
  // Flat up to x 0, then a slope that rises 10 over 20, then a drop to -40.
  ground->setPoints({{-50, 0}, {0, 0}, {20, 10}, {20.1f, -40}, {50, -40}});
  const auto body = make(R"({ "children": [
    { "name": "Hip", "position": [-5, 6] },
    { "name": "Near", "position": [-7, 3], "components": { "LegAboveSurface": { "RootLeg": "Hip", "maxLegStretch": 7,
      "EdCol": "Edge", "PointEdge": ["Hip", "Edge/End"] } } },
    { "name": "Far", "position": [-20, 3], "components": { "LegAboveSurface": { "RootLeg": "Hip", "maxLegStretch": 7 } } },
    { "name": "Edge", "children": [{ "name": "End" }] },
    { "name": "OnSlope", "position": [10, 20], "components": { "PointAboveSurface": { "clampDistance": false, "axis": -1 } } },
    { "name": "OverPit", "position": [30, 0], "components": { "PointAboveSurface": { "clampDistance": false } } },
    { "name": "Other", "position": [-30, 0] },
    { "name": "Tied", "position": [-28, 5], "components": { "PointAboveSurface": { "OtherPoint": "Other", "Distance2Point": 4 } } }
  ] })");
  frames(40);
  // From Hip at (-5, 6) to (-7, 1) it is about 5.4, within the stretch of 7, so Near keeps its x.
  // Far is 15 to the side, so it is put below Hip instead.
  expectAt(*body->child("Near"), {-7, 1});
  expectAt(*body->child("Far"), {-5, 1});  // it would have to stretch too far
  expectAt(*body->child("OnSlope"), {10, 5});
  // A rise of 10 over 20 is an angle of 26.6 degrees.
  EXPECT_NEAR(body->child("OnSlope")->rotation(), 26.6f, 0.1f);
  expectAt(*body->child("OverPit"), {30, 0});

  body->child("Tied")->setPosition({-36, 0});  // on the wrong side
  // Switching the leg off and on again must not give Edge a second collider, which the last check
  // counts.
  body->child("Near")->hide();
  body->child("Near")->show();
  frames(40);
  // Tied belongs 4 to the right of Other at -30, so it returns to -26 although it was put on the
  // left.
  expectAt(*body->child("Tied"), {-26, 0});
  EXPECT_EQ(body->child("Edge")->all<engine::Collider>().size(), 1u);
}

TEST_F(BodiesTest, AStorysTankDrivesWhereItIsSentAndOtherwiseFights) {
  auto& brain = engine::World::create("Brain").add<BaseControllerIntroTut>();
  brain.AutoControl = false;
  const BaseTank& tank = spawn({.type = {RES_type::Char_Player, 0}}, &brain);
  int arrivals = 0;
  for (const float x : {30.0f, 10.0f}) {
    // The second argument says whether the target lies to the left: false for 30, true for 10. The
    // callback has to come once for each drive.
    brain.MoveToTarget({x, 0}, x < tank.object().position().x, [&] { ++arrivals; });
    frames(300);
    EXPECT_NEAR(tank.object().position().x, x, 1);
  }
  EXPECT_EQ(arrivals, 2);

  brain.AutoControl = true;
  brain.valueStopAutoControl = 0;
  const BaseTank& foe = spawn({.type = {RES_type::Char_Enemy, 0}, .team = ETeam::Enemy, .x = 22});
  frames(120);
  EXPECT_NEAR(tank.object().position().x, 10, 1.5f);  // it doesn't back off
  EXPECT_LT(foe.CurrentHealth(), foe.stats->health);
}

}
