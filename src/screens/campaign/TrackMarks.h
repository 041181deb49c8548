#pragma once

#include <vector>

#include "engine/interface/Canvas.h"

// The marks that the player's tank has left on a road of the map, from the left end to where it has come.
class TrackMarks final : public engine::FrameGraphic {
  DESCRIBED(TrackMarks)

  void Show(std::vector<engine::Vec2> onRoad, bool isDriven);
  void EndAt(engine::Vec2 tank);
  void draw(engine::Painter& painter) override;

 private:
  std::vector<engine::Vec2> road;
  std::size_t driven = 0;  // points
};
