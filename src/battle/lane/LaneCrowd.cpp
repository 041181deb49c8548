#include "battle/lane/LaneCrowd.h"

#include <algorithm>
#include <cmath>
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

// Who stands partly behind others is seen on the far side of the road, and no higher, or his wheels would hang in the
// air. Only where the others cover his wheels, too, does he rise above them.
void LaneCrowd::PartTanks() {
  constexpr float Hull = 7, FarSide = 1.2f, Behind = 3, Farthest = 6;  // units
  constexpr float Glimpse = 2;  // of the wheels, in units; with more he stays low
  constexpr float Speed = 20;   // units a second
  for (std::size_t i = members.size(); i-- > 0;) {
    Member& member = members[i];
    float left = Hull, right = Hull;  // to the nearest comrade before him
    float others = 0;                 // how far back they are
    for (const Member& other : members | std::views::drop(i + 1)) {
      if (other.team != member.team || !other.bar->active()) continue;
      const engine::Vec2 way = other.tank->object().position() - member.tank->object().position();
      const float apart = way.length();  // one that leaps covers nobody below
      if (apart >= Hull) continue;
      float& side = way.x < 0 ? left : right;
      side = std::min(side, apart);
      others = std::max(others, other.depth * (1 - apart / Hull));
    }
    const float seen = std::min({left, right, std::max(left + right - Hull, 0.f)});  // of his wheels
    const float low = std::min((others + 2 * FarSide) * (1 - seen / Hull), FarSide);
    const float high = std::min((others + Behind) * (1 - seen / Glimpse), Farthest);
    member.depth = member.bar->active() ? std::max(low, high) : 0;  // a wreck lies on the road
    member.tank->depth = engine::moveTowards(member.tank->depth, member.depth, Speed * engine::Time::frame());
  }
}

// The farther back a tank is, the higher its bar.
void LaneCrowd::PartBars() {
  constexpr engine::Vec2 Size{5.4f, 4.4f}, SizeOfTowers{11, 1.2f};
  constexpr float Speed = 40;  // units a second
  taken.clear();
  for (const auto& tower : towers) {
    if (tower) taken.push_back({tower->position(), SizeOfTowers});
  }
  for (auto& [tank, bar, height, team, depth, isNew] : members | std::views::reverse) {
    if (!bar->active()) continue;
    const engine::Vec2 local = bar->localPosition(), now = bar->position();
    const float ground = now.y - local.y + tank->depth;
    Place place{{now.x, ground + height}, Size};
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
