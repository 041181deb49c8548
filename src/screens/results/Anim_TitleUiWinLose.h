#pragma once

#include "engine/animation/Tween.h"
#include "engine/Component.h"

namespace engine {
class Frame;
class Skeleton;
}

// The title of a result jumps at the player.
class Anim_TitleUiWinLose : public engine::Component {
  DESCRIBED(Anim_TitleUiWinLose)

  engine::Ref<engine::Frame> recTitle;
  engine::Ref<engine::Skeleton> ske_title;  // the flags at its ends

  void AnimationTitle();
  void onEnabled() override { AnimationTitle(); }
  void onDisabled() override { growing.stop(); }

 private:
  engine::Tween growing;
};
