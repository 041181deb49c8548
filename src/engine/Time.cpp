/*
 * Keeps game time, real time and the time the physics has reached, and tells how many fixed steps
 * a frame owes. A frame calls beginFrame(), then beginStep() before each step, then endSteps(); in
 * between, now() and frame() answer with the step's time instead of the frame's.
 */
#include "engine/Time.h"

#include <algorithm>
#include <cmath>

#include "engine/PerRun.h"

namespace engine {

namespace {
constexpr double LongestFrame = 0.1;
// Frames that jitter this little around the step's length count as exactly one step, so that each frame has its step.
constexpr double Jitter = 0.003;

struct Clocks {
  double now = 0;
  double real = 0;
  double stepped = 0;  // game time that the physics has reached
  float frame = 0;
  float realFrame = 0;
  float scale = 1;
  double step = 1.0 / 60;
  bool inStep = false;
  std::uint64_t frames = 0;
};
PerRun<Clocks> clocks;
}

double Time::now() {
  return clocks->inStep ? clocks->stepped : clocks->now;
}
double Time::real() {
  return clocks->real;
}
float Time::frame() {
  return clocks->inStep ? step() : clocks->frame;
}
float Time::realFrame() {
  return clocks->realFrame;
}
float Time::step() {
  return static_cast<float>(clocks->step);
}
std::uint64_t Time::frames() {
  return clocks->frames;
}
float Time::scale() {
  return clocks->scale;
}
void Time::setScale(float scale) {
  clocks->scale = std::max(scale, 0.f);
}

int Time::beginFrame(double seconds) {
  Clocks& c = *clocks;
  if (std::abs(seconds - c.step) < Jitter) seconds = c.step;
  seconds = std::clamp(seconds, 0.0, LongestFrame);
  c.realFrame = static_cast<float>(seconds);
  c.real += seconds;
  // Limited again after scaling, so that a large scale can't pile up steps.
  const double scaled = std::min(seconds * c.scale, LongestFrame);
  c.frame = static_cast<float>(scaled);
  c.now += scaled;
  ++c.frames;
  // The small addition keeps a quotient such as 0.9999999 from losing its step. Time short of a
  // whole step waits for the next frame, as only beginStep() moves `stepped`.
  return static_cast<int>((c.now - c.stepped) / c.step + 1e-6);
}

void Time::beginStep() {
  clocks->inStep = true;
  clocks->stepped += clocks->step;
}

void Time::endSteps() {
  clocks->inStep = false;
}

}
