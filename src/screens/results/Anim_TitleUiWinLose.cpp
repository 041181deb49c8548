/*
 * Grows the title from nothing to full size while its skeleton plays an intro and then loops.
 */
#include "screens/results/Anim_TitleUiWinLose.h"

#include "engine/animation/Skeleton.h"
#include "engine/interface/Frame.h"

DESCRIBE(Anim_TitleUiWinLose, engine::Component, recTitle, ske_title, AnimationTitle)

void Anim_TitleUiWinLose::AnimationTitle() {
  constexpr float Growth = 0.3f;  // seconds
  // Ends an earlier growth first, or two tweens would set the same scale.
  growing.stop();
  recTitle->object().setLocalScale({0, 0});
  growing = engine::tween::scale(recTitle->object(), 1, Growth).ease(engine::Easing::OutQuad);
  ske_title->play(0, "Intro", false);
  ske_title->queue(0, "Idle", true);
}
