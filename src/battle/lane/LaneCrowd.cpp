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

namespace {
constexpr float Hull = 7;  // the width of a tank, in units
}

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

// Who is hidden by comrades is seen beside them, on the far side of the road. He would hang in the air if he were any
// higher.
void LaneCrowd::PartTanks() {
  constexpr float FarSide = 0.6f;  // units
  constexpr float Speed = 12;      // units a second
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
    std::ranges::sort(before);
    const bool isWreck = !member.bar->active();  // it may be hidden
    member.seen = isWreck ? place.x : BestSeen(place.x, shift.x);
    const float back = !isWreck && Uncovered(member.seen) < Hull ? FarSide : 0;
    shift = {engine::moveTowards(shift.x, member.seen - place.x, step), engine::moveTowards(shift.y, back, step)};
  }
}

// How much of a tank at `x` those before him leave to be seen.
float LaneCrowd::Uncovered(float x) const {
  const float end = x + Hull / 2;
  float seen = 0, from = x - Hull / 2;
  for (const float other : before) {
    seen += std::max(std::min(other - Hull / 2, end) - from, 0.f);
    from = std::max(from, other + Hull / 2);
  }
  return seen + std::max(end - from, 0.f);
}

// Where enough of him is seen, as near to his place `x` as can be, and rather on the side to which he is shifted
// already.
float LaneCrowd::BestSeen(float x, float shift) const {
  constexpr float Enough = 3, Farthest = 6, Step = 0.5f;  // units
  constexpr float Way = 0.15f, Change = 0.05f;            // what a unit of either is worth, in units that are seen
  if (Uncovered(x) >= Enough) return x;
  float best = x, most = std::numeric_limits<float>::lowest();
  for (float way = -Farthest; way <= Farthest; way += Step) {
    const float worth = std::min(Uncovered(x + way), Enough) - Way * std::abs(way) - Change * std::abs(way - shift);
    if (worth <= most) continue;
    most = worth;
    best = x + way;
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
