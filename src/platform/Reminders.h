#pragma once
#include <memory>
#include <string>

namespace engine {

// Messages that the device shows at set hours while the game isn't running.
class Reminders {
 public:
  static Reminders& current();
  static void use(std::unique_ptr<Reminders> reminders);

  virtual ~Reminders() = default;

  // A JSON list that takes the place of what was planned before; false if it wasn't taken.
  virtual bool plan(const std::string& list) = 0;
};

}
