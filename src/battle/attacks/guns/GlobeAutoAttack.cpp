#include "battle/attacks/guns/GlobeAutoAttack.h"

#include "battle/attacks/Battlefield.h"
#include "battle/units/BaseCharacter.h"
#include "engine/physics/Physics.h"

DESCRIBE(GlobeAutoAttack, GlobleAttack)

// What lands beyond the edge of the screen does nothing, so all columns are kept inside.
engine::Vec2 GlobeAutoAttack::Target() {
  constexpr float Ahead = 20;
  if (!IsSeen(targetAtk)) targetAtk = NearestSeen();
  engine::Vec2 middle = targetAtk ? targetAtk->object().position()
                                  : baseCharacter->object().position() +
                                        engine::Vec2{Ahead * static_cast<float>(baseCharacter->DicMove), 0};
  if (battlefield::isTournament()) return middle;
  const engine::Rect seen = battlefield::view();
  const float half = distanceBtwBullet * static_cast<float>(totalBullet / 2);
  middle.x = std::max(std::min(middle.x, seen.max.x - half), seen.min.x + half);
  return middle;
}

bool GlobeAutoAttack::IsSeen(const engine::Ref<BaseCharacter>& unit) {
  return unit && !unit->IsDeath && !battlefield::isOffScreen(unit->object().position().x, 0);
}

engine::Ref<BaseCharacter> GlobeAutoAttack::NearestSeen() const {
  for (const auto& found : engine::Physics::allInCircle(object().position(), rangeAttack, layerDetect)) {
    const auto unit = found->object().getAbove<BaseCharacter>();
    if (IsSeen(unit)) return unit;
  }
  return nullptr;
}
