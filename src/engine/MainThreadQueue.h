#pragma once
#include <deque>
#include <functional>
#include <mutex>
#include <thread>

namespace engine {

// Carries work to the main thread, first in, first out. Any thread may post; the frame loop drains once a frame.
class MainThreadQueue {
 public:
  using Work = std::function<void()>;

  static MainThreadQueue& shared();

  void post(Work work);

  // Runs what waits, and then what that work has posted itself. Work that other threads post meanwhile waits for the
  // next frame. An error ends only the work that it is in.
  void drain();

  void clear();

 private:
  std::mutex mutex_;
  std::deque<Work> waiting_, running_;
  std::thread::id drainer_;  // the thread that is draining; empty outside of a drain
};

}
