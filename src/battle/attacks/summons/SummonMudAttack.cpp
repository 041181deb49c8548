/*
 * Sets copies of `bullet` in a row that begins half its width to the left of the target, then
 * starts a routine that adds creatures along the same stretch. The place is fixed at the call, so
 * the creatures come up there even if the target has moved on.
 */
#include "battle/attacks/summons/SummonMudAttack.h"

#include "battle/attacks/Battlefield.h"
#include "battle/units/BaseCharacter.h"
#include "engine/Numbers.h"

DESCRIBE(SummonMudAttack, BaseAttack, width, distance, characterSpawn, valueSpawnCharacter, timeFirstDelaySpawn,
         timeDelaySpawn, CallSpaceAttack)

using engine::Vec2;

void SummonMudAttack::CallSpaceAttack() {
  if (!targetAtk || !CanAttack()) return;
  PlayFXFire(AnyBullet);
  const Vec2 from = targetAtk->object().position() - Vec2{width / 2, 0};
  // Width 10 and distance 2 give five copies, at 0, 2, 4, 6 and 8 from the left end; a distance of
  // 0 gives none.
  const int count = distance > 0 ? engine::toInt(width / distance) : 0;
  for (int i = 0; i < count; ++i)
    battlefield::spawn(bullet, GetPointGround(from + Vec2{distance * static_cast<float>(i), 0}));
  CallCharacter(from);
}

void SummonMudAttack::CallCharacter(Vec2 from) {
  listBaseCharSpawn.clear();
  // Ends a row still being raised, which would otherwise go on filling the list just emptied.
  corIECallCharacter.stop();
  if (characterSpawn) corIECallCharacter = start(IECallCharacter(from));
}

engine::Routine SummonMudAttack::IECallCharacter(Vec2 from) {
  co_await engine::Seconds(timeFirstDelaySpawn);
  for (int i = 0; i < valueSpawnCharacter && CanAttack(); ++i) {
    // Four creatures over width 10 stand at 0, 2.5, 5 and 7.5.
    const float ahead = width / static_cast<float>(valueSpawnCharacter) * static_cast<float>(i);
    listBaseCharSpawn.push_back(battlefield::spawn(characterSpawn, GetPointGround(from + Vec2{ahead, 0})));
    co_await engine::Seconds(timeDelaySpawn);
  }
}

// On a slope the row begins inside the hill, so the ground is looked for above too.
Vec2 SummonMudAttack::GetPointGround(Vec2 position) {
  return battlefield::groundAt(position).value_or(position);
}
