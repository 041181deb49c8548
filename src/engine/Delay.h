#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

#include "engine/Handle.h"

namespace engine {

enum class Clock { Game, Real };

// A call that comes later. It ends when its owner is destroyed, not when that is deactivated. The owner is the object
// or component that it acts on. Calls due in one frame run by due time, then by start.
class Delay {
 public:
  Delay() = default;
  static Delay call(Handled& owner, float seconds, std::function<void()> action, Clock clock = Clock::Game);
  // One that can be cancelled by its name, with all others of that name and owner.
  static Delay call(Handled& owner, std::string name, float seconds, std::function<void()> action,
                    Clock clock = Clock::Game);
  static void cancel(const Handled& owner, std::string_view name);
  static void cancelAll(const Handled& owner);

  void cancel();
  bool pending() const;

 private:
  friend class Engine;
  explicit Delay(std::uint64_t id) : id_(id) {}
  static void runDue();

  std::uint64_t id_ = 0;
};

}
