#pragma once

#include <atomic>
#include <cstdint>
#include <functional>
#include <stdexcept>
#include <type_traits>

namespace engine {

// The record behind an object's references. It outlives the object, so that a Ref can always ask whether its target is
// alive.
struct HandleSlot {
  std::atomic<std::uint32_t> alive{1};    // the generation that has not been destroyed yet
  std::atomic<std::uint32_t> present{1};  // the generation whose memory is still there
  std::uint32_t number = 0;               // unique among all slots
  HandleSlot* nextFree = nullptr;
};

// Base of everything that a Ref can point to.
class Handled {
 public:
  Handled(const Handled&) = delete;
  Handled& operator=(const Handled&) = delete;
  virtual ~Handled();

  bool alive() const { return slot_->alive.load(std::memory_order_acquire) == generation_; }

 protected:
  Handled();
  // From now on every Ref tests as empty; using one still works until the memory goes.
  void expire();

 private:
  template <class>
  friend class Ref;
  HandleSlot* slot_;
  std::uint32_t generation_;
};

struct EmptyReference : std::runtime_error {
  EmptyReference() : std::runtime_error("an empty reference was used") {}
};

// A handle to an object, a component or an interface of one. It tests as empty from the moment its target is
// destroyed, on any thread. Using an empty one throws; only a method that runs while its object is destroyed may go on
// to the end of the frame.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* target) : target_(target) {
    if (!target) return;
    const Handled* handled;
    if constexpr (std::is_base_of_v<Handled, T>) {
      handled = target;
    } else {
      handled = dynamic_cast<const Handled*>(target);
      if (!handled) throw std::logic_error("a Ref needs an object or a component");
    }
    slot_ = handled->slot_;
    generation_ = handled->generation_;
  }
  template <class U>
    requires(!std::is_same_v<U, T> && std::is_convertible_v<U*, T*>)
  Ref(const Ref<U>& o) : target_(o.target_), slot_(o.slot_), generation_(o.generation_) {}

  explicit operator bool() const { return slot_ && slot_->alive.load(std::memory_order_acquire) == generation_; }
  T* get() const { return *this ? target_ : nullptr; }
  T* operator->() const { return &**this; }
  T& operator*() const {
    if (!slot_ || slot_->present.load(std::memory_order_relaxed) != generation_) throw EmptyReference();
    return *target_;
  }

  template <class U>
  Ref<U> as() const {
    return Ref<U>(dynamic_cast<U*>(get()));
  }

  bool operator==(std::nullptr_t) const { return !*this; }
  // Two empty references are equal. A map that is keyed by references compares their identity instead.
  template <class U>
  bool operator==(const Ref<U>& o) const {
    return (slot_ == o.slot_ && generation_ == o.generation_) || (!*this && !o);
  }
  template <class U>
    requires std::is_convertible_v<U*, const Handled*>
  bool operator==(U* o) const {
    return o ? slot_ == o->slot_ && generation_ == o->generation_ : !*this;
  }

  // Stays the same after the target has gone.
  std::uint64_t identity() const { return slot_ ? std::uint64_t{slot_->number} << 32 | generation_ : 0; }

 private:
  template <class>
  friend class Ref;
  T* target_ = nullptr;
  HandleSlot* slot_ = nullptr;
  std::uint32_t generation_ = 0;
};

// For maps keyed by a Ref: by identity, so that an entry can still be found and removed when its target has gone.
template <class T>
struct RefIdentity {
  std::size_t operator()(const Ref<T>& r) const { return std::hash<std::uint64_t>()(r.identity()); }
  bool operator()(const Ref<T>& a, const Ref<T>& b) const { return a.identity() == b.identity(); }
};

}
