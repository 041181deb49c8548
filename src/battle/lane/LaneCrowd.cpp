#include "battle/lane/LaneCrowd.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <ranges>
#include <utility>

#include "battle/effects/UnitGroup.h"
#include "battle/units/BaseCharacter.h"
#include "engine/Time.h"
#include "engine/Vector.h"

bool LaneCrowd::Place::Covers(const Place& other) const {
  const engine::Vec2 apart = foot - other.foot;
  return std::abs(apart.x) < (size.x + other.size.x) / 2 && apart.y < other.size.y && -apart.y < size.y;
}

void LaneCrowd::AddTower(BaseCharacter& tower) {
  towers.push_back(tower.ObjHPBar);
}

void LaneCrowd::Add(BaseCharacter& tank) {
  constexpr float Scale = 1.5f;
  if (!tank.ObjHPBar || std::ranges::count(members, tank.ObjHPBar, &Member::bar) > 0) return;
  engine::Object& bar = *tank.ObjHPBar;
  bar.setLocalScale({std::copysign(Scale, bar.localScale().x), Scale});
  members.push_back(
      {.tank = tank.object().get<UnitGroup>(), .bar = &bar, .height = bar.localPosition().y, .team = tank.Team});
}

void LaneCrowd::Part() {
  std::erase_if(members, [](const Member& member) { return !member.bar || !member.tank; });
  PartTanks();
  PartBars();
}

// Who is hidden by comrades is seen as near to his place as they leave room, on the far side of the road. He would hang
// in the air if he were any higher.
void LaneCrowd::PartTanks() {
  constexpr float Hull = 7, Apart = 3.5f, Farthest = 6, FarSide = 1.2f;  // units
  constexpr float Speed = 12;                                            // units a second
  const float step = Speed * engine::Time::frame();
  for (std::size_t i = members.size(); i-- > 0;) {
    Member& member = members[i];
    engine::Vec2& shift = member.tank->shift;
    const engine::Vec2 place = member.tank->object().position();
    before.clear();
    for (const Member& other : members | std::views::drop(i + 1)) {
      const float higher = other.tank->object().position().y - place.y;  // one that leaps hides nobody
      if (other.team == member.team && other.bar->active() && std::abs(higher) < Hull) before.push_back(other.seen);
    }
    const bool isWreck = !member.bar->active();  // it may be hidden
    member.seen = isWreck ? place.x : FreePlace(place.x, shift.x, Apart, Farthest);
    const float back = isWreck ? 0 : std::min(FarSide, (Hull - std::min(Hull, ToNearest(member.seen))) / 2);
    shift = {engine::moveTowards(shift.x, member.seen - place.x, step), engine::moveTowards(shift.y, back, step)};
  }
}

float LaneCrowd::ToNearest(float x) const {
  float nearest = std::numeric_limits<float>::max();
  for (const float other : before) nearest = std::min(nearest, std::abs(other - x));
  return nearest;
}

// The nearest to `x` that is so far apart from all before him. He keeps to the side on which he is seen already. Where
// a crowd leaves no such place, he stays.
float LaneCrowd::FreePlace(float x, float shift, float apart, float farthest) const {
  constexpr float Rounding = 0.01f;
  if (ToNearest(x) >= apart) return x;
  float best = x, shortest = farthest;
  for (const float other : before) {
    for (const float free : {other - apart, other + apart}) {
      const float way = std::abs(free - x) + std::abs(free - x - shift) / 4;
      if (way >= shortest || ToNearest(free) < apart - Rounding) continue;
      shortest = way;
      best = free;
    }
  }
  return best;
}

// The farther back a tank is, the higher its bar.
void LaneCrowd::PartBars() {
  constexpr engine::Vec2 Size{5.4f, 4.4f}, SizeOfTowers{11, 1.2f};
  constexpr float Speed = 40;  // units a second
  taken.clear();
  for (const auto& tower : towers) {
    if (tower) taken.push_back({tower->position(), SizeOfTowers});
  }
  for (auto& [tank, bar, height, team, seen, isNew] : members | std::views::reverse) {
    if (!bar->active()) continue;
    const engine::Vec2 local = bar->localPosition(), now = bar->position();
    const float ground = now.y - local.y + tank->shift.y;
    Place place{{now.x + tank->shift.x, ground + height}, Size};
    std::ranges::sort(taken, {}, [](const Place& other) { return other.foot.y; });
    for (const Place& other : taken) {
      if (place.Covers(other)) place.foot.y = other.foot.y + other.size.y;
    }
    taken.push_back(place);
    const float goal = place.foot.y - ground;
    const float step = engine::moveTowards(local.y, goal, Speed * engine::Time::frame());
    bar->setLocalPosition({local.x, std::exchange(isNew, false) ? goal : step});
  }
}
