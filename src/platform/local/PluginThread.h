#pragma once
#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>

namespace engine {

// The thread on which a stand-in for foreign code calls back, one report after the other.
class PluginThread {
 public:
  ~PluginThread();  // what is still to be reported is dropped

  void post(std::function<void()> report);
  void waitUntilIdle();

 private:
  void run();

  std::mutex mutex_;
  std::condition_variable changed_;
  std::deque<std::function<void()>> reports_;  // the first one stays while it runs
  bool ends_ = false;
  std::thread thread_{&PluginThread::run, this};
};

}
