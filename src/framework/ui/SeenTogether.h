#pragma once

#include "engine/Component.h"

// Lets another object be seen exactly while its own is, as the room that it takes beside a picture.
class SeenTogether final : public engine::Component {
  DESCRIBED(SeenTogether)

  engine::Ref<engine::Object> other;

  void onEnabled() override { other->show(); }
  void onDisabled() override {
    if (other) other->hide();
  }
};
