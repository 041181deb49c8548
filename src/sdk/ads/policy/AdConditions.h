#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/Json.h"

// The exceptions that an ad policy makes for some levels, days or sessions.

// An order of interstitial networks for a range of levels, both ends included: "1;5;cir:3#re:0".
struct StepLevelShowfull {
  int startlevel = 0, endLevel = 0;
  std::vector<int> fullStepShowCircle, fullStepShowRe;

  explicit StepLevelShowfull(std::string_view data) { fromStringData(data); }
  void fromStringData(std::string_view data);
  void parSerStepFull(std::string_view step);
};

// For a range of levels, every how many requests show an ad: "1,10,2". -1 for a text that says nothing sound.
struct IntervalLevelShowfull {
  int startlevel = 0, endLevel = 0, deltal4Show = -1;

  explicit IntervalLevelShowfull(std::string_view data) { fromStringData(data); }
  void fromStringData(std::string_view data);
};

// For a range of sessions or of play time, without its upper end: another interval, in ms, and other orders.
struct SpecialConditionShow {
  static constexpr std::size_t ShortestOrder = 4;

  int startCon = 0, endCon = 0, deltal4Show = 0;
  std::string stepFull, stepGift;

  explicit SpecialConditionShow(const engine::Json& data) { fromStringData(data); }
  void fromStringData(const engine::Json& data);  // throws when it is neither an object nor null
  std::string toJsonOb() const;
};

// For a range of days on which the game was opened: another interval and another count of requests. "1,7,60,3".
struct DayActiveCondition {
  int dayStart = 0, dayEnd = 0;
  int deltaTime = 0;  // ms
  int deltaCall = 0;

  bool holdsOn(int day) const { return dayStart <= day && day <= dayEnd; }
  void setDeltaTime(int seconds);
  void fromStringData(std::string_view data);
  std::string toString();
};
