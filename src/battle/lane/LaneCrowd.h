#pragma once

#include <vector>

#include "engine/Object.h"
#include "records/enums/Units.h"

class BaseCharacter;
class UnitGroup;

// Lets every tank of the lane be seen, with its health bar and badge. Tanks pass each other, and a crowd may have no
// room to part, so who is hidden by comrades is seen beside them, and his bar above theirs.
class LaneCrowd {
 public:
  void AddTower(BaseCharacter& tower);
  void Add(BaseCharacter& tank);
  void Part();  // once a frame

 private:
  struct Member {
    engine::Ref<UnitGroup> tank;
    engine::Ref<engine::Object> bar;
    float height;  // where the bar lies when no other is near
    ETeam team;
    float seen = 0;  // where on the road it belongs now; the tank takes a moment to get there
    bool isNew = true;
  };
  struct Place {
    engine::Vec2 foot;  // the middle of the bar
    engine::Vec2 size;  // in units, with the badge and a little air
    bool Covers(const Place& other) const;
  };
  void PartTanks();
  float Uncovered(float x) const;
  float BestSeen(float x, float shift) const;
  void PartBars();

  std::vector<engine::Ref<engine::Object>> towers;
  std::vector<Member> members;  // the oldest first, which is drawn behind the others
  std::vector<float> before;    // where those are seen who could hide a tank, from the left
  std::vector<Place> taken;     // by bars, in this frame
};
