#pragma once

#include "engine/drawing/Ground.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/physics/Body.h"
#include "engine/Template.h"

// Keeps the sandbox going: the camera follows the tank, crates fall ahead of it, and a panel tells how it goes.
class Sandbox final : public engine::Component {
  DESCRIBED(Sandbox)

  void dropCrates();
  // A crate has burst at this place.
  void count(engine::Vec2 place);

  void onCreated() override;
  void onStarted() override;
  void onFrame() override;
  void onAfterFrame() override;

 private:
  engine::Ref<engine::Object> view_;  // what the camera stands on
  engine::Ref<engine::Ground> ground_;
  engine::Ref<engine::Body> tank_;
  engine::TemplateRef crate_;
  engine::Ref<engine::Label> score_;
  engine::Ref<engine::Image> speed_;
  engine::Ref<engine::Label> speedText_;
  engine::Ref<engine::Object> row_;  // the original of the list's rows

  int crates_ = 0;
};
