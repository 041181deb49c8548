#include "sdk/ads/AdsProcessCB.h"

#include <mutex>

#include "engine/Numbers.h"
#include "sdk/app/SdkUtil.h"

DESCRIBE(AdsProcessCB, engine::Component)

namespace {

struct AdsCBPro {
  AdsProcessCB::Action cb;
  std::int64_t timeDelay;  // ms
  std::int64_t tAddCb;     // Unix ms

  bool due(std::int64_t tcurr) const { return timeDelay == 0 || tcurr - tAddCb >= timeDelay; }
};

std::mutex queueLock;  // guards both
std::vector<AdsCBPro> _executionQueue;
AdsProcessCB* _instance = nullptr;  // no Ref: those are the main thread's

constexpr char NoQueue[] = "AdsProcessCB could not find the AdsProcessCB object. Please add it to the scene.";

}

AdsProcessCB& AdsProcessCB::Instance() {
  std::lock_guard lock(queueLock);
  if (!_instance) throw std::runtime_error(NoQueue);
  return *_instance;
}

void AdsProcessCB::Enqueue(Action action, float seconds) {
  std::unique_lock lock(queueLock);
  if (_instance) {  // the game can't end meanwhile, so the device's clock is still there
    return _executionQueue.push_back({std::move(action), engine::toInt(seconds * 1000), SdkUtil::CurrentTimeMilis()});
  }
  lock.unlock();
  SdkUtil::logW(NoQueue);
}

bool AdsProcessCB::Exists() {
  std::lock_guard lock(queueLock);
  return _instance != nullptr;
}

void AdsProcessCB::onCreated() {
  std::lock_guard lock(queueLock);
  if (!_instance) _instance = this;
}

void AdsProcessCB::onDestroyed() {
  std::lock_guard lock(queueLock);
  if (_instance != this) return;
  _instance = nullptr;
  _executionQueue.clear();
}

// Actions that are added meanwhile are still looked at. The lock is open while one runs, so that it can add others.
// After one with an error the rest waits for the next frame.
void AdsProcessCB::onFrame() {
  std::unique_lock lock(queueLock);
  if (_instance != this || _executionQueue.empty()) return;
  const std::int64_t tcurr = SdkUtil::CurrentTimeMilis();
  for (std::size_t i = 0; i < _executionQueue.size();) {
    if (!_executionQueue[i].due(tcurr)) {
      ++i;
      continue;
    }
    const Action action = std::move(_executionQueue[i].cb);
    _executionQueue.erase(_executionQueue.begin() + static_cast<std::ptrdiff_t>(i));
    lock.unlock();
    if (action) action();
    lock.lock();
  }
}
