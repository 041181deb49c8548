/*
 * Passes a key on to the engine only when its state changes, by a set of those that are down, so a
 * second hold or release of it does nothing.
 */
#pragma once

#include <set>
#include <string>

#include "engine/interface/Touches.h"

// The keys that a player keeps down.
class Keys {
 public:
  void hold(const std::string& key, bool down) {
    if (down && held_.insert(key).second) engine::Touches::pressKey(key);
    if (!down && held_.erase(key) > 0) engine::Touches::releaseKey(key);
  }
  bool holds(const std::string& key) const { return held_.contains(key); }
  // A key that was already down isn't pressed anew, but it is up afterwards.
  void tap(const std::string& key) {
    hold(key, true);
    hold(key, false);
  }
  void letGo() {
    for (const std::string& key : std::exchange(held_, {})) engine::Touches::releaseKey(key);
  }

 private:
  std::set<std::string> held_;
};
