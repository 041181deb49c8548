#pragma once

#include "engine/Log.h"
#include "engine/PerRun.h"
#include "engine/World.h"

// A manager that stands in the scene and is reached as X::Instance(). The one created last counts; one whose own
// creation is still to come is found by a search. Empty when there is none.
//
//   class LevelManager : public Singleton<LevelManager> { DESCRIBED(LevelManager) … };
//   DESCRIBE(LevelManager, engine::Component, …)
//
// Whoever overrides onCreated calls this one first.
template <class T>
class Singleton : public engine::Component {
 public:
  static engine::Ref<T> Instance() {
    if (!*instance) *instance = engine::World::find<T>();
    return *instance;
  }
  void onCreated() override { *instance = static_cast<T*>(this); }

 private:
  static inline engine::PerRun<engine::Ref<T>> instance;
};

namespace master {

// The same for managers without which their callers can't go on: a missing one is an error line.
template <class T>
class Singleton : public ::Singleton<T> {
 public:
  static engine::Ref<T> Instance() {
    const engine::Ref<T> found = ::Singleton<T>::Instance();
    if (!found) engine::Log::error("Instance doesn't exist");
    return found;
  }
};

// One that makes its own object, named after it, when it is first needed.
template <class T>
class SingletonAutoCreate : public ::Singleton<T> {
 public:
  static engine::Ref<T> Instance() {
    if (const engine::Ref<T> found = ::Singleton<T>::Instance()) return found;
    return &engine::World::create(std::string(T::typeInfo().name)).template add<T>();
  }
};

}

// A plain object that is made when it is first needed and lives as long as the game runs.
template <class T>
class SingletonObj {
 public:
  static T& Instance() {
    static engine::PerRun<T> instance;
    return *instance;
  }
};
