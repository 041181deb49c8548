#pragma once

#include "engine/interface/Control.h"
#include "engine/interface/Frame.h"
#include "engine/Signal.h"

namespace engine {

// Shows a part of something larger, which fingers drag and throw and the wheel turns. Its content holds on to the upper
// left and stands there at the start. Switched off, it stays where it is, and code can still move it.
class Scroll final : public Control {
  DESCRIBED(Scroll)

  Ref<Frame> content;  // left out, the first child
  bool horizontal = false;
  bool vertical = true;

  // How far it has been scrolled, to the right and down, in units of the interface.
  Vec2 offset() const;
  void setOffset(Vec2 offset);  // stops it too
  Vec2 furthest() const;
  Signal<> moved;

  void onStarted() override;
  void onPress(const Touch& touch) override;
  void onDrag(const Touch& touch) override;
  bool onWheel(float notches) override;
  bool takesOver(Vec2 way) const override;
  void onFrame() override;

 private:
  Frame& frame() const;
  Frame& inner() const;
  void put(Vec2 offset);
  Vec2 inside(Vec2 offset) const;

  Vec2 speed_;  // units a second
  Vec2 spring_;
  Vec2 dragged_;  // since the last frame
};

}
