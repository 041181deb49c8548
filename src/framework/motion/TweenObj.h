#pragma once

#include "engine/animation/Easing.h"
#include "engine/animation/Tween.h"
#include "engine/Component.h"

// Plays a movement of its object each time it is enabled, and stops with it. A page that is shown again enters again.
class TweenObj : public engine::Component {
  DESCRIBED(TweenObj)

  engine::Easing animCurve;
  float delay = 0;  // seconds
  float dur = 0.3f;

  void killTween() { tw.stop(); }
  void onEnabled() override;
  void onDisabled() override { killTween(); }

 protected:
  // Sets the object to the start of its movement, and starts it.
  virtual engine::Tween Play() = 0;

  engine::Tween tw;
};
