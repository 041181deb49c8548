/*
 * Slides groups of buttons in and out, moving a frame and fading its Group over the same 0.7
 * seconds. Showing parks each frame first, so its slide starts from a known place, while hiding
 * starts from wherever the frame stands.
 */
#include "screens/gacha/GachaMainComponent.h"

#include "engine/drawing/Graphic.h"
#include "engine/interface/Frame.h"

DESCRIBE(GachaMainComponent, engine::Component, interactionMask, buttonGroup, btnBack, Show, Hide)

engine::Tween SlideButtons(engine::Frame& buttons, engine::Vec2 to, float alpha) {
  constexpr float Seconds = 0.7f;
  // Ends tweens still running here, or a Show during a Hide would have two of them moving one
  // frame.
  engine::tween::stop(buttons.object());
  engine::tween::fade(*buttons.object().get<engine::Group>(), alpha, Seconds).ease(engine::Easing::Linear);
  return engine::tween::move(buttons, to, Seconds).ease(engine::Easing::Linear);
}

void ParkButtons(engine::Frame& buttons, engine::Vec2 place) {
  buttons.setPosition(place);
  buttons.object().get<engine::Group>()->setAlpha(0);
}

engine::Tween RaiseButtons(engine::Frame& buttons) {
  ParkButtons(buttons, BelowScreen);
  return SlideButtons(buttons, {0, 0}, 1);
}

void GachaMainComponent::Show() {
  object().show();
  interactionMask->show();
  RaiseButtons(*buttonGroup);
  ParkButtons(*btnBack, {-100, -125});
  SlideButtons(*btnBack, {30, -125}, 1).onComplete([this] { interactionMask->hide(); });
}

void GachaMainComponent::Hide() {
  interactionMask->show();
  SlideButtons(*buttonGroup, BelowScreen, 0);
  // Keeps its x, so it fades while rising from y -125 to -100.
  SlideButtons(*btnBack, {btnBack->position().x, -100}, 0).onComplete([this] { object().hide(); });
}
