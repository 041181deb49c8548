#pragma once

#include "engine/Content.h"
#include "framework/Singleton.h"

// Singletons that outlive the scene.
namespace master {

// The first one that is created stays for the whole run; a later one destroys its own object.
template <class T>
class SingletonPersistent : public engine::Component {
 public:
  static engine::Ref<T> Instance() { return instance->value_or(nullptr); }

  void onCreated() override {
    if (instance->has_value()) return object().destroy();
    *instance = static_cast<T*>(this);
    if (!object().parent()) object().outliveScene();
  }

 private:
  static inline engine::PerRun<std::optional<engine::Ref<T>>> instance;
};

// One that makes its own object, named after it, when it is first needed.
template <class T>
class SingletonPersistentAutoCreate : public engine::Component {
 public:
  static engine::Ref<T> Instance() {
    if (*instance) return *instance;
    engine::Object& object = engine::World::create(std::string(T::typeInfo().name) + "Persistent");
    object.outliveScene();
    return *instance = &object.add<T>();
  }

 private:
  static inline engine::PerRun<engine::Ref<T>> instance;
};

// An authored record in the content file that is named after its type.
template <class T>
class SingletonSO {
 public:
  static std::shared_ptr<T> Instance() { return engine::Content::record<T>(T::typeInfo().name); }
};

}
