/*
 * Loops the idle animation for a random number of rounds, plays the emotion once, and starts over.
 */
#include "screens/home/Anim_BtnPvP.h"

#include "engine/animation/Skeleton.h"
#include "engine/Random.h"

DESCRIBE(Anim_BtnPvP, engine::Component, ske, animIdle, animEmotion, actionAnimation)

void Anim_BtnPvP::actionAnimation() {
  constexpr int Fewest = 10, Most = 14;
  // Drops a pending change, so that calling this again never leaves two timers running.
  tw.stop();
  ske->play(0, animIdle, true);
  const int rests = engine::Random::shared().within(Fewest, Most);
  // With an idle of 2 seconds, 12 rounds last 24.
  tw = engine::tween::later(*this, static_cast<float>(rests) * ske->length(animIdle), [this] { ShowEmotion(); });
}

void Anim_BtnPvP::ShowEmotion() {
  ske->play(0, animEmotion, false);
  tw = engine::tween::later(*this, ske->length(animIdle), [this] { actionAnimation(); });
}
