/*
 * Carries ad reports from any thread to the handlers on the main thread. A post finds its event
 * through the route table, checks under the lock that there is a bridge and a handler, and queues
 * a raise with AdsProcessCB. The raise looks the handlers up anew, so those added or removed while
 * it waited are taken into account.
 */
#include "sdk/ads/AdEvents.h"

#include <mutex>

#include "sdk/ads/AdsProcessCB.h"

struct AdEvents::Shared {
  std::mutex lock;  // guards the rest, and is never held while a handler runs
  std::multimap<std::string, std::pair<const void*, Handler>> handlers;
  engine::Ref<engine::Component> bridge;
};

AdEvents::AdEvents() : shared(std::make_unique<Shared>()) {}
AdEvents::~AdEvents() = default;

void AdEvents::add(std::string_view event, const void* owner, Handler handler) {
  const std::lock_guard lock(shared->lock);
  shared->handlers.emplace(event, std::pair(owner, std::move(handler)));
}

void AdEvents::removeAll(const void* owner) {
  const std::lock_guard lock(shared->lock);
  std::erase_if(shared->handlers, [owner](const auto& entry) { return entry.second.first == owner; });
}

void AdEvents::post(std::string_view callback, AdReport report) {
  const AdRoute* const route = routeOfCallback(callback);
  if (!route) return;
  const std::string event(route->event);
  {
    const std::lock_guard lock(shared->lock);
    if (!shared->bridge || !shared->handlers.contains(event)) return;
  }
  AdsProcessCB::Enqueue([this, event, report = std::move(report)] { raise(event, report); });
}

void AdEvents::raise(const std::string& event, const AdReport& report) {
  // Copied so that the calls need no lock: a handler may itself call add or removeAll, which would
  // otherwise lock the same mutex twice and change the map under the loop.
  std::vector<Handler> handlers;
  {
    const std::lock_guard lock(shared->lock);
    const auto [first, end] = shared->handlers.equal_range(event);
    // Equal keys keep their order of insertion, so handlers run in the order in which they were
    // added.
    for (auto entry = first; entry != end; ++entry) handlers.push_back(entry->second.second);
  }
  for (const Handler& handler : handlers) handler(report);
}

bool AdEvents::attach(engine::Component& bridge) {
  const std::lock_guard lock(shared->lock);
  if (shared->bridge) return false;
  shared->bridge = &bridge;
  return true;
}

engine::Ref<engine::Component> AdEvents::bridge() const {
  const std::lock_guard lock(shared->lock);
  return shared->bridge;
}
