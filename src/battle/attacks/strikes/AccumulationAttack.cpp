/*
 * Charges a blast with the health that the unit loses. `CheckBoomUpdate` measures the loss and
 * lights lamps for it, and the last lamp sets `isBoom`. `OnAutoAttack` then asks for the skill,
 * whose routine grows a ring that hurts units as it reaches them. When the ring ends, the lamps
 * and counters start over from the health of that moment. `isUp` keeps new measurements away while
 * lamps are changing.
 */
#include "battle/attacks/strikes/AccumulationAttack.h"

#include "battle/units/BaseTank.h"
#include "engine/At.h"
#include "engine/Numbers.h"
#include "engine/physics/Physics.h"
#include "engine/Time.h"

DESCRIBE(AccumulationAttack, BaseAttack, objLight, perCentHPBoom, exBoom, valueFirst, valueScale, arenaRadius,
         timeScaleArena, forceKnockBack, easeScale, tick)

using engine::Seconds;

void AccumulationAttack::InitAttack(BaseCharacter& owner, int place, float cooldown, int myLayer,
                                    engine::LayerMask targets) {
  BaseAttack::InitAttack(owner, place, cooldown, myLayer, targets);
  HPRemain = owner.stats->health;
  CheckBoomUpdate();
  WatchHealth();
}

void AccumulationAttack::Interrupt() {
  // The ring stops first, or a later step of it would go on dealing damage after `EndRing` has
  // cleared the list of units hit.
  ring.stop();
  EndRing();
  isUp = isBoom = false;
  for (const auto& light : objLight) light->hide();
}

// ---- The lights

void AccumulationAttack::CheckBoomUpdate() {
  if (isUp) return;
  const int health = baseCharacter->CurrentHealth();
  // `HPRemain` is the highest health since the last start, capped at the full health. The loss is
  // measured from there, not from the previous call.
  HPRemain = std::min(std::max(HPRemain, health), baseCharacter->stats->health);
  if (health < HPRemain) ShowLightInTank(HPRemain - health);
}

void AccumulationAttack::ShowLightInTank(int lost) {
  const int HPBoom = engine::toInt(perCentHPBoom * static_cast<float>(baseCharacter->stats->health));
  if (HPBoom <= 0 || objLight.empty()) return;
  // With a quarter of 1000 health as the goal, a loss of 125 fills half. Of 4 lamps that lights 2,
  // so `last` is 1. More loss than the goal counts as full.
  const float filled = std::min(1.0f, static_cast<float>(lost) / static_cast<float>(HPBoom));
  const int last = engine::toInt(filled * static_cast<float>(objLight.size())) - 1;
  // Too small a loss gives -1, which is also the value for no lamp lit, so nothing starts.
  if (last != previousObj) start(ShowCountLight(last));
}

// Lights one lamp after the other for the health that was lost. Healing puts none of them out.
engine::Routine AccumulationAttack::ShowCountLight(int current) {
  isUp = true;
  const int from = previousObj;
  for (int i = from + 1; i <= current; ++i) {
    engine::at(objLight, i)->show();
    // The new lamps share `tick` between them, so lighting three takes as long as lighting one.
    co_await Seconds(tick / static_cast<float>(current - from));
  }
  previousObj = current;
  isUp = false;
  if (current + 1 == std::ssize(objLight)) isBoom = true;
}

engine::Routine AccumulationAttack::HideCountLight() {
  isUp = true;
  for (std::size_t i = objLight.size(); i-- > 0;) {
    objLight[i]->hide();
    // A single lamp would otherwise divide by zero.
    co_await Seconds(objLight.size() > 1 ? tick / static_cast<float>(objLight.size() - 1) : 0);
  }
  isUp = false;
}

// ---- The blast

void AccumulationAttack::OnAutoAttack() {
  if (isBoom) CanBoom();
}

void AccumulationAttack::CanBoom() {
  // Asked before `isBoom` is cleared, so a blast that may not fire yet stays ready for the next
  // call.
  if (!MayFireByItself()) return;
  isBoom = false;
  baseCharacter->OnAutoSkill(index);
}

engine::Routine AccumulationAttack::OnShootRoutine(bool, ProjectileInfor infor) {
  // Kept in the object because the ring's steps still need it after this routine has ended.
  projectileInfor = infor;
  co_await Seconds(firstDelay);
  StartBoom();
}

void AccumulationAttack::StartBoom() {
  if (!exBoom) return;
  PlaySFXShoot();
  exBoom->show();
  exBoom->setLocalScale({valueFirst, valueFirst});
  ring.stop();
  ring = engine::tween::scale(*exBoom, valueScale, timeScaleArena)
             .ease(easeScale)
             .onStep([this] { Boom(); })
             .onComplete([this] { OnEndBoom(); });
}

void AccumulationAttack::Boom() {
  // The reach grows beside the picture's scale: a radius of 10 over 0.5 seconds adds 0.4 in a
  // frame of 0.02. With no duration the whole radius is added at once.
  currentArena += timeScaleArena > 0 ? arenaRadius * engine::Time::frame() / timeScaleArena : arenaRadius;
  OverLapCol();
}

void AccumulationAttack::OverLapCol() {
  for (const auto& collider : engine::Physics::allInCircle(exBoom->position(), currentArena, layerDetect)) {
    const auto unit = collider ? collider->object().getAbove<BaseCharacter>() : nullptr;
    // The growing circle finds the same units again at each step, and the list lets each be hit
    // once per blast. One that can't take damage yet isn't listed, so a later step may still hit
    // it.
    if (!unit || std::ranges::count(listIctd, unit) || !unit->CanTakeDamage()) continue;
    listIctd.push_back(unit);
    const engine::Vec2 away{unit->object().position().x - object().position().x, 0};
    unit->TakeDamage(BulletInfor(projectileInfor).damage, away, KnockBackOn(*unit), false);
  }
}

// The players' tanks stand firm, and what is no tank is only nudged.
float AccumulationAttack::KnockBackOn(const BaseCharacter& unit) const {
  constexpr float Nudge = 5;
  if (!dynamic_cast<const BaseTank*>(&unit)) return unit.DicMove != 0 ? Nudge : 0;
  return unit.Data->type.resType == RES_type::Char_Player ? 0 : forceKnockBack;
}

void AccumulationAttack::OnEndBoom() {
  HideAllLightInTank();
  EndRing();
  // The loss so far is spent, and the next blast needs a fresh one.
  HPRemain = baseCharacter->CurrentHealth();
}

void AccumulationAttack::EndRing() {
  if (exBoom) exBoom->hide();
  listIctd.clear();
  previousObj = -1;
  currentArena = 0;
}
