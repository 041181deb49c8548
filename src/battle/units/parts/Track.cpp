/*
 * Rebuilds the line after a frame from the wheels' current positions, with the stored offsets
 * turned along with the hull. It does nothing until SetLr has found the line.
 */
#include "battle/units/parts/Track.h"

#include "engine/drawing/Line.h"

DESCRIBE(Track, engine::Component)

void Track::SetLr() {
  lr = object().get<engine::Line>();
}

void Track::onAfterFrame() {
  if (!lr) return;
  std::vector<engine::Vec2>& line = lr->points;
  const engine::Matrix& hull = object().matrix();
  std::size_t count = 0;
  for (const PointWheel& wheel : Positions) {
    const engine::Vec2 middle = wheel.pos->position();
    for (const engine::Vec2 point : wheel.points) {
      if (count == line.size()) line.emplace_back();
      line[count++] = middle + hull.direction(point);
    }
  }
  // Drops points left over from a longer track.
  line.resize(count);
}
