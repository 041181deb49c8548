#include "sdk/ads/AdsProcessCB.h"

#include <mutex>

#include "engine/Guard.h"
#include "engine/Numbers.h"
#include "sdk/app/SdkUtil.h"

DESCRIBE(AdsProcessCB, engine::Component)

namespace {

struct AdsCBPro {
  AdsProcessCB::Action cb;
  std::int64_t timeDelay;  // ms
  std::int64_t tAddCb;     // Unix ms

  bool due(std::int64_t now) const { return timeDelay == 0 || now - tAddCb >= timeDelay; }
};

std::mutex queueLock;  // guards both
std::vector<AdsCBPro> executionQueue;
const AdsProcessCB* instance = nullptr;  // no Ref: those are the main thread's

}

void AdsProcessCB::Enqueue(Action action, float seconds) {
  std::unique_lock lock(queueLock);
  if (instance) {  // the game can't end meanwhile, so the device's clock is still there
    return executionQueue.push_back({std::move(action), engine::toInt(seconds * 1000), SdkUtil::CurrentTimeMilis()});
  }
  lock.unlock();
  SdkUtil::logW("ads report dropped: there is no AdsProcessCB in the scene");
}

bool AdsProcessCB::Exists() {
  std::lock_guard lock(queueLock);
  return instance != nullptr;
}

void AdsProcessCB::onCreated() {
  std::lock_guard lock(queueLock);
  if (!instance) instance = this;
}

void AdsProcessCB::onDestroyed() {
  std::lock_guard lock(queueLock);
  if (instance != this) return;
  instance = nullptr;
  executionQueue.clear();
}

// What is added meanwhile is still looked at. The lock is open while an action runs, so that it can add others.
void AdsProcessCB::onFrame() {
  std::unique_lock lock(queueLock);
  if (instance != this || executionQueue.empty()) return;
  const std::int64_t now = SdkUtil::CurrentTimeMilis();
  for (std::size_t i = 0; i < executionQueue.size();) {
    if (!executionQueue[i].due(now)) {
      ++i;
      continue;
    }
    const Action action = std::move(executionQueue[i].cb);
    executionQueue.erase(executionQueue.begin() + static_cast<std::ptrdiff_t>(i));
    lock.unlock();
    if (action) engine::guarded(this, "an ad report", action);
    lock.lock();
  }
}
