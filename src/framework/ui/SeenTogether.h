#pragma once

#include "engine/Component.h"

// Lets another object be seen exactly while its own is: the golden plate under an icon while the red dot is on it.
class SeenTogether final : public engine::Component {
  DESCRIBED(SeenTogether)

  engine::Ref<engine::Object> other;

  void onEnabled() override { other->show(); }
  void onDisabled() override {
    if (other) other->hide();
  }
};
