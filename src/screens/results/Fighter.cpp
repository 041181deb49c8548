#include "screens/results/Fighter.h"

#include "battle/levels/LevelBase.h"
#include "battle/levels/LevelManager.h"
#include "battle/units/BaseCharacter.h"
#include "engine/animation/Tween.h"
#include "engine/drawing/Graphic.h"
#include "widgets/tanks/FigureUi.h"

DESCRIBE(Fighter, engine::Component, tank)

void Fighter::onEnabled() {
  const auto levels = LevelManager::Instance();
  const DataUnitRef fought = levels->PlayersTank();
  tank->ShowTank(fought->type, fought->skin);
  if (levels->currentLevel && levels->currentLevel->player) LeaveField(levels->currentLevel->player->object());
}

void Fighter::LeaveField(engine::Object& unit) {
  constexpr float Time = 0.25f;  // seconds in which the window opens before it
  const auto all = unit.get<engine::Group>();
  if (all) engine::tween::fade(*all, 0, Time).onComplete([all] { all->object().hide(); });
}
