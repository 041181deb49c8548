/*
 * Turns the battle's kill count into damage for a friendly unit. Each frame catches up with the
 * kills one by one, and each adds to `collected`. Apply then replaces the old share by one worked
 * out from the base damage.
 */
#include "battle/hiddenstats/HS_DamageOnKill.h"

#include "battle/attacks/Battlefield.h"
#include "battle/levels/LevelManager.h"
#include "battle/units/BaseCharacter.h"
#include "engine/Numbers.h"

DESCRIBE(HS_DamageOnKill, BaseHiddenStats)

void HS_DamageOnKill::Initialize(HiddenStatsRef effect, BaseCharacter& unit) {
  BaseHiddenStats::Initialize(std::move(effect), unit);
  // In a tournament the kills so far are skipped; elsewhere a new effect counts from 0 and catches
  // up.
  if (battlefield::isTournament()) totalEnemyCurrent = LevelManager::Instance()->TotalEnemyKill;
}

void HS_DamageOnKill::SetOwner(BaseCharacter& unit) {
  BaseHiddenStats::SetOwner(unit);
  // Must be read while no share of this effect is in the unit's damage, or the bonus would feed on
  // itself.
  baseDamage = unit.stats->damage;
}

void HS_DamageOnKill::UpdateHiddenStats() {
  BaseHiddenStats::UpdateHiddenStats();
  if (owner->Team != ETeam::Friendly) return;  // the count is of the player's enemies
  for (; totalEnemyCurrent < LevelManager::Instance()->TotalEnemyKill; ++totalEnemyCurrent) OnActionHiddenStats();
}

// The next frame stops the visual again, so each kill shows one burst.
void HS_DamageOnKill::OnActionHiddenStats() {
  if (!CheckActive()) return;
  PlayVFX_Visual();
  collected += hiddenStats->amount;
  Apply();
}

void HS_DamageOnKill::Apply() {
  const int grown = engine::toInt(collected * static_cast<float>(baseDamage));
  // Just the difference is added: with a base of 100 and 0.25 a kill, the second kill raises the
  // share from 25 to 50 and adds 25.
  owner->stats->damage += grown - share;
  share = grown;
}

void HS_DamageOnKill::OnEndHiddenStats() {
  if (owner) LetGo();
  collected = 0;
}

void HS_DamageOnKill::LetGo() {
  // `collected` stays, so that GoOn can work out the share anew from the next unit's damage.
  owner->stats->damage -= std::exchange(share, 0);
}
