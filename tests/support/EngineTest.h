#pragma once

#include <gtest/gtest.h>

#include "engine/Engine.h"

namespace engine {

// A running engine without window or sound; every test gets a new one.
class EngineTest : public testing::Test {
 protected:
  EngineTest() { Engine::start({.window = false, .sound = false, .seed = 1}); }
  ~EngineTest() override { Engine::end(); }

  static void frames(int count) {
    for (int i = 0; i < count; ++i) Engine::frame();
  }
};

}
