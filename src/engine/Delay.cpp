/*
 * Keeps calls that are to run later in one list per run and performs those that are due once
 * runDue is called. A Delay is only a number that finds its entry again, so it can be copied, and
 * outlives the call harmlessly. Owners are held by reference that shows when they are gone, and
 * their calls are then dropped without running.
 */
#include "engine/Delay.h"

#include <algorithm>
#include <vector>

#include "engine/Guard.h"
#include "engine/PerRun.h"
#include "engine/Time.h"

namespace engine {

namespace {
struct Pending {
  std::uint64_t id;
  Ref<Handled> owner;
  std::string name;
  double due;
  Clock clock;
  std::function<void()> action;
};
struct Calls {
  std::vector<Pending> pending;
  std::uint64_t lastId = 0;
};
PerRun<Calls> calls;

double timeOf(Clock clock) {
  return clock == Clock::Game ? Time::now() : Time::real();
}
// Seconds still to wait by the call's own clock, negative when it is overdue.
double left(const Pending& p) {
  return p.due - timeOf(p.clock);
}

template <class Condition>
void drop(const Condition& condition) {
  std::erase_if(calls->pending, condition);
}
}

Delay Delay::call(Handled& owner, float seconds, std::function<void()> action, Clock clock) {
  return call(owner, {}, seconds, std::move(action), clock);
}

Delay Delay::call(Handled& owner, std::string name, float seconds, std::function<void()> action, Clock clock) {
  // Numbers start at 1, so a default Delay, with 0, matches no call.
  const std::uint64_t id = ++calls->lastId;
  calls->pending.push_back({id, &owner, std::move(name), timeOf(clock) + seconds, clock, std::move(action)});
  return Delay(id);
}

void Delay::cancel(const Handled& owner, std::string_view name) {
  drop([&](const Pending& p) { return p.owner == &owner && p.name == name; });
}

void Delay::cancelAll(const Handled& owner) {
  drop([&](const Pending& p) { return p.owner == &owner; });
}

void Delay::cancel() {
  drop([this](const Pending& p) { return p.id == id_; });
}

bool Delay::pending() const {
  return std::any_of(calls->pending.begin(), calls->pending.end(),
                     [this](const Pending& p) { return p.id == id_ && p.owner; });
}

void Delay::runDue() {
  drop([](const Pending& p) { return !p.owner; });
  const std::uint64_t newest = calls->lastId;  // a call started by one of these waits for the next frame
  // Searches the list anew for each call, because the action before may have added or cancelled
  // others.
  for (;;) {
    auto next = calls->pending.end();
    for (auto p = calls->pending.begin(); p != calls->pending.end(); ++p) {
      // The small tolerance lets a call run that is due now but for a rounding error.
      if (p->id > newest || left(*p) > 1e-6) continue;
      // Compares the time left, not the due time, since the two clocks have different readings.
      // The strict comparison keeps the earlier entry on a tie, which is the one started first.
      if (next == calls->pending.end() || left(*p) < left(*next)) next = p;
    }
    if (next == calls->pending.end()) return;
    // Moved out and erased before it runs: the action may change the list, and its own Delay is no
    // longer pending by then.
    const Pending due = std::move(*next);
    calls->pending.erase(next);
    if (due.owner) guarded(due.owner.get(), "a delayed call", due.action);
  }
}

}
