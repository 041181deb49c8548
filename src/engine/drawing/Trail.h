#pragma once

#include <vector>

#include "engine/animation/Curve.h"
#include "engine/animation/Gradient.h"
#include "engine/drawing/Band.h"
#include "engine/drawing/Graphic.h"

namespace engine {

// What a moving thing leaves behind it for a while.
class Trail : public Graphic {
  DESCRIBED(Trail)

  float life = 0.5f;  // seconds until a place is forgotten
  float width = 1;
  Curve widths = Curve::constant(1);  // times the width, from its head (0) to its end (1)
  Gradient colors;                    // times the colour, likewise
  float minDistance = 0.2f;           // between two places
  std::shared_ptr<Picture> picture;
  bool stretched = true;  // one picture from head to end, instead of one after the other

  void clear();

  void onEnabled() override;
  void onAfterFrame() override;
  void draw(Painter& painter) override;
  std::optional<Rect> bounds() const override;

 private:
  std::vector<Vec2> places_;  // the head first; it moves with the object
  std::vector<double> times_;
  std::vector<BandCut> cuts_;
};

}
