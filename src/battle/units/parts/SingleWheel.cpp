/*
 * Works out where the track touches one wheel, as offsets from the wheel's middle, and inserts
 * them into the list that TrackMain passes from child to child. The type of the wheel decides both
 * the points and their place in the list.
 */
#include "battle/units/parts/SingleWheel.h"

#include "engine/physics/CircleCollider.h"

DESCRIBE(SingleWheel, engine::Component, Type, tension_radius, num_points, diff1, diff2)

using engine::Vec2;

void SingleWheel::Set(std::vector<PointWheel>& track) {
  const float radius = object().get<engine::CircleCollider>()->radius() * tension_radius;
  const auto add = [&](std::size_t place, std::vector<Vec2> points) {
    for (Vec2& point : points) point = point * object().localScale();
    track.insert(track.begin() + static_cast<std::ptrdiff_t>(std::min(place, track.size())),
                 {&object(), std::move(points)});
  };
  switch (Type) {
    case wheel_type::left:
      return add(object().parent()->children().size() - 1, HalfCircle(-1, radius));
    case wheel_type::right:
      return add(object().parent()->children().size() - 1, HalfCircle(1, radius));
    case wheel_type::top:
      return add(track.size(), {{0, radius}});
    case wheel_type::both:
      // The second insertion uses the same index, so the upper point ends up before the lower one,
      // unless the index lies beyond the list and both are appended.
      add(object().siblingIndex(), {{0, -radius}});
      return add(object().siblingIndex(), {{0, radius}});
    default:
      return add(track.size(), {{0, -radius}});
  }
}

// The part of the track that lies around a wheel at an end: up around the right one, down around the left one.
std::vector<Vec2> SingleWheel::HalfCircle(float side, float radius) const {
  std::vector<Vec2> points;
  for (int n = num_points - 1; n >= 0; --n) {
    // With the defaults, n runs from 9 to 0 and the angle from 10/11 to 1/11 of Pi, so side 1 goes
    // from bottom to top. Side -1 mirrors both coordinates and goes from top to bottom.
    const float angle = (diff1 + static_cast<float>(n)) * engine::Pi / (diff2 + static_cast<float>(num_points));
    points.push_back(Vec2{std::sin(angle), std::cos(angle)}.turned(object().localRotation()) * (side * radius));
  }
  return points;
}
