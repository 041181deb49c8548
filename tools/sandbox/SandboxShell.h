#pragma once

#include "engine/Template.h"

// Flies in an arc and bursts where it hits, together with a crate.
class SandboxShell final : public engine::Component {
  DESCRIBED(SandboxShell)

  void onStarted() override;
  void onStep() override;
  void onTouch(const engine::Contact& contact) override;

 private:
  engine::TemplateRef explosion_;
  float life_ = 5;  // seconds, if it hits nothing
};
