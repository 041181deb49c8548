/*
 * Gives the effects on a unit their common ground: it binds a record to an owner, decides whether
 * an effect may start, and runs its visual. Initialize has to come first, because the checks and
 * the health sum read the record and owner that it stores. From then on each frame turns isPlayVFX
 * into play or stop, and switching the component off ends the effect through the virtual
 * OnEndHiddenStats.
 */
#include "battle/hiddenstats/BaseHiddenStats.h"

#include "battle/attacks/Battlefield.h"
#include "battle/units/BarCharacter.h"
#include "battle/units/BaseCharacter.h"
#include "data/GameManager.h"
#include "engine/drawing/Particles.h"
#include "engine/Random.h"
#include "framework/ui/Localized.h"

DESCRIBE(BaseHiddenStats, engine::Component, hiddenStats, VFX_Visual)

void BaseHiddenStats::Initialize(HiddenStatsRef effect, BaseCharacter& unit) {
  // The old effect ends while the old record and owner are still in place; later, its change would
  // be taken from the wrong unit.
  if (owner) OnEndHiddenStats();
  isActive = false;
  hiddenStats = std::move(effect);
  SetOwner(unit);
}

void BaseHiddenStats::SetOwner(BaseCharacter& unit) {
  owner = &unit;
}

// The routines that would take the effect's change back end when it is switched off, so this does it for them.
void BaseHiddenStats::onDisabled() {
  if (owner) OnEndHiddenStats();
}

void BaseHiddenStats::OnPlayVFX() {
  // Death hides the visual even while isPlayVFX is still set.
  isPlayVFX && !(owner && owner->IsDeath) ? PlayVFX_Visual() : StopVFX_Visual();
}
void BaseHiddenStats::PlayVFX_Visual() {
  // A visual that has run out by itself is started again as long as it is wanted.
  if (VFX_Visual && (!std::exchange(isShown, true) || !VFX_Visual->isPlaying())) VFX_Visual->play();
}
void BaseHiddenStats::StopVFX_Visual() {
  if (VFX_Visual && std::exchange(isShown, false)) VFX_Visual->stop();
}

void BaseHiddenStats::SpawnText(std::string_view key) const {
  if (owner->barCharacter)
    owner->barCharacter->ActiveEffectMessage(Localized(key), battlefield::aimOf(*owner).position());
}

bool BaseHiddenStats::CheckActive() const {
  if (!owner || owner->IsDeath || isActive || GameManager::Instance()->gameState != GameState::PLAYING) return false;
  if (hiddenStats->conditionType != EHiddenSkillCondition::HpRemaining) return true;
  const auto health = static_cast<float>(owner->CurrentHealth());
  // With a conditionValue of 0.25, a unit of 100 health passes at 25 but not at 26.
  return health / static_cast<float>(owner->stats->health) <= hiddenStats->conditionValue;
}

bool BaseHiddenStats::OnRate() const {
  return engine::Random::shared().fraction(0, 1) <= hiddenStats->conditionRate;
}

float BaseHiddenStats::ValueHpWithType(int typeHp) const {
  const int current = owner->CurrentHealth();
  const int whole = typeHp != 0 ? owner->stats->health : owner->stats->health - current;
  // At 40 of 100 health and a share of 0.5, type 0 gives 40 + 30 = 70 and the others 40 + 50 = 90.
  // Nothing here caps the result at full health.
  const float raise = hiddenStats->isPercent ? hiddenStats->amount * static_cast<float>(whole) : hiddenStats->amount;
  return raise + static_cast<float>(current);
}
