/*
 * Queues what the window and callers report, and once a frame turns it into touches, keys and
 * wheel turns for Hands. Finger events go to one queue, and keys, text and the wheel to another as
 * closures. beginFrame runs the closures first, then applies the finger events, moves the pinch
 * and calls Hands::frame. The state is shared in one per-run holder, and listen only fills the
 * queues.
 */
#include "engine/interface/Touches.h"

#include <SDL.h>

#include "engine/drawing/Display.h"
#include "engine/drawing/GraphicsDevice.h"
#include "engine/Engine.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Hands.h"
#include "engine/PerRun.h"
#include "engine/World.h"

namespace engine {

namespace {
struct Event {
  enum class Kind { Press, Move, Release } kind;
  int finger;
  Vec2 pixel;
};

// The wheel puts two fingers on the screen and moves them apart or together.
struct Pinch {
  // Negative, to stay apart from the mouse, which is 0, and from real fingers, which start at 1.
  static constexpr int Fingers[] = {-1, -2};
  static constexpr float ANotch = 60, AFrame = 20, Start = 200;  // pixels
  Vec2 middle;
  float reach = 0;  // of each finger from the middle
  // Pixels that the wheel has asked for and the fingers have yet to go; negative brings them
  // together.
  float left = 0;
  bool active = false;
};

struct Fingers {
  std::vector<Touch> touches;
  std::vector<Event> waiting;
  std::vector<std::function<void()>> others;  // keys and the wheel
  std::map<std::string, bool> freshKeys;      // that went down in this frame: whether the next one hears more of them
  Pinch pinch;
  bool atKeyboard = true;
};
PerRun<Fingers> fingers;

Touch* find(int finger) {
  for (Touch& touch : fingers->touches) {
    if (touch.finger == finger) return &touch;
  }
  return nullptr;
}

// False when it has to wait for the next frame: a finger can't leave and come back in one.
bool apply(const Event& event) {
  Touch* const touch = find(event.finger);
  if (event.kind == Event::Kind::Press) {
    // The old touch still shows its end in this frame, so the new press waits until beginFrame has
    // removed it. A second press without a release is dropped.
    if (touch && touch->ended) return false;
    if (!touch) fingers->touches.push_back({event.finger, event.pixel, {}, true, false});
    return true;
  }
  // Drops events of fingers that aren't down, such as a mouse that moves with no button pressed.
  if (!touch || touch->ended) return true;
  if (event.kind == Event::Kind::Release) {
    touch->ended = true;
  } else {
    // Several moves in a frame add up: from 10 to 15 and back to 12 is a movement of 2.
    touch->movement += event.pixel - touch->position;
    touch->position = event.pixel;
  }
  return true;
}

// A key that is tapped between two frames stays down for one, as a finger does. What is held would miss it otherwise.
void turnKey(const std::string& key, bool down) {
  const auto fresh = fingers->freshKeys.find(key);
  // A release in the frame of its press waits and marks the key. From then on further events of
  // that key wait as well, so down, up, down keeps its order.
  if (fresh != fingers->freshKeys.end() && (!down || fresh->second)) {
    fresh->second = true;
    // beginFrame has emptied the list before running it, so this lands in the next frame.
    fingers->others.push_back([=] { turnKey(key, down); });
    return;
  }
  if (down) fingers->freshKeys.emplace(key, false);
  Hands::key(key, down);
}

void startPinch(Vec2 middle) {
  fingers->pinch = {middle, Pinch::Start, 0, true};
  for (const int finger : Pinch::Fingers) {
    const float side = finger == Pinch::Fingers[0] ? -1 : 1;
    // Closures run before the finger events are taken, so these presses still count in the current
    // frame.
    Touches::press(finger, middle + Vec2{side * Pinch::Start, 0});
  }
}

void movePinch() {
  Pinch& pinch = fingers->pinch;
  if (!pinch.active) return;
  // One notch of 60 pixels plays as 20 in each of three frames; the fourth finds nothing left and
  // lifts the fingers.
  const float way = std::clamp(pinch.left, -Pinch::AFrame, Pinch::AFrame);
  pinch.left -= way;
  pinch.reach += way;
  for (const int finger : Pinch::Fingers) {
    const Vec2 side{finger == Pinch::Fingers[0] ? -1.0f : 1.0f, 0};
    Touches::move(finger, pinch.middle + side * pinch.reach);
    if (way == 0) Touches::release(finger);
  }
  pinch.active = way != 0;
}

// The device's own events

Vec2 fromWindow(float x, float y) {
  int width = 1, height = 1;
  SDL_GetWindowSize(Display::device()->window, &width, &height);
  // Display takes shares of the window. SDL gives touches that way already, but the mouse in
  // window units.
  return Display::fromWindow({x / static_cast<float>(width), y / static_cast<float>(height)});
}

// A phone's back key leaves a screen, as Escape does at a desk. A key that writes in another script, such as Russian,
// has the letter of its place.
std::string nameOf(const SDL_Keysym& key) {
  if (key.sym == SDLK_AC_BACK) return "Escape";
  // Keys without a character, such as the arrows, carry the mask and keep their own names. Other
  // codes above 0x7f are letters: a Cyrillic one on the A key is named "A".
  const bool isForeign = key.sym > 0x7f && !(key.sym & SDLK_SCANCODE_MASK);
  return isForeign ? SDL_GetScancodeName(key.scancode) : SDL_GetKeyName(key.sym);
}

void hear(const SDL_Event& event) {
  const auto mouse = [](auto x, auto y) { return fromWindow(static_cast<float>(x), static_cast<float>(y)); };
  const auto touch = [](const SDL_TouchFingerEvent& finger) { return Display::fromWindow({finger.x, finger.y}); };
  // The mouse is finger 0.
  const auto number = [](SDL_FingerID id) { return static_cast<int>(id % 1000) + 1; };
  switch (event.type) {
    case SDL_QUIT:
      return Engine::quit();
    case SDL_APP_LOWMEMORY:
      return World::tellLowMemory();
    case SDL_WINDOWEVENT:
      if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) Engine::setInFront(true);
      if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) Engine::setInFront(false);
      return;
    case SDL_MOUSEBUTTONDOWN:
      // SDL can report a touch a second time as a mouse. Without this check one finger would count
      // as two.
      if (event.button.which != SDL_TOUCH_MOUSEID && event.button.button == SDL_BUTTON_LEFT) {
        Touches::press(0, mouse(event.button.x, event.button.y));
      }
      return;
    case SDL_MOUSEMOTION:
      if (event.motion.which != SDL_TOUCH_MOUSEID) Touches::move(0, mouse(event.motion.x, event.motion.y));
      return;
    case SDL_MOUSEBUTTONUP:
      if (event.button.which != SDL_TOUCH_MOUSEID && event.button.button == SDL_BUTTON_LEFT) Touches::release(0);
      return;
    case SDL_MOUSEWHEEL:
      return Touches::turnWheel(mouse(event.wheel.mouseX, event.wheel.mouseY), event.wheel.preciseY);
    case SDL_FINGERDOWN:
      // Set here and not in press, so a press made by code leaves it as it is.
      fingers->atKeyboard = false;
      return Touches::press(number(event.tfinger.fingerId), touch(event.tfinger));
    case SDL_FINGERMOTION:
      return Touches::move(number(event.tfinger.fingerId), touch(event.tfinger));
    case SDL_FINGERUP:
      return Touches::release(number(event.tfinger.fingerId));
    case SDL_KEYDOWN:
      fingers->atKeyboard = true;
      // A held key repeats its event. Only Backspace lets the repeats through, so that holding it
      // goes on deleting.
      if (!event.key.repeat || event.key.keysym.sym == SDLK_BACKSPACE) {
        Touches::pressKey(nameOf(event.key.keysym));
      }
      return;
    case SDL_KEYUP:
      return Touches::releaseKey(nameOf(event.key.keysym));
    case SDL_TEXTEDITING:
      return Touches::compose(event.edit.text);
    case SDL_TEXTINPUT:
      return Touches::type(event.text.text);
    default:
      return;
  }
}
}

const std::vector<Touch>& Touches::now() {
  return fingers->touches;
}

bool Touches::atKeyboard() {
  return fingers->atKeyboard;
}

void Touches::press(int finger, Vec2 pixel) {
  fingers->waiting.push_back({Event::Kind::Press, finger, pixel});
}
void Touches::move(int finger, Vec2 pixel) {
  fingers->waiting.push_back({Event::Kind::Move, finger, pixel});
}
void Touches::release(int finger) {
  fingers->waiting.push_back({Event::Kind::Release, finger, {}});
}

void Touches::turnWheel(Vec2 pixel, float notches) {
  fingers->others.push_back([=] {
    // Whatever takes the wheel comes first; only an unused turn becomes a pinch. Further notches
    // during a pinch lengthen its way.
    if (Hands::wheel(pixel, notches)) return;
    if (!fingers->pinch.active) startPinch(pixel);
    fingers->pinch.left += notches * Pinch::ANotch;
  });
}

void Touches::pressKey(std::string_view key) {
  // Copies the text, since the view may end before the next frame runs this.
  fingers->others.push_back([key = std::string(key)] { turnKey(key, true); });
}
void Touches::releaseKey(std::string_view key) {
  fingers->others.push_back([key = std::string(key)] { turnKey(key, false); });
}
void Touches::compose(std::string_view text) {
  fingers->others.push_back([text = std::string(text)] { Hands::draft(text); });
}
void Touches::type(std::string_view text) {
  fingers->others.push_back([text = std::string(text)] { Hands::text(text); });
}

void Touches::listen() {
  if (!Display::hasWindow()) return;
  for (SDL_Event event; SDL_PollEvent(&event);) hear(event);
}

void Touches::beginFrame() {
  Canvas::placeAll();
  // Must come before the closures, or a release held back from the last frame would wait again.
  fingers->freshKeys.clear();
  for (const auto& other : std::exchange(fingers->others, {})) other();
  std::vector<Touch>& touches = fingers->touches;
  // Touches that ended in the last frame go before new events are applied, which lets a waiting
  // press of the same finger in.
  std::erase_if(touches, [](const Touch& touch) { return touch.ended; });
  for (Touch& touch : touches) touch.began = false, touch.movement = {};

  std::vector<Event> later;
  const std::vector<Event> waiting = std::exchange(fingers->waiting, {});
  const auto isLate = [&later](int finger) {
    return std::any_of(later.begin(), later.end(), [finger](const Event& event) { return event.finger == finger; });
  };
  for (const Event& event : waiting) {
    // Once one event of a finger waits, its later ones do too. Release, press, release in one
    // frame gives the first now and the other two in the next.
    if (isLate(event.finger) || !apply(event)) later.push_back(event);
  }
  fingers->waiting.insert(fingers->waiting.begin(), later.begin(), later.end());
  // Queues its moves for the next frame, so fingers pressed just now stand still for one frame
  // first.
  movePinch();
  Hands::frame();
}

}
