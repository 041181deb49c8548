/*
 * Spreads the tanks of each side into a row and stacks their health bars. Units are filed by team;
 * each frame Part drops members whose bar is gone, then treats one row after the other, tanks
 * before bars, because bars are laid out from the shift just given to their tanks. Both rows share
 * the list of taken places, so bars of opposing sides avoid each other too.
 */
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

bool LaneCrowd::Member::IsShown() const {
  return bar->activeInTree();
}

bool LaneCrowd::Place::Covers(const Place& other) const {
  const engine::Vec2 apart = foot - other.foot;
  return std::abs(apart.x) < (size.x + other.size.x) / 2 && apart.y < other.size.y && -apart.y < size.y;
}

void LaneCrowd::AddTower(BaseCharacter& tower) {
  RowOf(tower).tower = &tower;
}

void LaneCrowd::Add(BaseCharacter& tank) {
  constexpr float Scale = 1.5f;
  std::vector<Member>& members = RowOf(tank).members;
  if (!tank.ObjHPBar || std::ranges::count(members, tank.ObjHPBar, &Member::bar) > 0) return;
  engine::Object& bar = *tank.ObjHPBar;
  bar.setLocalScale({std::copysign(Scale, bar.localScale().x), Scale});
  // The list runs from the rear, and a tank that just set out belongs there.
  members.insert(members.begin(),
                 {.tank = tank.object().get<UnitGroup>(), .bar = &bar, .height = bar.localPosition().y});
}

LaneCrowd::Row& LaneCrowd::RowOf(const BaseCharacter& unit) {
  return rows[unit.Team == ETeam::Friendly ? 0 : 1];
}

void LaneCrowd::Part() {
  constexpr engine::Vec2 SizeOfTowers{11, 1.2f};
  taken.clear();
  for (const Row& row : rows) {
    if (row.tower) taken.push_back({row.tower->ObjHPBar->position(), SizeOfTowers});
  }
  for (Row& row : rows) {
    std::erase_if(row.members, [](const Member& member) { return !member.bar; });
    PartTanks(row);
    PartBars(row);
  }
}

// Members that are closer than `Gap` form a clump, which spreads about its middle and takes in whomever it then
// touches, but never leaves the picture. The rearmost is drawn in front, as faces look ahead.
void LaneCrowd::PartTanks(Row& row) {
  constexpr float Gap = 5.6f, Passed = 1;  // units; a tank is about 7 wide
  constexpr float End = 3.5f;              // behind the middle of a tower
  constexpr float Speed = 12;              // units a second
  // A larger value is further ahead for either side: a tank that drives left and stands at x = -3
  // has place 3.
  const auto place = [&row](const auto& unit) { return unit->object().position().x * row.way; };

  for (std::size_t i = 1; i < row.members.size(); ++i) {
    Member &behind = row.members[i - 1], &member = row.members[i];
    // The margin keeps two tanks that are nearly level from trading places again and again.
    if (place(member.tank) < place(behind.tank) - Passed) std::swap(member, behind);
  }
  clumps.clear();
  auto shown = row.members | std::views::filter(&Member::IsShown);
  for (const Member& member : shown) {
    Clump clump{.middle = place(member.tank), .size = 1};
    for (; !clumps.empty(); clumps.pop_back()) {
      const Clump& other = clumps.back();
      const int size = clump.size + other.size;
      // Clumps touch when their middles are closer than half their joint width. Tanks at 0 and 4
      // merge, as 4 is less than 5.6, and are seen about 2, at -0.8 and 4.8. One at 12 stays
      // apart, as 10 is more than 8.4.
      if (clump.middle - other.middle >= Gap * size / 2) break;
      clump = {.middle = (clump.middle * clump.size + other.middle * other.size) / size, .size = size};
    }
    clumps.push_back(clump);
  }
  auto member = shown.begin();
  float rear = row.tower ? place(row.tower) - End : std::numeric_limits<float>::lowest(), depth = 0;
  for (const Clump& clump : clumps) {
    for (int i = 0; i < clump.size; ++i, ++member, rear += Gap) {
      UnitGroup& tank = *member->tank;
      // The limit moves on by a gap with each tank, so those held back by the tower don't pile up
      // on one spot.
      const float seen = std::max(clump.middle + Gap * (i - (clump.size - 1) / 2.f), rear);
      const float shift = (seen - place(member->tank)) * row.way;
      // PartBars clears `isNew` later in the same frame, so a newcomer takes its shift here
      // without gliding.
      tank.shift = member->isNew ? shift : engine::moveTowards(tank.shift, shift, Speed * engine::Time::frame());
      tank.object().setZ(depth++);
    }
  }
}

// A bar stays above the middle of its tank, however that leans.
void LaneCrowd::PartBars(Row& row) {
  constexpr engine::Vec2 Size{4.6f, 4.4f};
  constexpr float Speed = 40;  // units a second
  for (Member& member : row.members | std::views::filter(&Member::IsShown)) {
    const engine::Vec2 tank = member.tank->object().position();
    Place place{{tank.x + member.tank->shift, tank.y + member.height}, Size};
    std::ranges::sort(taken, {}, [](const Place& other) { return other.foot.y; });
    for (const Place& other : taken) {
      if (place.Covers(other)) place.foot.y = other.foot.y + other.size.y;
    }
    taken.push_back(place);
    const float goal = place.foot.y - tank.y;
    // Only the height above the tank is eased, so the bar follows the tank's own movement without
    // delay.
    const float step = engine::moveTowards(member.lies, goal, Speed * engine::Time::frame());
    member.lies = std::exchange(member.isNew, false) ? goal : step;
    member.bar->setPosition({tank.x, tank.y + member.lies});
  }
}
