#include "battle/levels/LevelManager.h"
#include "data/DataManager.h"
#include "engine/Engine.h"
#include "engine/Scenes.h"
#include "framework/GameManager.h"

namespace {

// Until there is a main menu, whoever leaves a battle is in the next one: the newest that is open.
class BattleAfterBattle : public engine::Component {
  DESCRIBED(BattleAfterBattle)

  void onFrame() override {
    LevelManager& levels = *LevelManager::Instance();
    if (levels.currentLevel) return;
    GameManager::Instance()->gameMode = GameMode::Campain;
    levels.StartLevel(DataManager::Instance()->DbCampain->Level, ELevelDiff::Easy);
  }
};
REGISTER_TYPE(BattleAfterBattle)
void BattleAfterBattle::describe(engine::TypeBuilder<BattleAfterBattle>& type) {
  type.base<engine::Component>();
}

}

int main() {
  engine::Engine::start({});
  for (const auto game = engine::Scenes::load(1); !game->done() && !engine::Engine::quitting();)
    engine::Engine::frame();
  if (!engine::Engine::quitting()) engine::World::create("Battles").add<BattleAfterBattle>();
  engine::Engine::run();
  engine::Engine::end();
}
