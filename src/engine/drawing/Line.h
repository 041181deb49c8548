#pragma once

#include "engine/drawing/Band.h"
#include "engine/drawing/Graphic.h"

namespace engine {

// A line through points, plain or with a picture along it: a track, a beam, a rope.
class Line : public Graphic {
  DESCRIBED(Line)

  std::vector<Vec2> points;
  bool inWorld = true;  // the points are the world's, not those of its object
  bool closed = false;
  float startWidth = 1;
  float endWidth = 1;
  float widthScale = 1;
  Color endColor;  // times the colour
  std::shared_ptr<Picture> picture;
  bool stretched = false;  // one picture from end to end, instead of one after the other

  void setWidth(float width) { startWidth = endWidth = width; }

  void draw(Painter& painter) override;
  std::optional<Rect> bounds() const override;

 private:
  std::vector<BandCut> cuts_;
};

}
