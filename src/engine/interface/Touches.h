#pragma once

#include <string_view>
#include <vector>

#include "engine/Vector.h"

namespace engine {

// A finger on the screen, in pixels from the lower left.
struct Touch {
  int finger = 0;
  Vec2 position;
  Vec2 movement;       // since the last frame
  bool began = false;  // in this frame
  bool ended = false;  // in this frame, its last
};

// The fingers of this frame, and the keys that stand in for them. The mouse is a finger too, and its wheel two that
// pinch. A test does with the functions below what a player does with his hands; it counts from the next frame on.
class Touches {
 public:
  static const std::vector<Touch>& now();
  // Until a real finger touches the screen, and again from the next key on.
  static bool atKeyboard();

  static void press(int finger, Vec2 pixel);
  static void move(int finger, Vec2 pixel);
  static void release(int finger);
  static void turnWheel(Vec2 pixel, float notches);  // up is positive
  static void pressKey(std::string_view key);        // "A", "Left", "Space", "Return"…
  static void releaseKey(std::string_view key);
  // The letters that a keyboard is still putting together, as for Vietnamese; they come again once they are typed.
  static void compose(std::string_view text);
  static void type(std::string_view text);

 private:
  friend class Engine;
  static void beginFrame();
  // Collects what the window has to tell; it counts in the next frame.
  static void listen();
};

}
