#pragma once

#include "data/DataManager.h"
#include "data/GameManager.h"
#include "engine/Template.h"
#include "support/EngineTest.h"

// The player's managers as the game has them, for a new player.
class PlayerTest : public engine::EngineTest {
 protected:
  PlayerTest() { begin(); }

  // The game is closed and started again.
  static void restart() {
    engine::Engine::end();
    engine::Engine::start({.window = false, .sound = false, .seed = 2});
    begin();
  }

  static DataManager& hub() { return *DataManager::Instance(); }

 private:
  static void begin() {
    engine::World::create("Game").add<GameManager>();
    engine::instantiate(engine::Template::load("Managers/Player"));
    engine::Engine::frame();
  }
};
