#include "screens/results/Fighter.h"

#include "battle/levels/LevelBase.h"
#include "battle/levels/LevelManager.h"
#include "battle/units/BaseCharacter.h"
#include "engine/animation/Tween.h"
#include "engine/drawing/Graphic.h"
#include "widgets/tanks/FigureUi.h"

DESCRIBE(Fighter, engine::Component, tank)

void Fighter::onEnabled() {
  const DataUnitRef fought = LevelManager::Instance()->PlayersTank();
  tank->ShowTank(fought->type, fought->skin);
  start(LeaveField());
}

// At the last hit the window is only loaded, and hidden again in the same frame. The tank stays until it opens.
engine::Routine Fighter::LeaveField() {
  constexpr float Time = 0.25f;  // seconds in which the window opens before it
  co_await engine::NextFrame();
  const auto level = LevelManager::Instance()->currentLevel;
  if (!level || !level->player) co_return;
  const auto all = level->player->object().get<engine::Group>();
  if (all) engine::tween::fade(*all, 0, Time).onComplete([all] { all->object().hide(); });
}
