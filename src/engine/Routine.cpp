/*
 * Runs coroutines on behalf of components. start() runs one up to its first wait, which leaves a
 * pointer to itself in the promise; run() notes from it the frame and the due time. resume() walks
 * the shared list, continues those whose wait is over and finally drops the ended ones.
 */
#include "engine/Routine.h"

#include <vector>

#include "engine/Component.h"
#include "engine/Guard.h"
#include "engine/PerRun.h"
#include "engine/Time.h"

#if defined(__GNUC__) && !defined(__clang__) && __GNUC__ < 13
#error "g++ 12 destroys a lambda with captures inside a co_await twice, as in every Until. Build with clang."
#endif

namespace engine {

// Shared by the list and the handles given out. It owns the coroutine's frame, which goes with
// end() or at the latest with the last holder.
struct Routine::State {
  Ref<Component> owner;
  Handle handle;
  double due = 0;
  std::uint64_t waitingSince = 0;  // the frame in which its wait began
  bool running = true;
  bool resumed = false;  // it is between two waits right now

  ~State() {
    if (handle) handle.destroy();
  }
  // A running coroutine can't be destroyed beneath itself: a stop from inside only clears
  // `running`, and run() calls this again once it is back.
  void end() {
    running = false;
    if (!resumed && handle) std::exchange(handle, nullptr).destroy();
  }
};

namespace {
struct List {
  std::vector<std::shared_ptr<Routine::State>> states;
};
PerRun<List> routines;

bool isDue(const Routine::State& state, bool afterStep) {
  using Until = Wait::Until;
  const Wait& wait = *state.handle.promise().wait;
  // A wait for a step ends only in the pass after a step, and the other waits end only in the
  // frame's pass.
  if (afterStep || wait.until == Until::Step) return afterStep && wait.until == Until::Step;
  if (state.waitingSince == Time::frames()) return false;  // each wait takes a frame at least
  switch (wait.until) {
    case Until::GameTime:
      // The slack absorbs rounding: a wait due at 0.5 ends at 0.4999995 already.
      return Time::now() >= state.due - 1e-6;
    case Until::RealTime:
      return Time::real() >= state.due - 1e-6;
    case Until::Condition:
      return wait.condition();
    default:
      return true;
  }
}
}

bool RoutineHandle::running() const {
  return state_ && state_->running && state_->owner;
}

void RoutineHandle::stop() {
  if (state_) state_->end();
}

RoutineHandle Routines::start(Component& owner, Routine routine) {
  auto state = std::make_shared<Routine::State>();
  state->owner = &owner;
  state->handle = std::exchange(routine.handle_, nullptr);
  // Such a routine runs none of its body, and its handle says at once that it isn't running.
  if (!owner.alive() || !owner.enabled()) {
    state->end();
    return RoutineHandle(state);
  }
  // Listed before it runs, so that stopAll() finds it even during its first stretch.
  routines->states.push_back(state);
  run(state);
  return RoutineHandle(state);
}

void Routines::stopAll(const Component& owner) {
  for (std::size_t i = 0; i < routines->states.size(); ++i) {
    const auto state = routines->states[i];
    if (state->owner.identity() == Ref<const Component>(&owner).identity()) state->end();
  }
}

void Routines::resumeAfterStep() {
  resume(true);
}

void Routines::resumeInFrame() {
  resume(false);
}

void Routines::resume(bool afterStep) {
  auto& states = routines->states;
  // Routines that start during this loop have run up to their first wait already.
  const std::size_t count = states.size();
  for (std::size_t i = 0; i < count; ++i) {
    // A copy, because a routine that starts another may make the list grow and move.
    const auto state = states[i];
    if (!state->running || state->resumed) continue;
    if (!state->owner) {
      state->end();
      continue;
    }
    bool ready = false, asked = false;
    guarded(state->owner.get(), "a routine's condition", [&] {
      ready = isDue(*state, afterStep);
      asked = true;
    });
    if (!asked) state->end();  // a wait whose condition threw can never end
    if (ready && state->running) run(state);
  }
  std::erase_if(states, [](const auto& state) { return !state->running; });
}

void Routines::run(const std::shared_ptr<Routine::State>& state) {
  Component* const owner = state->owner.get();
  state->resumed = true;
  state->handle.resume();
  state->resumed = false;
  auto& promise = state->handle.promise();
  if (promise.error) {
    guarded(owner, "a routine", [&] { std::rethrow_exception(promise.error); });
  }
  // A routine that threw is done as well, so it ends here after its error was passed on.
  if (state->handle.done() || !state->running) return state->end();
  const Wait& wait = *promise.wait;
  state->waitingSince = Time::frames();
  // Counted from the clock at this moment: Seconds(0.5f) begun at 10.0 is due at 10.5. Waits
  // without a time don't use it.
  state->due = (wait.until == Wait::Until::RealTime ? Time::real() : Time::now()) + wait.seconds;
}

}
