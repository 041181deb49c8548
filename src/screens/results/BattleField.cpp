/*
 * Fills the picture of a campaign level with its land, the player's current tank, and foes from
 * the end of the enemy list.
 */
#include "screens/results/BattleField.h"

#include "battle/levels/LevelCampain1.h"
#include "data/DataManager.h"
#include "screens/campaign/LandUi.h"
#include "widgets/tanks/FigureUi.h"

DESCRIBE(BattleField, engine::Component, land, tank, foes)

void BattleField::Show(int level, int mostFoes) {
  land->ShowLevel(level);
  const auto unit = DataManager::Instance()->GetCurrentDataUnit();
  tank->ShowTank(unit->type, unit->skin);
  std::vector<DataTypeResource> enemies = LevelCampain1::EnemiesOf(level);
  for (const auto& foe : foes) {
    // With five enemies, three places and mostFoes 2, the fifth and fourth appear and the last
    // place is hidden.
    const bool isHere = !enemies.empty() && mostFoes-- > 0;
    foe->object().setActive(isHere);
    if (!isHere) continue;
    foe->ShowFoe(enemies.back());
    enemies.pop_back();
  }
}
