#pragma once

#include "engine/Component.h"

namespace engine {
class Image;
class Label;
}

// How much of one thing was collected in this battle.
class DropObjUi : public engine::Component {
  DESCRIBED(DropObjUi)

  engine::Ref<engine::Image> icon;
  engine::Ref<engine::Label> txtValue;

  int Value = 0;

  // Adds to the amount, or with `init` sets it.
  void UpdateText(int value, bool init);
};
