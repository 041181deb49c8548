#pragma once

#include "engine/Template.h"

// Falls to pieces when a shell hits it.
class SandboxCrate final : public engine::Component {
  DESCRIBED(SandboxCrate)

  void burst(engine::Vec2 blow);

 private:
  engine::TemplateRef plank_;
  int planks_ = 6;
};
