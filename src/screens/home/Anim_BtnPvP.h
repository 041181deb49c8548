#pragma once

#include <string>

#include "engine/animation/Tween.h"
#include "engine/Component.h"

namespace engine {
class Skeleton;
}

// The figure on the button of the commander mode rests, and now and then shows what it feels.
class Anim_BtnPvP : public engine::Component {
  DESCRIBED(Anim_BtnPvP)

  engine::Ref<engine::Skeleton> ske;
  std::string animIdle, animEmotion;

  void actionAnimation();
  void onEnabled() override { actionAnimation(); }
  void onDisabled() override { tw.stop(); }

 private:
  void ShowEmotion();

  engine::Tween tw;  // until the figure does something else
};
