/*
 * Stacks the health bars of the lane. Towers and tanks hand in their bars; Part then rebuilds the
 * list of taken places each frame, towers first, and moves each active bar towards a spot above
 * those it would cover. Bars added earlier choose first, so newer ones give way.
 */
#include "battle/lane/LaneBars.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "battle/units/BaseCharacter.h"
#include "engine/Time.h"
#include "engine/Vector.h"

// Widths spread about the foot and heights rise from it: a bar 5.4 wide meets a tower's 11 when
// closer than 8.2 units sideways. Edges that just touch don't count.
bool LaneBars::Place::Covers(const Place& other) const {
  const engine::Vec2 apart = foot - other.foot;
  return std::abs(apart.x) < (size.x + other.size.x) / 2 && apart.y < other.size.y && -apart.y < size.y;
}

void LaneBars::AddTower(BaseCharacter& tower) {
  towers.push_back(tower.ObjHPBar);
}

void LaneBars::Add(BaseCharacter& tank) {
  constexpr float Scale = 1.5f;
  if (!tank.ObjHPBar || std::ranges::count(bars, tank.ObjHPBar, &Bar::object) > 0) return;
  engine::Object& bar = *tank.ObjHPBar;
  bar.setLocalScale({std::copysign(Scale, bar.localScale().x), Scale});
  bars.push_back({.object = &bar, .height = bar.localPosition().y});
}

// The older a tank is, the less its bar has to move.
void LaneBars::Part() {
  constexpr engine::Vec2 Size{5.4f, 4.4f}, SizeOfTowers{11, 1.2f};
  constexpr float Speed = 40;  // units a second
  std::erase_if(bars, [](const Bar& bar) { return !bar.object; });
  taken.clear();
  for (const auto& tower : towers) {
    if (tower) taken.push_back({tower->position(), SizeOfTowers});
  }
  for (auto& [bar, height, isNew] : bars) {
    if (!bar->active()) continue;
    const engine::Vec2 local = bar->localPosition(), now = bar->position();
    // Measured from the resting height, not the present one, so a lifted bar sinks back once the
    // space is free.
    Place place{{now.x, now.y - local.y + height}, Size};
    std::ranges::sort(taken, {}, [](const Place& other) { return other.foot.y; });
    for (const Place& other : taken) {
      if (place.Covers(other)) place.foot.y = other.foot.y + other.size.y;
    }
    taken.push_back(place);
    const float goal = local.y + place.foot.y - now.y;
    const float step = engine::moveTowards(local.y, goal, Speed * engine::Time::frame());
    bar->setLocalPosition({local.x, std::exchange(isNew, false) ? goal : step});
  }
}
