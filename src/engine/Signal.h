#pragma once

#include <array>
#include <cstring>
#include <functional>
#include <memory>
#include <vector>

#include "engine/Guard.h"
#include "engine/Handle.h"

namespace engine {

// Tells its listeners at once, in the order in which they were added. A listener goes with its owner. One removed
// during a call is skipped, a new one waits for the next call.
template <class... Arguments>
class Signal {
 public:
  using Listener = std::function<void(Arguments...)>;

  template <class Owner, class Base>
  void add(Owner* owner, void (Base::*method)(Arguments...)) {
    add(owner, [owner, method](Arguments... arguments) { (owner->*method)(arguments...); }, identityOf(method));
  }
  // For listeners that are never removed by hand, but with their owner.
  template <class Owner>
  void add(Owner* owner, Listener listener) {
    add(owner, std::move(listener), {});
  }
  // Without an owner it stays for ever.
  void add(Listener listener) { insert({{}, false, {}, std::move(listener), true}); }

  // Of equal listeners, removes the one that was added last.
  template <class Owner, class Base>
  void remove(Owner* owner, void (Base::*method)(Arguments...)) {
    const Identity identity = identityOf(method);
    for (std::size_t i = listeners_.size(); i-- > 0;) {
      if (listeners_[i]->identity == identity && listeners_[i]->belongsTo(owner)) return drop(i);
    }
  }
  void removeAll(const Handled* owner) {
    for (std::size_t i = listeners_.size(); i-- > 0;) {
      if (listeners_[i]->belongsTo(owner)) drop(i);
    }
  }
  void clear() {
    for (std::size_t i = listeners_.size(); i-- > 0;) drop(i);
  }
  bool empty() const {
    for (const auto& entry : listeners_) {
      if (entry->reachable()) return false;
    }
    return true;
  }

  void operator()(Arguments... arguments) {
    ++calls_;
    const std::size_t count = listeners_.size();
    for (std::size_t i = 0; i < count; ++i) {
      const std::shared_ptr<Entry> entry = listeners_[i];  // the list may grow while the listener runs
      if (entry->reachable()) guarded(entry->owner.get(), "a signal", [&] { entry->listener(arguments...); });
    }
    if (--calls_ == 0) std::erase_if(listeners_, [](const auto& entry) { return !entry->reachable(); });
  }

 private:
  using Identity = std::array<unsigned char, 2 * sizeof(void*)>;
  struct Entry {
    Ref<const Handled> owner;
    bool owned = false;
    Identity identity{};
    Listener listener;
    bool active = true;

    bool reachable() const { return active && (!owned || owner); }
    bool belongsTo(const Handled* who) const {
      return active && owned && owner.identity() == Ref<const Handled>(who).identity();
    }
  };

  template <class Method>
  static Identity identityOf(Method method) {
    Identity identity{};
    static_assert(sizeof method <= sizeof identity);
    std::memcpy(identity.data(), &method, sizeof method);
    return identity;
  }
  void add(const Handled* owner, Listener listener, Identity identity) {
    insert({owner, true, identity, std::move(listener), true});
  }
  void insert(Entry entry) { listeners_.push_back(std::make_shared<Entry>(std::move(entry))); }
  void drop(std::size_t i) {
    if (calls_ > 0) {
      listeners_[i]->active = false;
    } else {
      listeners_.erase(listeners_.begin() + static_cast<std::ptrdiff_t>(i));
    }
  }

  std::vector<std::shared_ptr<Entry>> listeners_;
  int calls_ = 0;
};

}
