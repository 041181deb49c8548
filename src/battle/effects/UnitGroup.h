#pragma once

#include "engine/drawing/Graphic.h"

// All that is seen of a unit. A hit throws it back, and it rolls to its place again. The unit itself stays where it is,
// so that no hit decides who meets whom.
class UnitGroup : public engine::Group {
  DESCRIBED(UnitGroup)

  void ThrowBack(float way) { aside = way; }  // world units, to the right

  void draw(engine::Painter& painter) override;
  void onFrame() override;

 private:
  float aside = 0;
};
