#pragma once

#include <vector>

#include "engine/Object.h"

class BaseCharacter;

// Keeps the health bars of the lane apart, each with its badge. Tanks pass each other, and a crowd may have no room to
// part, so a bar rises above those that it would cover.
class LaneBars {
 public:
  void AddTower(BaseCharacter& tower);
  void Add(BaseCharacter& tank);
  void Part();  // once a frame

 private:
  struct Bar {
    engine::Ref<engine::Object> object;
    float height;  // where it lies when no other is near
    bool isNew = true;
  };
  struct Place {
    engine::Vec2 foot;  // the middle of the bar
    engine::Vec2 size;  // in units, with the badge and a little air
    bool Covers(const Place& other) const;
  };
  std::vector<engine::Ref<engine::Object>> towers;
  std::vector<Bar> bars;     // the oldest first
  std::vector<Place> taken;  // in this frame
};
