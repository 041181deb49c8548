#pragma once

#include "framework/ui/UIBase.h"

namespace engine {
class Canvas;
class Control;
class Frame;
class Image;
}

// Dims the screen, lifts one control out of the dark and points at it.
//
//   UIManager::Instance()->ShowUI<UiTutorial>(UIName::Tutorial)->SetupTouch(*playButton);
class UiTutorial : public UIBase {
  DESCRIBED(UiTutorial)

  engine::Ref<engine::Image> img;   // the dimmer
  engine::Ref<engine::Frame> hand;  // its pivot is the finger tip
  float alphaImg = 0.7f;            // of the dimmer, where the caller doesn't say

  // Points at another control than before. With canInteractable nothing but this one can be pressed.
  void SetupTouch(engine::Frame& target, float alpha = -1, float delayShowHand = 0, bool canInteractable = true);
  // This one stays in the light too, and can be pressed, until the next SetupTouch.
  void Spare(engine::Component& control);
  void RemoveTutorial();
  // It comes from where it hides no other button.
  static void PlaceHand(engine::Object& hand, const engine::Frame& target);

  void Hide(bool hasShowOutAnim = false) override;
  void onAfterFrame() override;

 private:
  void Lift(int order);
  bool IsCovered() const;

  engine::Ref<engine::Frame> targetObject;
  engine::Ref<engine::Canvas> lift;    // what draws the target above the dimmer
  engine::Ref<engine::Canvas> spared;  // the same for what Spare was given
  engine::Ref<engine::Control> lentReturn;
  double handTime = 0;  // from when on the hand is seen, in game time
};
