#pragma once

#include <deque>

#include "engine/World.h"

// Keeps copies of an original that aren't in use, hidden, to hand them out again. A pool of some type describes the
// fields: DESCRIBE(SparkPool, engine::Component, original, limit, numOfInit).
template <class T>
class PoolT : public engine::Component {
 public:
  engine::Ref<T> original;
  int limit = 0;      // free ones that ResetPool fills up to
  int numOfInit = 0;  // free ones that it keeps of too many

  // Forgets the free ones.
  void Setup() { listPool.clear(); }

  void ResetPool(bool isResetDefault) {
    if (std::ssize(listPool) < limit) {
      while (std::ssize(listPool) < limit) Remove(MakeUnder(&object()));
    } else if (isResetDefault) {
      while (std::ssize(listPool) > numOfInit) TakeFirst()->object().destroy();
    }
  }

  // A free one, shown; else a new one, which is as active as the original.
  engine::Ref<T> GetPoolObject(engine::Object* parent = nullptr) {
    if (listPool.empty()) return MakeUnder(parent ? parent : &object());
    const engine::Ref<T> free = TakeFirst();
    if (parent) free->object().setParent(parent);
    free->object().show();
    return free;
  }

  void Remove(const engine::Ref<T>& used, engine::Object* parent = nullptr) {
    used->object().hide();
    if (parent) used->object().setParent(parent);
    listPool.push_back(used);
  }

 private:
  engine::Ref<T> MakeUnder(engine::Object* parent) {
    return engine::World::copy(original->object(), parent)->template get<T>();
  }
  engine::Ref<T> TakeFirst() {
    const engine::Ref<T> first = listPool.front();
    listPool.pop_front();
    return first;
  }

  std::deque<engine::Ref<T>> listPool;
};
