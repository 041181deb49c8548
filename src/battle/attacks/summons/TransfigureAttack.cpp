/*
 * Watches its unit's health and, below a set share, has the unit fire this skill, which swaps it
 * for another unit. CheckTransfigure sets the change going, OnShootRoutine waits out the delay,
 * and Transfigure creates the heir, hands things over and takes the old unit out of play. While
 * isChanging is set no second change begins, and an interrupt clears it; isTransfigured stays set
 * once the swap is made.
 */
#include "battle/attacks/summons/TransfigureAttack.h"

#include "battle/attacks/Battlefield.h"
#include "battle/levels/LevelBase.h"
#include "battle/levels/LevelManager.h"
#include "battle/units/BaseDroneTank.h"
#include "data/DataManager.h"
#include "engine/Numbers.h"
#include "engine/physics/Body.h"

DESCRIBE(TransfigureAttack, BaseAttack, percentHealth, pathLoad, isImmortalInChange, damageXValue)

using engine::toInt;

void TransfigureAttack::InitAttack(BaseCharacter& owner, int place, float cooldown, int myLayer,
                                   engine::LayerMask targets) {
  BaseAttack::InitAttack(owner, place, cooldown, myLayer, targets);
  WatchHealth();
}

// A hit that takes all its health kills it in its first shape.
void TransfigureAttack::CheckTransfigure() {
  if (!baseCharacter || !isUnlock || isTransfigured || isChanging || baseCharacter->IsDeath) return;
  const int health = baseCharacter->CurrentHealth();
  // With 1000 health and percentHealth 0.5, 499 starts the change and 500 does not.
  if (health < 1 || health >= toInt(percentHealth * static_cast<float>(baseCharacter->stats->health))) return;
  // Set before the calls below, so that a health change they might cause finds it and returns.
  isChanging = true;
  // The factor is the part of a hit that gets through, so 0 lets nothing through.
  if (isImmortalInChange) baseCharacter->HoldDmgReduce(*this, 0);
  baseCharacter->OnAutoSkill(index);
}

engine::Routine TransfigureAttack::OnShootRoutine(bool, ProjectileInfor) {
  PlayFXChannelling();
  co_await engine::Seconds(firstDelay);
  while (baseCharacter->spawnTime > 0) co_await engine::NextFrame();  // a tank is held while a boss shows himself
  if (CanAttack() && !isTransfigured && !battlefield::isOver()) Transfigure();
}

void TransfigureAttack::Transfigure() {
  BaseCharacter& owner = *baseCharacter;
  PlaySFXShoot();
  isTransfigured = true;

  BaseCharacter& heir = SpawnHeir();
  // Has to come before EndHiddenStats, or the effects meant for the heir would end with the rest.
  heir.InheritHiddenStats(owner);
  owner.EndHiddenStats();  // those of its skills; all others have gone over to the heir
  // Scaled before Initialized receives the stats: 40 damage with a factor of 1.5 becomes 60.
  owner.stats->damage = toInt(damageXValue * static_cast<float>(owner.stats->damage));
  heir.Initialized(owner.stats, owner.Data, owner.Team, owner.DicMove, owner.baseController);
  heir.SetPace(owner.baseSlowPercent);
  heir.CharacterScale(1);
  // Moved and not copied, so that the old unit no longer holds the callbacks when it is marked
  // dead below.
  heir.OnDeath = std::exchange(owner.OnDeath, {});
  // Comes after Initialized, so that the set-up cannot overwrite the health carried over.
  heir.SetHealth(owner.CurrentHealth());

  owner.IsDeath = true;  // for all who still aim at it or follow it
  owner.object().hide();
  if (const auto drone = std::exchange(owner.baseDroneTank, nullptr)) drone->object().destroy();
  if (const auto level = LevelManager::Instance()->currentLevel) level->Replace(owner, heir);
}

BaseCharacter& TransfigureAttack::SpawnHeir() const {
  constexpr engine::Vec2 Leap{0, 5};
  const BaseCharacter& owner = *baseCharacter;
  const engine::Object& old = owner.object();
  BaseCharacter& heir =
      *DataManager::SpawnCharacter(pathLoad, old.parent(), old.position() + Leap)->get<BaseCharacter>();
  heir.RbBody->setGravityScale(owner.RbBody->gravityScale());
  return heir;
}
