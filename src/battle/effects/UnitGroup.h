#pragma once

#include "engine/drawing/Graphic.h"

namespace engine {
class Skeleton;
}

// All that is seen of a unit. A hit throws it back, each kind in its own way, and it comes to its place again, and in a
// crowd it is seen beside others that would hide it. The unit itself stays where it is, so that neither decides who
// meets whom.
class UnitGroup : public engine::Group {
  DESCRIBED(UnitGroup)

  float give = 1;     // how far it is thrown, in times of a plain tank's way
  float lean = 0.2f;  // how much farther each unit of height goes, in times of the way of its feet
  float rocks = 0;    // times a second that it goes to and fro before it rests
  float press = 0;    // how much flatter it gets, as a share for each unit of its way

  void ThrowBack(float way);  // world units, to the right
  float shift = 0;            // from where it stands to where it is seen; world units

  engine::Ref<engine::Skeleton> lit;  // the figure, if an edge of light tells it from all others

  void draw(engine::Painter& painter) override;
  void onFrame() override;

 private:
  void drawParts(engine::Painter& painter);

  float thrown = 0;
  float since = 0;  // seconds
  float aside = 0;
};
