/*
 * Finds a way through the game's screens by trying a control and, while it can't be pressed,
 * putting away popups or backing out before the next try. Nearly all of this goes through
 * keepTrying, which gets a condition and a step, and throws with the texts on the screen when the
 * time is over.
 */
#include "driver/evening/Finger.h"

#include "engine/interface/Button.h"
#include "engine/interface/Hands.h"
#include "engine/Text.h"
#include "framework/ui/UIManager.h"

namespace {
// In seconds.
constexpr float Pace = 0.5f, Glance = 0.2f, Patience = 40;
}

bool Finger::isOpen(UIName screen) {
  return UIManager::Instance() && UIManager::Instance()->GetUiActive(screen);
}

bool Finger::tap(std::string_view control) {
  // Past lastTime_ this throws, since callers would take false for a control that can't be pressed
  // just now.
  if (lastTime_ && driver_.now() > *lastTime_) throw stuck(control);
  return driver_.tryPress(control, Pace);
}

void Finger::go(std::initializer_list<std::string_view> controls) {
  const auto wait = [this] {
    if (!putAwayPopup()) driver_.run(Glance);
  };
  for (const std::string_view control : controls) keepTrying(control, Patience, [&] { return tap(control); }, wait);
}

void Finger::goTo(engine::Object& control) {
  const engine::Ref<engine::Object> kept = &control;  // the press may destroy it
  // Others may share its real name, and a search by that could find one of them instead.
  const std::string name = std::exchange(control.name, "ThisOne");
  go({"ThisOne"});
  if (kept) kept->name = name;
}

void Finger::takeAll(std::string_view control) {
  const std::string goal = engine::format("the end of {0}", std::string(control));
  // Here a failed tap is the goal: each one that succeeds brings rewards to look at, until the
  // control can't be pressed any more.
  keepTrying(goal, 10 * Patience, [&] { return !tap(control); }, [this] { lookAtRewards(); });
}

void Finger::lookAtRewards() {
  const auto isOver = [] { return !isOpen(UIName::ReceiveGift) && !isOpen(UIName::ChestOpen); };
  keepTrying("the end of the rewards", Patience, isOver, [this] {
    if (!putAwayPopup()) driver_.run(Glance);
  });
}

bool Finger::enterIfLit(std::string_view door) {
  // The press is aimed at the dot, so it fails where the door shows none.
  const std::string dot = std::string(door) + "/Dot";
  goHome();
  return tap(dot);
}

void Finger::goHome() {
  backTo("UiMain/Play");
}

void Finger::backTo(std::string_view control) {
  keepTrying(control, Patience, [&] { return reaches(control); }, [this] { backOut(); });
}

void Finger::backOut() {
  // One step a call, because the screen beneath has to be looked at anew. Escape comes last, when
  // nothing else could be pressed.
  if (putAwayPopup() || tap("Continue") || tap("Ways/Home")) return;
  if (tap("UiMinigameOpenChest/Middle")) return;  // it has no way out before a lid is lifted
  if (!sees("UiMain") && !sees("UiUpgrade") && tap("Tabs/Home")) return;
  driver_.pressKey("Escape");
  driver_.run(Pace);
}

bool Finger::putAwayPopup() {
  constexpr std::string_view WaysOn[] = {
      "UiReceiveGift//Continue", "UiChestOpen/Tap", "UIUnlockedSkill//Continue", "UiRankUpMilitary//Continue",
      "UiUnlockGameMode//Go",    "UiLogin//Close",  "PackPopups//Close"};
  // This stops at the first way that could be pressed, so a call puts away one popup at most.
  return std::ranges::any_of(WaysOn, [this](std::string_view way) { return tap(way); }) ||
         (isOpen(UIName::Tutorial) && followHand());
}

bool Finger::followHand(float seconds) {
  const auto hand = driver_.find("Hand");
  if (!hand) return false;
  // The finger goes to the place where the hand points, whatever lies there, and stays down while
  // the game runs.
  engine::Touches::press(0, hand->position());
  driver_.run(seconds);
  engine::Touches::release(0);
  driver_.run(Pace);
  return true;
}

bool Finger::reaches(std::string_view control) const {
  const auto object = driver_.find(control);
  // Being usable isn't enough: a touch on its middle must also land on this object and not on one
  // above it.
  return object && driver_.usable(control) &&
         engine::Hands::at(engine::Frame::of(*object)->worldRect().center()).target == object;
}

void Finger::keepTrying(std::string_view goal, float seconds, const std::function<bool()>& isReached,
                        const std::function<void()>& step) {
  // The end is set by the game's clock, so each step must let time pass, or the loop would never
  // give up. The goal is tested before the first step and after each one.
  for (const std::int64_t end = driver_.now() + static_cast<int>(seconds * 1000); !isReached(); step()) {
    if (driver_.now() >= end) throw stuck(goal);
  }
}

CantDo Finger::stuck(std::string_view goal) const {
  std::string texts;
  for (const std::string& text : driver_.texts()) texts += " | " + text;
  return CantDo("stuck on the way to " + std::string(goal) + ", before" + texts);
}
