/*
 * Starts the listed animations in turn and waits out each one before the next. The waiting happens
 * in a coroutine, whose handle lets a new call cut off a run that is still going.
 */
#include "battle/units/parts/PlayRigAnimation.h"

#include "engine/animation/Skeleton.h"

DESCRIBE(RigAnim, void, animName, track, loop, loopDuration)
DESCRIBE(PlayRigAnimation, engine::Component, playOnStart, skeletonAnimation, rigAnims, OnPlayAnim)

void PlayRigAnimation::onStarted() {
  if (playOnStart) OnPlayAnim();
}

void PlayRigAnimation::OnPlayAnim() {
  playing.stop();
  playing = start(PlayAll());
}

void PlayRigAnimation::PlayAnim(const std::string& animName, int track, bool loop) {
  constexpr float Mix = 0.1f;
  if (const auto entry = skeletonAnimation->play(track, animName, loop)) entry->mix = Mix;
}

float PlayRigAnimation::getTimeAnim(const std::string& animName) const {
  return skeletonAnimation->length(animName);
}

engine::Routine PlayRigAnimation::PlayAll() {
  for (std::size_t i = 0; i < rigAnims.size(); ++i) {
    const RigAnim& anim = rigAnims[i];
    PlayAnim(anim.animName, anim.track, anim.loop);
    // A looping animation has no end to wait for, so its own loopDuration counts instead of its
    // length.
    co_await engine::Seconds(anim.loop ? anim.loopDuration : getTimeAnim(anim.animName));
  }
}
