#pragma once

#include <vector>

#include "engine/Object.h"

class BaseCharacter;
class UnitGroup;

// Lets every tank of the lane be seen, with its health bar and badge. Tanks pass each other, and a crowd may have no
// room to part, so comrades are seen in a row in which each shows his face, a little apart from where they stand.
class LaneCrowd {
 public:
  void AddTower(BaseCharacter& tower);
  void Add(BaseCharacter& tank);
  void Part();  // once a frame

 private:
  struct Member {
    engine::Ref<UnitGroup> tank;
    engine::Ref<engine::Object> bar;
    float height;    // of the bar above the tank when no other is near
    float lies = 0;  // its height now
    bool isNew = true;
    bool IsShown() const;  // rather than fallen, or turned into another
  };
  // One side, which sets out from its tower.
  struct Row {
    float way;  // +1 drives to the right, -1 to the left
    engine::Ref<BaseCharacter> tower;
    std::vector<Member> members;  // the rearmost first
  };
  // Members that touch each other.
  struct Clump {
    float middle;  // along the way
    int size;
  };
  struct Place {
    engine::Vec2 foot;  // the middle of the bar
    engine::Vec2 size;  // in units, with the badge and a little air
    bool Covers(const Place& other) const;
  };
  Row& RowOf(const BaseCharacter& unit);
  void PartTanks(Row& row);
  void PartBars(Row& row);

  Row rows[2] = {{.way = 1}, {.way = -1}};
  std::vector<Clump> clumps;  // of the row that is being parted
  std::vector<Place> taken;   // by bars, in this frame
};
