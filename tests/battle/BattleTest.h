/*
 * Sets up a battle without playing a level: the constructor makes the managers, the game's
 * registry of hidden effects and a flat ground, then declares the game to be playing. A test
 * derives from this class and calls spawn, which gets an object from the hub, gives it a
 * controller if the test brought none, and initializes the tank with its stats and side.
 */
#pragma once

#include "battle/control/BaseController.h"
#include "battle/hiddenstats/HiddenStatsManager.h"
#include "battle/levels/LevelBase.h"
#include "battle/levels/LevelManager.h"
#include "battle/units/BaseTank.h"
#include "data/PlayerTest.h"
#include "engine/physics/Body.h"
#include "engine/physics/GroundCollider.h"
#include "engine/physics/Physics.h"
#include "framework/audio/AudioManager.h"

// A battle under way on level ground, with nobody in it yet.
class BattleTest : public PlayerTest {
 protected:
  BattleTest() {
    engine::Object& managers = engine::World::create("Battle");
    managers.add<AudioManager>();
    engine::instantiate(engine::Template::load("Managers/HiddenStats"));
    LevelManager& levels = managers.add<LevelManager>();
    levels.MoveForwardRate = levels.MoveBackwardRate = 1.8f;

    engine::Object& earth = engine::World::create("Ground");
    earth.setLayer(engine::Layers::named("Ground"));
    earth.tag = "Ground";
    ground = &earth.add<engine::GroundCollider>();
    // One straight line at height 0, and spawn puts its units at 2.1 above it. A test that places
    // a unit beyond 300 to either side has no ground under it.
    ground->setPoints({{-300, 0}, {300, 0}});
    GameManager::Instance()->gameState = GameState::PLAYING;
  }

  engine::Ref<engine::GroundCollider> ground;

  struct Kind {
    DataTypeResource type;
    std::shared_ptr<Stats> stats;
    ETeam team = ETeam::Friendly;
    float x = 0;
    int level = 1;
  };
  // On its wheels, and past the second in which nothing can hurt it. Without a brain it does what the test says.
  static BaseTank& spawn(const Kind& kind, engine::Ref<BaseController> brain = nullptr) {
    const auto data = std::make_shared<DataUnit>(DataUnit{.type = kind.type, .level = kind.level});
    const auto object = hub().SpawnCharacter(*data, nullptr, {kind.x, 2.1f});
    BaseTank& tank = *object->get<BaseTank>();
    const int facing = kind.team == ETeam::Friendly ? 1 : -1;
    if (!brain) brain = &object->add<BaseController>();
    tank.Initialized(kind.stats ? kind.stats : plainStats(), data, kind.team, facing, brain);
    tank.CharacterScale(1);
    if (kind.team == ETeam::Friendly) tank.SetGravityScale(5);
    tank.spawnTime = tank.actionTime = 0;
    return tank;
  }

  // A new record at every call, so two tanks spawned without stats of their own don't start from a
  // shared one.
  static std::shared_ptr<Stats> plainStats() {
    auto stats = std::make_shared<Stats>();
    stats->InitDefault();
    return stats;
  }
};
