#pragma once

#include <cstdint>

namespace engine {

// The game's clocks, in seconds. Game time follows the time scale and stands still at 0; real time doesn't. The
// device's calendar clock is the Device's.
class Time {
 public:
  static double now();       // game time since the start; inside a physics step, the step's
  static double real();      // unscaled time since the start
  static float frame();      // length of this frame in game time; inside a physics step, of the step
  static float realFrame();  // the same, unscaled
  static float step();
  static std::uint64_t frames();  // since the start

  static float scale();
  static void setScale(float scale);

 private:
  friend class Engine;
  // Returns how many physics steps are due.
  static int beginFrame(double seconds);
  static void beginStep();
  static void endSteps();
};

}
