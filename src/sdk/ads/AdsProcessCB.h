#pragma once

#include <functional>

#include "engine/Component.h"

// Carries what ad networks report on their own threads to the main thread, and runs things a little later. Delays go by
// the device's clock: they pass while the game stands still.
class AdsProcessCB : public engine::Component {
  DESCRIBED(AdsProcessCB)
 public:
  using Action = std::function<void()>;

  static AdsProcessCB& Instance();  // throws when there is none
  // From any thread. An error on a plugin's thread would end the game, so without a queue in the world the action is
  // only dropped, with one line in the log.
  static void Enqueue(Action action, float seconds = 0);
  static bool Exists();

  void onCreated() override;
  void onFrame() override;
  void onDestroyed() override;
};
