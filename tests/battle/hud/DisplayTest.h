/*
 * Builds a running battle by hand for the tests of the battle display, without LevelManager's
 * StartLevel. The constructor makes ground, level and display before it calls spawn, which needs
 * the level as the tank's parent and takes the controller from the display. The state turns to
 * PLAYING only once the tank exists. Tests then steer through driver and read the results from
 * tank, display and the singleton managers.
 */
#pragma once

#include <gmock/gmock.h>

#include "battle/hud/UiCampainGameplay.h"
#include "battle/levels/LevelBase.h"
#include "battle/levels/LevelManager.h"
#include "battle/units/BaseTank.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "driver/Driver.h"
#include "engine/physics/GroundCollider.h"
#include "framework/ui/UIManager.h"
#include "progression/TutorialManager.h"

// The whole game with the campaign's display over level ground, and the player's tank on it.
class DisplayTest : public testing::Test {
 protected:
  DisplayTest() : driver({.scene = 1}) {
    TutorialManager::Instance()->EndTutCampain();
    engine::Object& ground = engine::World::create("Ground");
    ground.setLayer(engine::Layers::named("Ground"));
    ground.add<engine::GroundCollider>().setPoints({{-500, 0}, {500, 0}});
    LevelManager::Instance()->MoveForwardRate = LevelManager::Instance()->MoveBackwardRate = 1.8f;
    LevelManager::Instance()->currentLevel = &engine::World::create("Level").add<LevelBase>();
    display = screens().ShowUI<UiCampainGameplay>(UIName::GameplayCampain);
    LevelManager::Instance()->display = display;
    spawn(1);
    game().gameState = GameState::PLAYING;
    driver.run(1.2f);  // nothing moves or is hurt in its first second
  }

  // The player's tank, at this level.
  void spawn(int level) {
    // A copy, so that the level set here doesn't get into the hub's own record of the tank.
    const auto data = std::make_shared<DataUnit>(*hub().GetCurrentDataUnit());
    data->level = level;
    const auto stats = std::make_shared<Stats>();
    stats->InitDefault();
    tank = hub().SpawnCharacter(*data, &LevelManager::Instance()->currentLevel->object(), {0, 2.1f})->get<BaseTank>();
    tank->SetGravityScale(5);
    tank->Initialized(stats, data, ETeam::Friendly, 1, display->playerController);
    display->InitBaseCharacter(*tank);
  }

  static DataManager& hub() { return *DataManager::Instance(); }
  static GameManager& game() { return *GameManager::Instance(); }
  static UIManager& screens() { return *UIManager::Instance(); }
  float x() const { return tank->object().position().x; }
  float aim() const { return tank->TargetShoot->localPosition().y; }

  // Declared first, so it is constructed before the constructor's body uses any manager and
  // destroyed after the two references below.
  Driver driver;
  engine::Ref<UiCampainGameplay> display;
  engine::Ref<BaseTank> tank;
};
