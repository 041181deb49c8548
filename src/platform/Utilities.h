#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/PerRun.h"
#include "engine/Signal.h"

namespace engine {

// The plugin with the device's small services: locale, consent, review, notifications, its own app-open ad. It is
// foreign code, so its methods are called by name, and what takes time comes back as a message with a name.
class Utilities {
 public:
  using Value = std::variant<std::monostate, bool, int, std::string>;
  using Values = std::vector<Value>;

  static Utilities& current();
  static void use(std::unique_ptr<Utilities> utilities);

  // The plugin sends from any thread. The message is heard on the main thread, in the next frame.
  static void send(std::string message, std::string text = "");
  static PerRun<Signal<const std::string&, const std::string&>> heard;

  virtual ~Utilities() = default;

  // From the main thread. A method without an answer gives the empty value; one that fails throws.
  virtual Value call(std::string_view method, const Values& arguments) = 0;
};

}
