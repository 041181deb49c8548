#pragma once
#include <functional>
#include <memory>

namespace engine {

// Shows advertisements that cover the screen.
class Ads {
 public:
  enum class Kind { Short, Rewarded };
  enum class Event { Shown, Rewarded, Closed };

  static Ads& current();
  static void use(std::unique_ptr<Ads> ads);

  virtual ~Ads() = default;

  // False when there is none to show; then nothing is reported. What becomes of it is reported on the main thread, on
  // later frames; the last word is that it was closed.
  virtual bool show(Kind kind, std::function<void(Event)> report) = 0;
};

}
