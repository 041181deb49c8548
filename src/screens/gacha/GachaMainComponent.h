#pragma once

#include "engine/animation/Tween.h"

// The buttons that choose between tanks and equipment, and the way back. They slide in and out; their layout says when.
class GachaMainComponent : public engine::Component {
  DESCRIBED(GachaMainComponent)

  engine::Ref<engine::Object> interactionMask;      // takes all touches while they move
  engine::Ref<engine::Frame> buttonGroup, btnBack;  // each with a Group

  void Show();
  void Hide();
};

// How buttons of the gacha come and go: the frame, which has a Group, slides to a place and fades to an opacity.
engine::Tween SlideButtons(engine::Frame& buttons, engine::Vec2 to, float alpha);
// Puts them where they wait, unseen.
void ParkButtons(engine::Frame& buttons, engine::Vec2 place);
constexpr engine::Vec2 BelowScreen{0, -200};
// Brings them up from below the screen. Who taps there to hurry a show sees them before they reach his finger, and
// doesn't pay for another pull.
engine::Tween RaiseButtons(engine::Frame& buttons);
