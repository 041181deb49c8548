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

  // False when there is no ad to show; then nothing is reported. Otherwise its events are reported on the main thread,
  // on later frames, and the last one says that it was closed.
  virtual bool show(Kind kind, std::function<void(Event)> report) = 0;
};

}
