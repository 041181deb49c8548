#include "battle/lane/LaneCrowd.h"

#include <algorithm>
#include <cmath>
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
  std::vector<Member>& members = rows[tank.DicMove > 0 ? 0 : 1].members;
  if (!tank.ObjHPBar || std::ranges::count(members, tank.ObjHPBar, &Member::bar) > 0) return;
  engine::Object& bar = *tank.ObjHPBar;
  bar.setLocalScale({std::copysign(Scale, bar.localScale().x), Scale});
  members.insert(members.begin(),
                 {.tank = tank.object().get<UnitGroup>(), .bar = &bar, .height = bar.localPosition().y});
}

void LaneCrowd::Part() {
  constexpr engine::Vec2 SizeOfTowers{11, 1.2f};
  taken.clear();
  for (const auto& tower : towers) {
    if (tower) taken.push_back({tower->position(), SizeOfTowers});
  }
  for (Row& row : rows) {
    std::erase_if(row.members, [](const Member& member) { return !member.bar || !member.bar->active(); });
    PartTanks(row);
    PartBars(row);
  }
}

// Members that are closer than `Gap` form a clump, which spreads about its middle and takes in whomever it then
// touches. The rearmost is drawn in front, so that each covers the back of the next and not his face.
void LaneCrowd::PartTanks(Row& row) {
  constexpr float Gap = 5.6f, Passed = 1;  // units; a tank is about 7 wide
  constexpr float Speed = 12;              // units a second
  const auto place = [&row](const Member& member) { return member.tank->object().position().x * row.way; };

  for (std::size_t i = 1; i < row.members.size(); ++i) {
    if (place(row.members[i]) < place(row.members[i - 1]) - Passed) std::swap(row.members[i], row.members[i - 1]);
  }
  clumps.clear();
  for (const Member& member : row.members) {
    Clump clump{.middle = place(member), .size = 1};
    for (; !clumps.empty(); clumps.pop_back()) {
      const Clump& other = clumps.back();
      const int size = clump.size + other.size;
      if (clump.middle - other.middle >= Gap * size / 2) break;
      clump = {.middle = (clump.middle * clump.size + other.middle * other.size) / size, .size = size};
    }
    clumps.push_back(clump);
  }
  auto member = row.members.begin();
  for (const Clump& clump : clumps) {
    for (int i = 0; i < clump.size; ++i, ++member) {
      UnitGroup& tank = *member->tank;
      const float seen = clump.middle + Gap * (i - (clump.size - 1) / 2.f);
      const float shift = (seen - place(*member)) * row.way;
      tank.shift = engine::moveTowards(tank.shift, shift, Speed * engine::Time::frame());
      tank.object().setZ(static_cast<float>(member - row.members.begin()));
    }
  }
}

void LaneCrowd::PartBars(Row& row) {
  constexpr engine::Vec2 Size{4.6f, 4.4f};
  constexpr float Speed = 40;  // units a second
  for (Member& member : row.members) {
    const engine::Vec2 local = member.bar->localPosition(), now = member.bar->position();
    const float ground = now.y - local.y;
    Place place{{now.x + member.tank->shift, ground + member.height}, Size};
    std::ranges::sort(taken, {}, [](const Place& other) { return other.foot.y; });
    for (const Place& other : taken) {
      if (place.Covers(other)) place.foot.y = other.foot.y + other.size.y;
    }
    taken.push_back(place);
    const float goal = place.foot.y - ground;
    const float step = engine::moveTowards(local.y, goal, Speed * engine::Time::frame());
    member.bar->setLocalPosition({local.x, std::exchange(member.isNew, false) ? goal : step});
  }
}
