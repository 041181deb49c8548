#include "engine/Handle.h"

#include <memory>
#include <mutex>
#include <vector>

namespace engine {

namespace {
// Slots are never given back to the system: a Ref may ask for one at any time, from any thread.
class SlotPool {
 public:
  HandleSlot* take() {
    std::lock_guard lock(mutex_);
    if (!free_) grow();
    HandleSlot* slot = free_;
    free_ = slot->nextFree;
    return slot;
  }
  void giveBack(HandleSlot* slot) {
    std::lock_guard lock(mutex_);
    slot->nextFree = free_;
    free_ = slot;
  }

 private:
  static constexpr std::size_t SlotsAtOnce = 1024;

  void grow() {
    blocks_.push_back(std::make_unique<HandleSlot[]>(SlotsAtOnce));
    for (std::size_t i = SlotsAtOnce; i-- > 0;) {
      blocks_.back()[i].number = static_cast<std::uint32_t>((blocks_.size() - 1) * SlotsAtOnce + i);
      blocks_.back()[i].nextFree = free_;
      free_ = &blocks_.back()[i];
    }
  }

  std::mutex mutex_;
  HandleSlot* free_ = nullptr;
  std::vector<std::unique_ptr<HandleSlot[]>> blocks_;
};

SlotPool& pool() {
  static SlotPool* const slots = new SlotPool;  // outlives every static object that holds a Ref
  return *slots;
}
}

Handled::Handled() : slot_(pool().take()), generation_(slot_->present) {}

void Handled::expire() {
  if (alive()) slot_->alive.store(generation_ + 1, std::memory_order_release);
}

Handled::~Handled() {
  expire();
  slot_->present.store(generation_ + 1, std::memory_order_release);
  pool().giveBack(slot_);
}

}
