/*
 * Keeps two queues under one lock: drain() swaps the waiting work into the running queue and works
 * through that, so posts from other threads can't prolong it.
 */
#include "engine/MainThreadQueue.h"

#include "engine/Guard.h"

namespace engine {

MainThreadQueue& MainThreadQueue::shared() {
  static MainThreadQueue instance;
  return instance;
}

void MainThreadQueue::post(Work work) {
  std::lock_guard lock(mutex_);
  (drainer_ == std::this_thread::get_id() ? running_ : waiting_).push_back(std::move(work));
}

void MainThreadQueue::drain() {
  std::unique_lock lock(mutex_);
  if (drainer_ != std::thread::id()) return;  // called from within a drain, which will run the new work anyway
  drainer_ = std::this_thread::get_id();
  running_.swap(waiting_);
  while (!running_.empty()) {
    const auto work = std::move(running_.front());
    running_.pop_front();
    // Work runs unlocked because it may call post() or clear(), and the mutex can't be locked
    // twice by one thread.
    lock.unlock();
    guarded(nullptr, "work from another thread", work);
    lock.lock();
  }
  drainer_ = {};
}

void MainThreadQueue::clear() {
  std::lock_guard lock(mutex_);
  waiting_.clear();
  running_.clear();
}

}
