#pragma once

#include "engine/interface/Control.h"
#include "engine/interface/Frame.h"

namespace engine {

// A stick under the thumb.
class Stick final : public Control {
  DESCRIBED(Stick)

  Ref<Frame> knob;
  float reach = 100;  // units from the middle to where it can't go further

  // Both from -1 to 1.
  Vec2 direction() const { return direction_; }
  bool down() const { return held(); }

  void onPress(const Touch& touch) override { lead(touch); }
  void onDrag(const Touch& touch) override { lead(touch); }
  void onRelease(const Touch& touch, bool inside) override;
  void onDisabled() override;

 private:
  void lead(const Touch& touch);
  void put(Vec2 direction);

  Vec2 direction_;
};

}
