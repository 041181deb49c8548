#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>

namespace engine {

class Component;

// Work that goes on over several frames:
//
//   Routine Kettle::whistle(int times) {
//     for (int i = 0; i < times; ++i) {
//       steam->play();
//       co_await Seconds(0.5f);
//     }
//   }
//   ... start(whistle(3));
//
// It takes its arguments by value and is never a lambda with captures: both would dangle after the first wait.
class Routine {
 public:
  struct State;
  struct promise_type;
  using Handle = std::coroutine_handle<promise_type>;

  explicit Routine(Handle handle) : handle_(handle) {}
  Routine(Routine&& other) noexcept : handle_(std::exchange(other.handle_, nullptr)) {}
  Routine& operator=(Routine&&) = delete;
  ~Routine() {
    if (handle_) handle_.destroy();
  }

 private:
  friend class Routines;
  Handle handle_;
};

// What a started routine can be asked and told. Holding it doesn't keep the routine alive.
class RoutineHandle {
 public:
  RoutineHandle() = default;
  bool running() const;
  void stop();

 private:
  friend class Routines;
  friend struct Finished;
  explicit RoutineHandle(std::shared_ptr<Routine::State> state) : state_(std::move(state)) {}
  std::shared_ptr<Routine::State> state_;
};

// What a routine can wait for. It is asked once a frame, or after each physics step.
struct Wait {
  enum class Until { Frame, GameTime, RealTime, Step, Condition };
  Until until = Until::Frame;
  double seconds = 0;
  std::function<bool()> condition;

  bool await_ready() const { return false; }
  void await_suspend(Routine::Handle handle);
  void await_resume() {}
};

struct NextFrame : Wait {};
// Waits for seconds of game time; 0 waits one frame.
struct Seconds : Wait {
  explicit Seconds(float seconds) : Wait{Until::GameTime, seconds, {}} {}
};
struct RealSeconds : Wait {
  explicit RealSeconds(float seconds) : Wait{Until::RealTime, seconds, {}} {}
};
// The end of the next physics step.
struct NextStep : Wait {
  NextStep() : Wait{Until::Step, 0, {}} {}
};
// The first frame in which the condition holds: an answer, a load, another's state.
struct Until : Wait {
  explicit Until(std::function<bool()> condition) : Wait{Wait::Until::Condition, 0, std::move(condition)} {}
};
// The end of another routine, however it ends.
struct Finished : Wait {
  explicit Finished(RoutineHandle other)
      : Wait{Wait::Until::Condition, 0, [other = std::move(other)] { return !other.running(); }} {}
};

struct Routine::promise_type {
  std::shared_ptr<State> state;
  Wait* wait = nullptr;
  std::exception_ptr error;

  Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
  std::suspend_always initial_suspend() noexcept { return {}; }
  std::suspend_always final_suspend() noexcept { return {}; }
  void return_void() {}
  void unhandled_exception() { error = std::current_exception(); }
};

inline void Wait::await_suspend(Routine::Handle handle) {
  handle.promise().wait = this;
}

// All that are running, in the order of their start.
class Routines {
 public:
  static RoutineHandle start(Component& owner, Routine routine);
  static void stopAll(const Component& owner);
  static void resumeAfterStep();
  static void resumeInFrame();

 private:
  static void resume(bool afterStep);
  static void run(const std::shared_ptr<Routine::State>& state);
};

}
