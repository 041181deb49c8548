/*
 * Turns a row of points into the cuts of a band, its width and colour blended from start to end,
 * and draws the band with the line's picture and material. Points that aren't the world's go
 * through the object's matrix, in `draw` as in `bounds`.
 */
#include "engine/drawing/Line.h"

#include "engine/Object.h"

namespace engine {

DESCRIBE(Line, Graphic, points, inWorld, closed, startWidth, endWidth, widthScale, endColor, picture, stretched,
         setWidth)

std::optional<Rect> Line::bounds() const {
  if (points.empty()) return Rect{object().position(), object().position()};
  Rect bounds{points[0], points[0]};
  for (const Vec2 point : points) bounds = bounds.with({point, point});
  const float reach = std::max(startWidth, endWidth) * widthScale;
  bounds = {bounds.min - Vec2{reach, reach}, bounds.max + Vec2{reach, reach}};
  return inWorld ? bounds : object().matrix().around(bounds);
}

void Line::draw(Painter& painter) {
  // A picture keeps its shape: the wider the line, the longer it is.
  const float width = std::max(startWidth, endWidth) * widthScale;
  const float pictureLength = picture && !stretched ? picture->size.x / picture->size.y * width : 0;
  const Color start = color(), end = start * endColor;
  cutLine(
      points, closed, pictureLength, [this](float t) { return lerp(startWidth, endWidth, t) * widthScale; },
      [&](float t) { return lerp(start, end, t); }, cuts_);
  drawBand(painter, picture.get(), material.get(), cuts_, inWorld ? Matrix{} : object().matrix());
}

}
