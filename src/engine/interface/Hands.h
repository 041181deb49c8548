#pragma once

#include "engine/interface/Control.h"

namespace engine {

// Leads each finger to the controls of the object that it touches, and keeps it there until it leaves the screen.
class Hands {
 public:
  // What a finger would reach there.
  struct Reach {
    Ref<Object> covering;  // the uppermost that takes touches at all
    Ref<Object> target;    // the nearest at or above it that has controls
  };
  static Reach at(Vec2 pixel);
  // Whether a finger that came down there now, or a key of what is there, would be tapping twice at a button that is
  // gone: the first tap has opened a window above it, or put another button in its place. Nobody means that one, so it
  // isn't clicked. The same key pressed twice is such a tap wherever the next button stands. But whoever closes a
  // window and goes on to drag the list under it, or to hold a button there, means what he does.
  static bool isDoubleTap(Vec2 pixel, const std::string& key = {});
  // A button that does another thing after each tap says so here, and is then another one to whoever taps twice.
  static void tappedButtonChanges();

  // Fingers and keys that never left an object press it again, even if it was hidden meanwhile. So do its keys that
  // went down while it couldn't be reached.
  static void pressAgain(const Object& target);

  static void frame();
  // Whether a control made use of it.
  static bool wheel(Vec2 pixel, float notches);
  static void key(const std::string& name, bool down);
  static void text(const std::string& typed);
  static void draft(const std::string& composed);
};

// While one is active, no finger reaches anything.
class Blocker final : public Component {
  DESCRIBED(Blocker)

  void onEnabled() override;
  void onDisabled() override;
};

}
