/*
 * Sets up a tower from the commander tables and answers for its health. The rank points pick the
 * row for damage and health, the tank set-up takes over with direction 0, so that the drive gives
 * no push, and then the skills are unlocked.
 */
#include "battle/units/CommanderTower.h"

#include "battle/attacks/BaseAttack.h"
#include "data/DataManager.h"
#include "engine/animation/Tween.h"
#include "engine/Numbers.h"
#include "records/tables/DataCommanderTowerSO.h"

DESCRIBE(CommanderTower, BaseTank, LisHiddenStatsTest)

void CommanderTower::InitCommanderTower(int rankPoint, DataUnitRef dataUnit, ETeam teamId, int,
                                        engine::Ref<BaseController> controller) {
  const auto numbers = std::make_shared<Stats>();
  const DataCommanderTowerSO& towers = *DataManager::Instance()->DBCommanderTowerSO;
  // With an empty table the stats keep their defaults, and no row is looked up.
  if (!towers.RankPoint.empty()) {
    const std::size_t row = towers.GetIndex(rankPoint);
    numbers->damage = towers.DamageTower.at(row);
    numbers->health = towers.HpTower.at(row);
  }
  // One effect per type: a later entry replaces an earlier one.
  for (const HiddenStatsRef& effect : LisHiddenStatsTest) numbers->DicHiddenStats[effect->hiddenType] = {effect};

  Initialized(numbers, std::move(dataUnit), teamId, 0, controller);
  for (const auto& skill : skillCf) skill->InitUnlockAttack(true);
  for (const auto& skill : autoSkillCf) skill->InitUnlockAttack(true);
}

float CommanderTower::GetHealthPercentage() const {
  return stats->health > 0 ? static_cast<float>(CurrentHealth()) / static_cast<float>(stats->health) : 0;
}

bool CommanderTower::IsHealthLeftThan(float percentage) const {
  // Strictly less: of 1000 health at 0.5, 499 passes and 500 doesn't.
  return static_cast<float>(stats->health) * percentage > static_cast<float>(CurrentHealth());
}

void CommanderTower::ReduceHealthPercentage(float percentage, bool andDead) {
  const auto captured = static_cast<float>(CurrentHealth());
  const float loss = percentage * static_cast<float>(stats->health);
  // The loss is a share of full health, counted from the health at the call: 800 of 1000 with 0.3
  // sinks to 500.
  const auto wear = [this, captured, loss](float share) { CurrentHealth(engine::toInt(captured - loss * share)); };
  engine::tween::value(*this, 0, 1, 1, wear).onComplete([this, andDead] {
    if (!andDead) return;
    CurrentHealth(0);
    Death(true, 0);
  });
}
