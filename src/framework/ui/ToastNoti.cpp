/*
 * Plays one message as a single sequence in real time, 1.8 seconds long, and hides the object at
 * its end.
 */
#include "framework/ui/ToastNoti.h"

#include "engine/animation/Tween.h"
#include "engine/drawing/Graphic.h"
#include "engine/interface/Frame.h"
#include "engine/interface/Label.h"

DESCRIBE(ToastNoti, engine::Component, holdNoti, txtContentNoti, canvasGroup)

void ToastNoti::Move() {
  using namespace engine::tween;
  constexpr float Start = -30, Top = 130, Gone = 170;  // heights
  // A finished run leaves the holder at the upper height and transparent, so both start values are
  // set anew.
  holdNoti->setY(Start);
  canvasGroup->setAlpha(0);
  sequence(*this)
      .append(moveY(*holdNoti, Top, 1))
      .join(fade(*canvasGroup, 1, 0.2f))
      .wait(0.3f)
      .append(moveY(*holdNoti, Gone, 0.5f))
      .join(fade(*canvasGroup, 0, 0.3f))
      .realTime()
      .onComplete([this] { object().hide(); });
}
