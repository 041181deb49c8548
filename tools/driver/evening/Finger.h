#pragma once

#include <functional>
#include <initializer_list>
#include <optional>
#include <string_view>

#include "driver/Driver.h"
#include "records/enums/Screens.h"

// Finds its way through the menus at a person's pace. It puts away whatever opens by itself, and throws CantDo when it
// is stuck.
class Finger {
 public:
  explicit Finger(Driver& driver) : driver_(driver) {}

  // One who is still pressing at this time of the device's clock goes round in circles, and is stuck too.
  void giveUpAt(std::int64_t time) { lastTime_ = time; }

  // False when the control isn't there to be pressed.
  bool tap(std::string_view control);
  // Presses one control after the other, and waits for each.
  void go(std::initializer_list<std::string_view> controls);
  // Presses one of several controls that have the same name.
  void goTo(engine::Object& control);
  // Presses for as long as the control is there, and looks at what each press brings.
  void takeAll(std::string_view control);
  void lookAtRewards();
  // Goes home, and from there through a door with a red dot. False when the door has none.
  bool enterIfLit(std::string_view door);
  void goHome();
  // Backs out of screen after screen until the control can be pressed.
  void backTo(std::string_view control);
  // Presses what the tutorial's hand points at, for so many seconds. False when there is no hand.
  bool followHand(float seconds = 0.05f);

  static bool isOpen(UIName screen);
  bool reaches(std::string_view control) const;
  bool sees(std::string_view object) const { return bool(driver_.find(object)); }
  // Tries a step until the goal is reached.
  void keepTrying(std::string_view goal, float seconds, const std::function<bool()>& isReached,
                  const std::function<void()>& step);

 private:
  bool putAwayPopup();
  void backOut();
  CantDo stuck(std::string_view goal) const;

  Driver& driver_;
  std::optional<std::int64_t> lastTime_;
};
