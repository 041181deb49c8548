/*
 * Turns drags, throws and wheel notches into the position of a content frame. A drag moves the
 * content at once and adds up its way; the frame step makes a speed of that sum, which carries the
 * content on once no finger holds it. Moves go through put, which signals real changes only, while
 * inside gives the nearest offset in range.
 */
#include "engine/interface/Scroll.h"

#include "engine/Object.h"
#include "engine/Time.h"

namespace engine {

DESCRIBE(Scroll, Control, content, horizontal, vertical, setOffset)

namespace {
constexpr float Threshold = 12;       // pixels before it takes a finger from a button
constexpr float Slowing = 0.1f;       // what is left of its speed after a second
constexpr float SpringTime = 0.1f;    // seconds
constexpr float Slowest = 5;          // units a second
constexpr float WheelStep = 120;      // units a notch
constexpr float BeyondTheEnd = 0.4f;  // of the finger's way
}

Frame& Scroll::frame() const {
  return *Frame::of(object());
}

Frame& Scroll::inner() const {
  if (content) return *content;
  const Ref<Object> first = object().child(std::size_t{0});
  return *Ref<Frame>(Frame::of(*first));
}

void Scroll::onStarted() {
  if (!content) content = &inner();
}

Vec2 Scroll::offset() const {
  const Vec2 position = inner().position();
  // Scrolling right moves the content left, so x changes sign: content at (-30, 50) is at offset
  // (30, 50).
  return {-position.x, position.y};
}

Vec2 Scroll::furthest() const {
  const Vec2 spare = inner().size() - frame().size();
  return {horizontal ? std::max(0.0f, spare.x) : 0, vertical ? std::max(0.0f, spare.y) : 0};
}

Vec2 Scroll::inside(Vec2 offset) const {
  const Vec2 most = furthest();
  return {std::clamp(offset.x, 0.0f, most.x), std::clamp(offset.y, 0.0f, most.y)};
}

void Scroll::put(Vec2 offset) {
  if (offset == this->offset()) return;
  inner().setPosition({-offset.x, offset.y});
  moved();
}

void Scroll::setOffset(Vec2 offset) {
  speed_ = spring_ = {};
  put(inside(offset));
}

void Scroll::onPress(const Touch&) {
  speed_ = spring_ = dragged_ = {};
}

void Scroll::onDrag(const Touch& touch) {
  Vec2 way = frame().fromScreen(touch.position) - frame().fromScreen(touch.position - touch.movement);
  way = {horizontal ? -way.x : 0, vertical ? way.y : 0};
  dragged_ += way;
  // Past an end the content lags behind the finger: 50 units of drag move it 20.
  if (inside(offset()) != offset()) way *= BeyondTheEnd;
  put(offset() + way);
}

bool Scroll::onWheel(float notches) {
  if (furthest() == Vec2{}) return false;
  const float way = -notches * WheelStep;
  setOffset(offset() + (vertical ? Vec2{0, way} : Vec2{way, 0}));
  return true;
}

bool Scroll::takesOver(Vec2 way) const {
  const Vec2 most = furthest();
  const float x = std::abs(way.x), y = std::abs(way.y);
  return (most.y > 0 && y > Threshold && y >= x) || (most.x > 0 && x > Threshold && x >= y);
}

void Scroll::onFrame() {
  const float seconds = Time::realFrame();
  if (seconds <= 0) return;
  if (held()) {
    // A blend evens out jerky fingers. From rest, 12 units in 0.02 seconds are 600 a second, of
    // which the first frame takes 240.
    speed_ = lerp(speed_, dragged_ / seconds, 0.4f);
    dragged_ = {};
    return;
  }
  const Vec2 here = offset(), goal = inside(here);
  if (goal != here) {
    speed_ = {};
    put((goal - here).length() < 0.5f ? goal : smoothDamp(here, goal, spring_, SpringTime, seconds));
  } else if (speed_.length() > Slowest) {
    put(here + speed_ * seconds);
    // The power makes the slowing independent of the frame rate.
    speed_ *= std::pow(Slowing, seconds);
  }
}

}
