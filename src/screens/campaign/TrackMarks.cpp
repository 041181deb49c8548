#include "screens/campaign/TrackMarks.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>

#include "engine/Object.h"
#include "screens/campaign/MapPiece.h"

DESCRIBE(TrackMarks, engine::FrameGraphic)

void TrackMarks::Show(std::vector<engine::Vec2> onRoad, bool isDriven) {
  constexpr float End = 960.5f;  // the road runs on below the neighbours, which have marks of their own
  road = std::move(onRoad);
  std::erase_if(road, [](engine::Vec2 point) { return std::abs(point.x) > End; });
  driven = isDriven ? road.size() : 0;
}

// Where the road crosses itself, the tank is on the part that it has driven up to.
void TrackMarks::EndAt(engine::Vec2 tank) {
  constexpr float Jump = 0.5f;  // what a point further along the road counts for, in units
  std::size_t nearest = 0;
  float least = std::numeric_limits<float>::max();
  for (std::size_t i = 0; i < road.size(); ++i) {
    const auto along = static_cast<float>(std::max(i, driven) - std::min(i, driven));
    const float away = road[i].distance(tank) + Jump * along;
    if (away < least) least = away, nearest = i;
  }
  driven = nearest;
}

void TrackMarks::draw(engine::Painter& painter) {
  constexpr int MarksBetweenPoints = 3;
  constexpr float Apart = 13, Wide = 6, Long = 2.5f;  // half of each, on the road's nearest part
  std::vector<engine::Vertex> corners;
  std::vector<int> indices;
  for (std::size_t i = 0; i + 1 < driven; ++i) {
    const engine::Vec2 step = road[i + 1] - road[i];
    for (int mark = 0; mark < MarksBetweenPoints; ++mark) {
      const engine::Vec2 middle = road[i] + step * (static_cast<float>(mark) / MarksBetweenPoints);
      const engine::Vec2 ahead = step / step.length() * MapPiece::SizeAt(middle.y), aside{-ahead.y, ahead.x};
      for (const float side : {-Apart, Apart}) {
        for (const int corner : {0, 1, 2, 0, 2, 3}) indices.push_back(static_cast<int>(corners.size()) + corner);
        for (const auto [along, across] :
             std::array<engine::Vec2, 4>{{{-Long, -Wide}, {Long, -Wide}, {Long, Wide}, {-Long, Wide}}}) {
          corners.push_back({middle + ahead * along + aside * (side + across), {}, color()});
        }
      }
    }
  }
  if (!indices.empty()) painter.triangles(nullptr, corners, indices, object().matrix());
}
