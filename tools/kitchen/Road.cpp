/*
 * Draws a smooth curve through points and sets steps along it that shrink toward the horizon. The
 * constructor samples the curve and adds up its way, at() turns a way back into a place, and
 * steps() asks for places at equal ways. It takes two points or more, neighbours apart, and a
 * curve that stays on one side of the horizon.
 */
#include "Road.h"

#include <algorithm>
#include <cmath>
#include <numbers>

Road::Road(const std::vector<Place>& points, double horizon) : _horizon(horizon) {
  constexpr int Parts = 60;  // of the line between two points
  const auto apart = [&](std::size_t i) {
    return std::hypot(points[i + 1].x - points[i].x, points[i + 1].y - points[i].y);
  };
  const auto direction = [&](std::size_t i) -> Place {
    if (i == 0 || i + 1 == points.size()) return {1, 0};
    const double both = apart(i - 1) + apart(i);
    return {(points[i + 1].x - points[i - 1].x) / both, (points[i + 1].y - points[i - 1].y) / both};
  };
  const double full = points[0].y - horizon;
  _samples.push_back({points[0].x, points[0].y, 0});
  for (std::size_t i = 0; i + 1 < points.size(); ++i) {
    const Place from = points[i], to = points[i + 1], leaves = direction(i), arrives = direction(i + 1);
    const double length = apart(i);
    for (int part = 1; part <= Parts; ++part) {
      const double t = double(part) / Parts, rest = 1 - t;
      const auto between = [&](double a, double b, double out, double in) {
        // A cubic Hermite curve: a at t = 0, b at t = 1. The slopes are per unit of distance,
        // hence the length.
        return rest * rest * (1 + 2 * t) * a + t * t * (3 - 2 * t) * b + length * t * rest * (rest * out - t * in);
      };
      const Sample& last = _samples.back();
      const double x = between(from.x, to.x, leaves.x, arrives.x), y = between(from.y, to.y, leaves.y, arrives.y);
      // With the horizon at 100 and the first point at 300, size at 200 is 0.5, so 10 pixels add
      // 20 to the way.
      const double size = ((y + last.y) / 2 - horizon) / full;
      _samples.push_back({x, y, last.way + std::hypot(x - last.x, y - last.y) / size});
    }
  }
}

Road::Place Road::at(double way) const {
  // The clamp leaves a sample on either side, even beyond the ends.
  const auto next =
      std::clamp(std::ranges::lower_bound(_samples, way, {}, &Sample::way), _samples.begin() + 1, _samples.end() - 1);
  const auto last = next - 1;
  const double share = (way - last->way) / (next->way - last->way);  // beyond the ends it goes straight on
  return {std::lerp(last->x, next->x, share), std::lerp(last->y, next->y, share)};
}

std::vector<Road::Step> Road::steps(double length) const {
  constexpr double Beyond = 60;  // what stands outside may reach in
  // Rounding fits whole steps: a way of 1000 with length 300 gives 3 steps, 333.3 apart.
  const double all = _samples.back().way, count = std::round(all / length), apart = all / count;
  std::vector<Step> found;
  for (double i = -std::ceil(Beyond / apart); i * apart < all + Beyond; ++i) {
    const Place place = at(i * apart), before = at(i * apart - 1), after = at(i * apart + 1);
    found.push_back({place.x, place.y, std::atan2(after.y - before.y, after.x - before.x) * 180 / std::numbers::pi,
                     (place.y - _horizon) / (_samples[0].y - _horizon)});
  }
  return found;
}
