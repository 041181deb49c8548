#include "screens/campaign/TrackMarks.h"

#include <algorithm>
#include <array>

#include "engine/Object.h"
#include "screens/campaign/MapPiece.h"

DESCRIBE(TrackMarks, engine::FrameGraphic)

void TrackMarks::Show(std::vector<engine::Vec2> onRoad, bool isDriven) {
  road = std::move(onRoad);
  driven = isDriven ? road.size() : 0;
}

void TrackMarks::EndAt(engine::Vec2 tank) {
  const auto nearest = std::ranges::min_element(road, {}, [&](engine::Vec2 point) { return point.distance(tank); });
  driven = static_cast<std::size_t>(nearest - road.begin());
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
