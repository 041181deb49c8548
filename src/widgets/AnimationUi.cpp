/*
 * Puts each part at its start and moves it to its end, in the same time for all.
 */
#include "widgets/AnimationUi.h"

#include "engine/animation/Tween.h"
#include "engine/interface/Frame.h"

DESCRIBE(AnimationUi, engine::Component, recTf, posIn, posOut, easeIn, easeOut, duration, ShowIn, ShouOut)

void AnimationUi::Slide(const std::vector<engine::Vec2>& from, const std::vector<engine::Vec2>& to,
                        const engine::Easing& ease) {
  // Both lists need an entry for each part; at() throws on a shorter one.
  for (std::size_t i = 0; i < recTf.size(); ++i) {
    recTf[i]->setPosition(from.at(i));
    engine::tween::stop(*recTf[i]);
    engine::tween::move(*recTf[i], to.at(i), duration).ease(ease);
  }
}
