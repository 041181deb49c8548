#pragma once

#include "engine/animation/Skeleton.h"
#include "engine/drawing/Particles.h"
#include "engine/Template.h"

// What a tank does beside driving: its barrel follows the aim point, and it fires.
class SandboxGun final : public engine::Component {
  DESCRIBED(SandboxGun)

  void raise(int way) { way_ += way; }  // by a key, as SandboxDriver::push
  void fire();

  void onStarted() override;
  void onFrame() override;

 private:
  engine::Ref<engine::Skeleton> figure_;
  std::vector<std::string> hidden_;  // slots of the figure that the physics shows instead
  engine::Ref<engine::Object> aim_;
  float aimSpeed_ = 10;  // units a second
  float highest_ = 20;   // the aim point's range, in the units of its parent
  float lowest_ = 0;
  engine::Ref<engine::Object> muzzle_;
  engine::Ref<engine::Particles> flash_;
  engine::TemplateRef shell_;
  float shellSpeed_ = 60;
  float reload_ = 0.25f;  // seconds

  int way_ = 0;
  double loadedAt_ = 0;
};
