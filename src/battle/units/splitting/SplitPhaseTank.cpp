/*
 * Changes a living unit over to its second phase when its OnSwitchPhase2 signal goes off. Speed
 * and looks come first, then skills, then colliders; what has no replacement set stays as it was.
 */
#include "battle/units/splitting/SplitPhaseTank.h"

#include "battle/attacks/BaseAttack.h"
#include "battle/units/BaseTank.h"
#include "engine/animation/Skeleton.h"
#include "engine/physics/Collider.h"

DESCRIBE(SplitPhaseTank, engine::Component, moveSpeed, attackSkillNews, colReplace, isDestroyColOld, colOld, figure)

void SplitPhaseTank::onStarted() {
  _baseChar = object().get<BaseCharacter>();
  if (!_baseChar) return;
  // Other listeners are dropped here, so one that is to stay must be added after this has started.
  _baseChar->OnSwitchPhase2.clear();
  _baseChar->OnSwitchPhase2.add(this, &SplitPhaseTank::SwithToPhase2);
}

// A hit that kills leaves it below half too, and a wreck must not get a body again.
void SplitPhaseTank::SwithToPhase2() {
  if (_baseChar->IsDeath) return;
  SetValueTank();
  UpdateAttack();
  SetCollider();
}

void SplitPhaseTank::SetValueTank() {
  _baseChar->moveSpeed = moveSpeed;
  if (const auto tank = _baseChar.as<BaseTank>()) tank->ownMoveSpeed = moveSpeed;  // more push, and the same motors
  if (!figure) return;
  _baseChar->skeletonAnimation->setData(figure);
  _baseChar->HideSlots();
}

void SplitPhaseTank::UpdateAttack() {
  if (attackSkillNews.empty()) return;
  _baseChar->skillCf = attackSkillNews;
  // The old index may lie beyond the end of a shorter new list.
  _baseChar->indexAttack = 0;
  _baseChar->InitCBAttack();
  _baseChar->InitSkill();
}

void SplitPhaseTank::SetCollider() {
  // Without a replacement the old colliders stay on, even if isDestroyColOld is set, so the unit
  // keeps a shape.
  if (!colReplace) return;
  colReplace->object().show();
  colReplace->switchOn(true);
  if (!isDestroyColOld) return;
  for (const auto& old : colOld) old->switchOn(false);
}
