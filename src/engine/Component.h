#pragma once

#include <string>

#include "engine/Describe.h"
#include "engine/Routine.h"

namespace engine {

class Object;
struct Contact;

// A part of an object that gives it a behaviour. It overrides only the callbacks that it needs, publicly. Its
// constructor only sets values: templates are made of components too, and those never run. Each begins a cache line of
// its own, because every frame walks over thousands.
class alignas(64) Component : public Handled {
  DESCRIBED(Component)
  ~Component() override;

  Object& object() const { return *object_; }
  const TypeInfo& type() const { return *type_; }
  // "Units/Kettlebug (BaseTank)", for messages.
  std::string path() const;

  // Enabled means: its own switch is on and its object is active, with all above it.
  bool enabled() const { return enabled_; }
  bool switchedOn() const { return switchedOn_; }
  void switchOn(bool on);

  // Authored fields have been filled in, in a template too: the place to check them.
  virtual void onFilled() {}
  // Once, inside the call that makes the object; if it is inactive, at its first activation.
  virtual void onCreated() {}
  virtual void onEnabled() {}
  // Once, after the maker's own set-up and before the first step, frame or picture.
  virtual void onStarted() {}
  virtual void onStep() {}
  // Two colliders met; told to the components beside each collider and beside its body.
  virtual void onTouch(const Contact&) {}
  virtual void onFrame() {}
  virtual void onAfterFrame() {}
  virtual void onDisabled() {}
  // It was enabled and still is, but something else stands above it.
  virtual void onParentChanged() {}
  // Its object has another place among its siblings, or has just been destroyed.
  virtual void onReordered() {}
  virtual void onDestroyed() {}
  virtual void onPaused(bool) {}
  virtual void onFocus(bool) {}
  virtual void onLowMemory() {}
  virtual void onQuit() {}

  // Runs it up to its first wait. It ends with this component, or when that is disabled.
  RoutineHandle start(Routine routine);
  void stopRoutines();

  // A delayed call to an operation of this component that can be cancelled by its name.
  void callLater(std::string_view operation, float seconds);
  void cancelLater(std::string_view operation);

  enum Callback : std::uint32_t { OnStep = 1, OnFrame = 2, OnAfterFrame = 4, OnTouch = 8 };
  // Which of the frequent callbacks T overrides, so that the others cost nothing.
  template <class T>
  static constexpr std::uint32_t callbacksOf();

 protected:
  Component();

 private:
  friend class Object;
  friend class World;

  Object* object_ = nullptr;
  const TypeInfo* type_ = nullptr;
  bool switchedOn_ = true;
  bool enabled_ = false;
  bool created_ = false;
  bool started_ = false;
  bool hasRoutines_ = false;
};

template <class T>
constexpr std::uint32_t Component::callbacksOf() {
  const auto bit = []<class M, class N>(M, N, std::uint32_t bit) { return std::is_same_v<M, N> ? 0 : bit; };
  return bit(&T::onStep, &Component::onStep, OnStep) | bit(&T::onFrame, &Component::onFrame, OnFrame) |
         bit(&T::onAfterFrame, &Component::onAfterFrame, OnAfterFrame) | bit(&T::onTouch, &Component::onTouch, OnTouch);
}

}
