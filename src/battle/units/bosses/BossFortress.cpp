/*
 * Keeps the boss's attack range equal to its distance from the player. Initialized passes NewAI on
 * in place of the offered controller, and onStep renews the range after the base's step, though
 * only while the game is being played.
 */
#include "battle/units/bosses/BossFortress.h"

#include "battle/attacks/Battlefield.h"
#include "battle/control/BaseController.h"
#include "data/GameManager.h"

DESCRIBE(BossFortress, BaseEnemy, NewAI)

void BossFortress::Initialized(std::shared_ptr<Stats> unitStats, DataUnitRef dataUnit, ETeam teamId, int dicMove,
                               engine::Ref<BaseController>) {
  BaseEnemy::Initialized(std::move(unitStats), std::move(dataUnit), teamId, dicMove, NewAI);
}

void BossFortress::onStep() {
  BaseEnemy::onStep();
  SetRangeAttack();
}

void BossFortress::SetRangeAttack() {
  if (GameManager::Instance()->gameState != GameState::PLAYING) return;
  constexpr float FarAway = 1000;  // in each of the three directions
  const engine::Vec2 here = object().position();
  const auto player = battlefield::player();
  // Without a player the range is huge instead: about 1732 for a boss at the origin.
  attackRange =
      player ? here.distance(player->object().position()) : std::hypot(here.distance({FarAway, FarAway}), FarAway);
}
