#pragma once

#include "engine/Component.h"

// Flies its object around its parent. Each starts somewhere else, so that several can circle the same place.
class Circling : public engine::Component {
  DESCRIBED(Circling)

  engine::Vec2 radius{1, 1};
  float speed = 200;  // degrees a second

  void onCreated() override;
  void onFrame() override;

 private:
  float angle = 0;
};
