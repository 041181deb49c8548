#pragma once

#include "engine/drawing/Graphic.h"

// All that is seen of a unit. A hit throws it back, and it rolls to its place again, and in a crowd it is seen
// beside others that would hide it. The unit itself stays where it is, so that neither decides who meets whom.
class UnitGroup : public engine::Group {
  DESCRIBED(UnitGroup)

  void ThrowBack(float way) { aside = way; }  // world units, to the right
  float shift = 0;                            // from where it stands to where it is seen; world units

  void draw(engine::Painter& painter) override;
  void onFrame() override;

 private:
  float aside = 0;
};
