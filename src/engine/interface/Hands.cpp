#include "engine/interface/Hands.h"

#include "engine/drawing/Display.h"
#include "engine/Guard.h"
#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Frame.h"
#include "engine/PerRun.h"
#include "engine/Time.h"
#include "engine/World.h"

namespace engine {

DESCRIBE(Blocker, Component)

namespace {
struct Hold {
  Touch touch;
  Ref<Object> target;
  Vec2 start;
  Vec2 grip;                 // where on the target that was, in its own units
  std::string key;           // when a key does it
  bool isDoubleTap = false;  // when it came down
};
PerRun<std::vector<Hold>> holds;
PerRun<std::vector<std::string>> idleKeys;  // they are down, but have reached nothing
PerRun<std::vector<Blocker*>> blockers;

bool hasKey(const Control& control, const std::string& name) {
  return control.enabled() && std::ranges::count(control.keys, name) > 0 && Frame::of(control.object());
}

// A button that can't be pressed now. A key that the rows of a list share passes it by, and goes to the first row that
// has something to give.
bool isUnusable(const Control& control) {
  const auto* const button = dynamic_cast<const Button*>(&control);
  return button && !button->usable();
}

Touch inTheMiddle(const Control& control) {
  const Frame& frame = *Frame::of(control.object());
  return {-1, frame.toScreen(frame.rect().center()), {}, true, false};
}

std::vector<Ref<Control>> controlsOf(const Object& object) {
  std::vector<Ref<Control>> controls;
  for (Control* control : object.all<Control>()) {
    if (control->enabled()) controls.push_back(control);
  }
  return controls;
}

template <class Call>
void tell(const Ref<Object>& target, std::string_view what, const Call& call) {
  if (!target) return;
  for (const Ref<Control>& control : controlsOf(*target)) {
    if (control) guarded(control.get(), what, [&] { call(*control); });
  }
}

bool reaches(Vec2 pixel, const Ref<Object>& target) {
  return target && Hands::at(pixel).target == target;
}

Vec2 gripOn(const Ref<Object>& target, Vec2 pixel) {
  const Frame* const frame = target ? Frame::of(*target) : nullptr;
  return frame ? frame->fromScreen(pixel) : Vec2{};
}

// A control that moves under the finger, as in a window that pops up, takes the finger with it.
bool isInside(const Hold& hold) {
  const Frame* const frame = hold.target ? Frame::of(*hold.target) : nullptr;
  const Vec2 moved = frame ? frame->toScreen(hold.grip) - hold.start : Vec2{};
  return reaches(hold.touch.position + moved, hold.target);
}
}

void Blocker::onEnabled() {
  blockers->push_back(this);
}

void Blocker::onDisabled() {
  std::erase(*blockers, this);
}

namespace {
Hands::Reach rightAt(Vec2 pixel) {
  Hands::Reach reach{Canvas::touchedAt(pixel), {}};
  for (Object* object = reach.covering.get(); object; object = object->parent()) {
    if (controlsOf(*object).empty()) continue;
    reach.target = object;
    break;
  }
  return reach;
}

float fingertip() {
  constexpr float Width = 7 / 152.4f;  // millimetres, of a phone with 6 inches from corner to corner
  return Width * Display::size().length();
}

// A finger covers more than a small button, so it may come down beside it. The nearest is meant.
Ref<Object> smallOneBeside(Vec2 pixel) {
  const float least = fingertip() / 2;
  Ref<Object> nearest;
  float shortest = least;
  for (const Canvas* canvas : Canvas::all()) {
    for (const Canvas::Part& part : canvas->parts()) {
      const Object& object = part.part->object();
      const Frame* const frame = part.touchable && object.get<Pointer>() ? Frame::of(object) : nullptr;
      if (!frame) continue;
      const Vec2 lower = frame->toScreen(frame->rect().min), upper = frame->toScreen(frame->rect().max);
      const Vec2 middle = (lower + upper) * 0.5f, half = (upper - lower) * 0.5f, off = pixel - middle;
      if (half.x < 1 || half.y < 1) continue;
      if (std::abs(off.x) > std::max(half.x, least) || std::abs(off.y) > std::max(half.y, least)) continue;
      const Vec2 inside{std::clamp(off.x, 1 - half.x, half.x - 1), std::clamp(off.y, 1 - half.y, half.y - 1)};
      const float distance = (off - inside).length();
      if (distance >= shortest || rightAt(middle + inside).target.get() != &object) continue;
      nearest = rightAt(middle + inside).target;
      shortest = distance;
    }
  }
  return nearest;
}
}

Hands::Reach Hands::at(Vec2 pixel) {
  if (!blockers->empty()) return {&blockers->front()->object(), {}};
  Reach reach = rightAt(pixel);
  if (reach.target && reach.target->get<Pointer>()) return reach;
  if (const Ref<Object> beside = smallOneBeside(pixel)) reach.target = beside;
  return reach;
}

namespace {
// The last tap on a button.
struct Tap {
  Vec2 pixel;
  Ref<Object> target;
  double time;
  std::string key;          // when a key did it
  bool hasChanged = false;  // the button does another thing now, or the next thing has one elsewhere
};
PerRun<std::optional<Tap>> lastTap;

bool fillsTheScreen(const Ref<Object>& target) {
  const Frame* const frame = target ? Frame::of(*target) : nullptr;
  const Vec2 size = frame ? frame->worldRect().size() : Vec2{}, screen = Display::size();
  return size.x > 0.9f * screen.x && size.y > 0.9f * screen.y;
}
}

bool Hands::isDoubleTap(Vec2 pixel, const std::string& key) {
  constexpr double Pause = 0.5;  // seconds; nobody sees what comes and taps it sooner
  const std::optional<Tap>& tap = *lastTap;
  if (!tap || Time::real() - tap->time > Pause) return false;
  const bool isSameKey = !key.empty() && key == tap->key;
  if (!isSameKey && (pixel - tap->pixel).length() > fingertip()) return false;
  if (tap->hasChanged) return true;
  if (key == "Escape" || key == "P") return false;  // twice means to leave two screens, or to pause and go on
  const Ref<Object> next = at(pixel).target;
  // A story goes on wherever it is touched, and whoever taps through it means each tap.
  if (fillsTheScreen(tap->target) && fillsTheScreen(next)) return false;
  return next != tap->target && at(tap->pixel).target != tap->target;
}

void Hands::tappedButtonChanges() {
  if (*lastTap) (*lastTap)->hasChanged = true;
}

namespace {
void press(const Touch& touch, const Ref<Object>& target, const std::string& key = {}) {
  const Vec2 start = touch.position - touch.movement;
  holds->push_back({touch, target, start, gripOn(target, start), key, Hands::isDoubleTap(start, key)});
  tell(target, "press", [&touch](Control& control) {
    control.hold(1);
    control.onPress(touch);
  });
}

void release(const Hold& hold, bool inside) {
  tell(hold.target, "release", [&](Control& control) {
    control.hold(-1);
    control.onRelease(hold.touch, inside);
  });
}

void letGo(const Hold& hold) {
  const bool isTap = isInside(hold) && !hold.isDoubleTap;
  if (isTap && hold.target->get<Pointer>()) *lastTap = {hold.touch.position, hold.target, Time::real(), hold.key};
  release(hold, isTap);
}

// A list that is dragged takes the finger away from the button on which it began.
void handOver(Hold& hold) {
  const Vec2 way = hold.touch.position - hold.start;
  for (Object* above = hold.target ? hold.target->parent() : nullptr; above; above = above->parent()) {
    for (const Ref<Control>& control : controlsOf(*above)) {
      if (!control->takesOver(way)) continue;
      release(hold, false);
      hold.target = above;
      hold.grip = gripOn(above, hold.start);
      return tell(hold.target, "press", [&hold](Control& taker) {
        taker.hold(1);
        taker.onPress(hold.touch);
      });
    }
  }
}

void drag(std::size_t index) {
  handOver((*holds)[index]);
  const Hold hold = (*holds)[index];
  tell(hold.target, "drag", [&hold](Control& control) { control.onDrag(hold.touch); });
}
}

void Hands::pressAgain(const Object& target) {
  for (std::size_t i = 0; i < holds->size(); ++i) {
    const Hold hold = (*holds)[i];
    if (hold.target != &target) continue;
    tell(hold.target, "press", [&hold](Control& control) {
      if (!control.held()) control.hold(1);
      control.onPress(hold.touch);
    });
  }
  for (const Ref<Control>& control : controlsOf(target)) {
    const auto key = std::ranges::find_if(*idleKeys, [&](const std::string& name) { return hasKey(*control, name); });
    if (key == idleKeys->end()) continue;
    const std::string name = *key;
    idleKeys->erase(key);
    press(inTheMiddle(*control), &control->object(), name);
  }
}

void Hands::frame() {
  for (std::size_t i = 0; i < Touches::now().size(); ++i) {
    const Touch touch = Touches::now()[i];
    if (touch.finger < 0) continue;  // the wheel only pinches
    const Vec2 start = touch.position - touch.movement;
    if (touch.began) press(touch, at(start).target);
    const auto held = [&touch](const Hold& hold) { return hold.key.empty() && hold.touch.finger == touch.finger; };
    const auto found = std::find_if(holds->begin(), holds->end(), held);
    if (found == holds->end()) continue;
    found->touch = touch;
    if (touch.movement != Vec2{}) drag(static_cast<std::size_t>(found - holds->begin()));
    if (!touch.ended) continue;
    const auto still = std::find_if(holds->begin(), holds->end(), held);
    const Hold hold = *still;
    holds->erase(still);
    letGo(hold);
  }
}

bool Hands::wheel(Vec2 pixel, float notches) {
  const Reach reach = at(pixel);
  for (Object* object = reach.target.get(); object; object = object->parent()) {
    for (const Ref<Control>& control : controlsOf(*object)) {
      if (control->onWheel(notches)) return true;
    }
  }
  return reach.covering && !reach.target;  // what covers the world keeps the wheel from it
}

void Hands::key(const std::string& name, bool down) {
  if (!down) {  // also one that was pressed before a field took the keyboard
    std::erase(*idleKeys, name);
    const auto found = std::find_if(holds->begin(), holds->end(), [&](const Hold& hold) { return hold.key == name; });
    if (found == holds->end()) return;
    const Hold hold = *found;
    holds->erase(found);
    return letGo(hold);
  }
  if (const Ref<Control> typing = Control::withKeyboard()) {
    return guarded(typing.get(), "key", [&] { typing->onKey(name); });
  }
  for (const Control* control : World::findAll<Control>()) {
    if (!hasKey(*control, name) || isUnusable(*control)) continue;
    const Touch touch = inTheMiddle(*control);
    if (reaches(touch.position, &control->object())) return press(touch, &control->object(), name);
  }
  idleKeys->push_back(name);
}

void Hands::text(const std::string& typed) {
  if (const Ref<Control> control = Control::withKeyboard()) {
    guarded(control.get(), "text", [&] { control->onText(typed); });
  }
}

void Hands::draft(const std::string& composed) {
  if (const Ref<Control> control = Control::withKeyboard()) {
    guarded(control.get(), "text", [&] { control->onDraft(composed); });
  }
}

}
