#pragma once

#include "engine/interface/Image.h"
#include "engine/interface/Pointer.h"

namespace engine {

// Something to press. It dips under the finger: as a whole, or, if there is a `pressedPicture`, only what stands on it.
//
//   "Button": { "pressedPicture": "ui/button-blue-pressed", "whenClicked": [{ "of": "Panel", "call": "show" }] }
class Button : public Pointer {
  DESCRIBED(Button)

  // While it isn't usable it still catches fingers, but hears none of them, and all that stands in it takes
  // `disabledColor`.
  bool usable() const { return usable_; }
  void setUsable(bool usable);

  Color normalColor;
  Color disabledColor{0.55f, 0.57f, 0.62f, 1};
  std::shared_ptr<Picture> pressedPicture, disabledPicture;
  float sink = 7;  // how deep it dips

  // Nothing when it isn't usable.
  void click() override;

  void onPress(const Touch& touch) override;
  void onEnabled() override { showState(); }
  Color tint() const override { return usable_ ? normalColor : disabledColor; }

 protected:
  void showHeld(bool held) override;

 private:
  void showState();

  bool usable_ = true;
  bool shownHeld_ = false;
};

}
