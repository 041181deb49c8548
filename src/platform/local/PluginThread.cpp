/*
 * Runs queued reports in order on one thread, with a single condition variable for new work,
 * idleness and the end. The destructor waits for the report that is running.
 */
#include "platform/local/PluginThread.h"

#include "engine/Guard.h"

namespace engine {

PluginThread::~PluginThread() {
  {
    const std::lock_guard lock(mutex_);
    ends_ = true;
  }
  changed_.notify_all();
  thread_.join();
}

void PluginThread::post(std::function<void()> report) {
  const std::lock_guard lock(mutex_);
  reports_.push_back(std::move(report));
  changed_.notify_all();
}

void PluginThread::waitUntilIdle() {
  std::unique_lock lock(mutex_);
  changed_.wait(lock, [this] { return reports_.empty(); });
}

void PluginThread::run() {
  std::unique_lock lock(mutex_);
  while (true) {
    changed_.wait(lock, [this] { return ends_ || !reports_.empty(); });
    if (ends_) return;
    const auto report = std::move(reports_.front());
    // Unlocked, so that a report may itself post another.
    lock.unlock();
    guarded(nullptr, "a plugin's report", report);
    lock.lock();
    // Removed only now, so waitUntilIdle() also waits for the running report.
    reports_.pop_front();
    changed_.notify_all();
  }
}

}
