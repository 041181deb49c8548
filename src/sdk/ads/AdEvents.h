#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/Component.h"
#include "sdk/ads/AdRoutes.h"

// What a plugin says with a report. Each fills what it knows.
struct AdReport {
  std::string placement, adsId, adnet, err;
  // Of a payment.
  int precisionType = 0;
  std::string currencyCode;
  std::int64_t valueMicros = 0;
  std::string format, adPlacement, netPlacement;
  double value = 0;
};

// The events of one bridge class, each under its name in AdRoutes. Reports come in on any thread, and the handlers hear
// them on the main thread, in the order in which they came.
class AdEvents {
 public:
  using Handler = std::function<void(const AdReport&)>;

  AdEvents();
  ~AdEvents();

  // From any thread.
  void add(std::string_view event, const void* owner, Handler handler);
  void removeAll(const void* owner);
  // A callback of the bridge, such as "onGiftReward". Dropped when no bridge is alive or its event has no handler.
  void post(std::string_view callback, AdReport report);

  // The first bridge stays as long as it lives: false for any other.
  bool attach(engine::Component& bridge);
  engine::Ref<engine::Component> bridge() const;

 private:
  void raise(const std::string& event, const AdReport& report);

  struct Shared;
  std::unique_ptr<Shared> shared;
};
