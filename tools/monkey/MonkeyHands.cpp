/*
 * Chooses a control by weighted chance and handles it with simulated touches, wheel turns or keys.
 * act() is one turn: a pending errand and side trips come first, then the conduct in battle, then
 * pick() finds a control that a touch would really reach and use() draws what to do with it. The
 * game advances only through frame() and wait(), so these decide how long a press is held. Too
 * long without a change or a control leads to giveUp(), which sets leaves_ and so ends all
 * waiting.
 */
#include "monkey/Monkey.h"

#include "battle/levels/LevelManager.h"
#include "engine/drawing/Display.h"
#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Hands.h"
#include "engine/interface/Scroll.h"
#include "engine/Time.h"
#include "engine/World.h"
#include "framework/ui/UIManager.h"

using namespace engine;

std::optional<Monkey::Spot> Monkey::pick(const Control* but) {
  std::multimap<double, Control*> order;
  std::map<std::string, int> alike;
  // The menus are so many that he would hardly ever fight. So every third half minute he prefers each screen's main
  // button, which leads towards a battle.
  const bool isEager = static_cast<int>(course_.played / 30) % 3 == 2;
  const Rect screen{{}, Display::size()};
  for (Control* control : World::findAll<Control>()) {
    const Frame* const frame = Frame::of(control->object());
    const auto* const button = dynamic_cast<Button*>(control);
    if (control == but || !frame || !control->enabled() || (button && !button->usable())) continue;
    const Vec2 corner = frame->toScreen(frame->rect().min), opposite = frame->toScreen(frame->rect().max);
    if (!screen.touches(Rect{corner, corner}.with({opposite, opposite}))) continue;
    // The cells of a list have one path, and together they have the chance of one control.
    const std::string path = control->object().path();
    // A path pressed three times has wear 4 and a quarter of a fresh one's chance. Among cells of
    // one path the second has wear 4 and the third 9, so a long list can't crowd out the rest. The
    // eager 0.05 makes a main button twenty times as likely as a fresh control.
    const double wear = isEager && std::ranges::count(control->keys, "Return") > 0
                            ? 0.05
                            : (1 + pressed_[path]) * std::pow(++alike[path], 2);
    // The smallest rank wins, with a chance proportional to 1 / wear. The lower bound of 1e-9
    // keeps the logarithm finite, and the map's order gives the loop below its next choice when
    // one is covered.
    order.emplace(-std::log(between(1e-9, 1)) * wear, control);
  }
  for (const auto& [rank, control] : order) {
    const Frame& frame = *Frame::of(control->object());
    // A control whose centre is covered may still be reached near a corner. For a rect of 200 by
    // 100 at the origin the points are (100, 50), (20, 15) and (180, 85).
    for (const Vec2 share : {Vec2{0.5f, 0.5f}, {0.1f, 0.15f}, {0.9f, 0.85f}}) {
      const Vec2 pixel = frame.toScreen(frame.rect().min + frame.rect().size() * share);
      if (!screen.contains(pixel) || Hands::at(pixel).target != &control->object()) continue;
      return Spot{control, pixel, control->object().path()};
    }
  }
  return {};
}

void Monkey::tap(Vec2 pixel, double seconds) {
  Touches::press(0, pixel);
  wait(seconds);
  Touches::release(0);
  frame();
}

void Monkey::drag(const Spot& spot) {
  note("drags " + spot.path);
  const Vec2 way{static_cast<float>(between(-700, 700)), static_cast<float>(between(-500, 500))};
  Touches::press(0, spot.pixel);
  for (int step = 1; step <= 12; ++step) {
    frame();
    // Twelve steps with a frame before each make a gradual movement; the last one lands exactly at
    // the full distance.
    Touches::move(0, spot.pixel + way * (static_cast<float>(step) / 12));
  }
  Touches::release(0);
  frame();
}

void Monkey::pressTogether(const Spot& spot, const Spot& other, bool inOneFrame) {
  note((inOneFrame ? "presses in one frame " : "holds ") + spot.path + (inOneFrame ? " and " : " and taps ") +
       other.path);
  Touches::press(1, spot.pixel);
  Touches::press(2, other.pixel);
  frame();
  Touches::release(2);
  // Without this wait no frame lies between the two releases, so the game meets both at once.
  if (!inOneFrame) wait(between(0.01, 1.2));
  Touches::release(1);
  frame();
}

void Monkey::use(const Spot& spot) {
  ++course_.presses;
  ++pressed_[spot.path];
  const std::vector<std::string> keys = spot.control->keys;
  // The draw falls into bands: below 0.18 two fingers are used, which gentle rules out by starting
  // there. Up to 0.28 is a double tap and up to 0.32 a drag, but a Scroll is dragged up to 0.85.
  // Bands that don't suit the control fall through to the plain tap.
  const double way = between(options.gentle ? 0.18 : 0, 1);
  if (way < 0.05) {
    pressTogether(spot, spot, true);
  } else if (way < 0.18) {
    pressTogether(spot, pick(spot.control.get()).value_or(spot), way < 0.13);
  } else if (way < 0.28) {
    note("taps twice " + spot.path);
    tap(spot.pixel, 0.01);
    wait(oneOf({0.0, 0.05, 0.15}));
    tap(spot.pixel, 0.01);
  } else if (way < 0.32 || (dynamic_cast<Scroll*>(spot.control.get()) && way < 0.85)) {
    drag(spot);
  } else if (way < 0.34) {
    note("turns the wheel on " + spot.path);
    Touches::turnWheel(spot.pixel, static_cast<float>(between(-8, 8)));
  } else if (way < 0.5 && !keys.empty()) {
    const std::string key = keys[luck_() % keys.size()];
    note("presses the key " + key + " of " + spot.path);
    Touches::pressKey(key);
    wait(oneOf({0.01, 0.1, 0.6}));
    Touches::releaseKey(key);
    frame();
  } else {
    note("taps " + spot.path);
    tap(spot.pixel, isFighting() || chance(0.05) ? between(0.03, 1.5) : 0.03);
  }
  if (!Control::withKeyboard()) return;
  note("types");
  Touches::type(
      oneOf<std::string>({"Anna", " ", "-1", "99999999999", "<b>{0}%s\"\\", "Żółć 茶壶 🙂", std::string(300, 'W')}));
  Touches::pressKey("Return");
  frame();
  Touches::releaseKey("Return");
}

void Monkey::act() {
  if (course_.errand && reachedMain_) {
    runErrand();
    // Cleared only once the errand has returned. Course outlasts the process, so after a crash on
    // the way the next start sets out on it again.
    course_.errand = nullptr;
  }
  fillGallery();
  if (chance(0.015)) return stepAway();
  const auto top = interface_ ? interface_->GetLastUiActive() : nullptr;
  if (reachedMain_ && top && top->uiName == UIName::Main && chance(0.15)) return followDot();
  const bool fights = isFighting();
  if (fights && style_ != Style::Play && Time::real() - battleBegan_ > 45) style_ = Style::Play;
  if (fights && Time::real() - battleBegan_ > LongBattle) {
    find("warning", "a battle doesn't end", "level " + std::to_string(LevelManager::Instance()->Level));
    // find() asks for no picture of a warning, so it is done here.
    wantsPicture_ = true;
    style_ = Style::Abandon;
  }
  const bool handsOff = style_ == Style::Idle || (style_ == Style::Play && !chance(0.04));
  // Even with his hands off he goes on after ten seconds without a control, to make sure that one
  // can still be reached; the later return then leaves it unpressed.
  if (fights && handsOff && Time::real() - lastControl_ < 10) return wait(1);

  const std::optional<Spot> spot = pick();
  if (!spot) return waitForControl();
  lastControl_ = Time::real();
  // A battle may keep the same screens for long, which must not count as a trap.
  if (fights) lastChange_ = Time::real();
  if (Time::real() - lastChange_ > Trap) return giveUp("no way out of [" + screens_ + "]");
  if (fights && handsOff) return;
  if (fights && style_ == Style::Abandon && chance(0.3)) {
    note("presses Escape");
    driver_->pressKey("Escape");
  } else {
    use(*spot);
  }
  wait(oneOf({0.0, 0.0, 0.05, 0.1, 0.2, 0.3, 0.5, 0.8, 1.2, 2.5}));
}

void Monkey::waitForControl() {
  // The later of the two times counts, so a screen that has just opened gets the full DeadEnd to
  // show a control.
  if (Time::real() - std::max(lastControl_, lastChange_) > DeadEnd) return giveUp("no control in [" + screens_ + "]");
  const Vec2 anywhere = Display::size() * Vec2{static_cast<float>(between(0, 1)), static_cast<float>(between(0, 1))};
  if (chance(0.2)) tap(anywhere);
  wait(Time::real() - lastControl_ < 3 ? 0.05 : 0.5);
}

void Monkey::giveUp(const std::string& why) {
  std::string texts;
  for (const std::string& text : driver_->texts()) texts += text + " | ";
  find("dead end", why, texts.substr(0, 200));
  leaves_ = true;
}

void Monkey::stepAway() {
  note("steps away");
  const bool minimises = chance(0.5);
  World::tellFocus(false);
  if (minimises) World::tellPaused(true);
  frame();
  if (options.jumps && !course_.errand && chance(0.6)) driver_->sleep(jump());
  frame();
  // Undone in reverse order: the pause ends before the focus returns, as it began after the focus
  // was lost.
  if (minimises) World::tellPaused(false);
  World::tellFocus(true);
  if (chance(0.1)) World::tellLowMemory();
  frame();
}
