/*
 * Builds two special enemies, a fighter plane and a ship, out of JSON written into the tests, and
 * runs them frame by frame to see where they go and when they fire. The fixture's helpers turn
 * JSON into an object at a place and describe a unit of a given kind. A unit gets its stats and
 * team through Initialized before the first frame runs. The plane is judged by the view of the
 * camera, the ship by the place where it entered and by its own delay.
 */
#include <nlohmann/json.hpp>

#include "battle/BattleTest.h"
#include "battle/camera/CameraController.h"
#include "battle/control/AITankShip.h"
#include "battle/units/bosses/BossShip.h"
#include "battle/units/FighterPlane.h"
#include "engine/drawing/Camera.h"

namespace {

class SpecialBrainsTest : public BattleTest {
 protected:
  static engine::Ref<engine::Object> make(const char* json, engine::Vec2 place) {
    return engine::instantiate(engine::Template::fromJson(engine::Json::parse(json), "test"), nullptr,
                               {.position = place});
  }
  static DataUnitRef data(RES_type kind) { return std::make_shared<DataUnit>(DataUnit{.type = {kind, 0}, .level = 1}); }
};

TEST_F(SpecialBrainsTest, AFighterFliesAmongPlacesUpRightAndFires) {
  const auto view = make(R"({ "name": "View", "components": { "CameraController": { "cameraMain": "Camera" } },
      "children": [{ "name": "Camera", "components": { "Camera": { "size": 20 } } }] })",
                         {0, 15});
  const auto plane = make(R"({ "name": "Plane",
      "components": { "Body": {}, "BoxCollider": { "size": [4, 2] }, "AIFighterPlane": {},
        "FighterPlane": { "baseController": ".", "BarrelPoint": "Point", "BarrelRot": "Gun" } },
      "children": [{ "name": "Gun" }, { "name": "Point" },
        { "name": "Figure", "components": { "Skeleton": { "data": "Rig/Tinpot" } },
          "children": [{ "include": "Skills/Tinpot/Stones" }] }] })",
                          {60, 20})
                         ->get<FighterPlane>();
  // No brain is passed here, unlike in the ship's test, because the plane's JSON has an
  // AIFighterPlane component of its own and names itself, ".", as baseController.
  plane->Initialized(plainStats(), data(RES_type::Char_Enemy), ETeam::Enemy, -1, nullptr);

  LevelBase& level = engine::World::create("Level").add<LevelBase>();
  LevelManager::Instance()->currentLevel = &level;
  level.SetPlayer(&spawn({.type = {RES_type::Char_Player, 0}, .x = -20}));

  const engine::Rect seen = view->get<CameraController>()->cameraMain->visible();
  // Reaches from the centre of the view to its largest corner: a view from (-10, 5) to (10, 25)
  // would give (0, 15) to (10, 25).
  const engine::Rect quarter{seen.center(), seen.max};
  int ways = 0;
  engine::Vec2 goal;
  for (int i = 0; i < 60 * 15; ++i) {
    frames(1);
    if (plane->timer > 1) {
      EXPECT_LT(plane->BarrelPoint->position().x, plane->BarrelRot->position().x);
    }
    // Changes of target are counted, not different places: A, B and then A again make three.
    if (plane->currentTargetMove == goal) continue;
    goal = plane->currentTargetMove;
    EXPECT_TRUE(quarter.contains(goal));
    ++ways;
  }
  EXPECT_GT(ways, 3);
  EXPECT_TRUE(quarter.contains(plane->object().position()));
  EXPECT_GT(plane->turnAttack, 2);
}

TEST_F(SpecialBrainsTest, AShipComesInStopsAndFiresAfterItsDelay) {
  const auto ship = make(R"({ "name": "Ship", "include": "Tanks/Parts/Tank",
      "components": { "Body": { "gravityScale": 5 },
        "BossShip": { "moveSpeed": 500, "DistanceMoves": 20, "animIdle": "Idle", "animIdleIn": "Idle" } },
      "change": { "Figure": { "components": { "Skeleton": { "data": "Rig/Tinpot" } } },
                  "Skills": { "children": [{ "include": "Skills/Tinpot/Stones" }] } } })",
                         {50, 2.1f})
                        ->get<BossShip>();
  AITankShip& brain = engine::World::create("AITankShip").add<AITankShip>();
  ship->Initialized(plainStats(), data(RES_type::Char_Boss), ETeam::Enemy, -1, &brain);
  ship->spawnTime = ship->actionTime = 0;
  spawn({.type = {RES_type::Char_Player, 0}, .x = 5});

  ship->OnIntroIn(0.5f, 3, nullptr);
  frames(60 * 4);
  // The ship was placed at x = 50 and has a DistanceMoves of 20, so it should halt near 50 - 20 =
  // 30.
  EXPECT_NEAR(ship->object().position().x, 30, 2);
  EXPECT_EQ(ship->horizontalMove, 0);

  // Attacks made on the way in are wiped from the count, so that it tells only of the new delay:
  // none after 60 frames, at least one after 240.
  ship->delayAction = 2;
  ship->turnAttack = 0;
  frames(60);
  EXPECT_EQ(ship->turnAttack, 0);
  frames(60 * 3);
  EXPECT_GT(ship->turnAttack, 0);

  // The next stage doesn't send it on.
  const float stop = ship->targetMove.x;
  // A target reckoned anew from where the ship now lies would be about 30 - 20 = 10, so an
  // unchanged one shows that it stays.
  ship->Initialized(plainStats(), data(RES_type::Char_Boss), ETeam::Enemy, -1, &brain);
  EXPECT_EQ(ship->targetMove.x, stop);
  const int health = ship->CurrentHealth();
  ship->UpdateHealth(health * 2, false, 0, 0);
  EXPECT_EQ(ship->CurrentHealth(), health);
  EXPECT_FALSE(ship->IsDeath);
}

}
