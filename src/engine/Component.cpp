/*
 * Gives components their switch, their routines and their delayed calls by name. The switch only
 * records the wish and leaves the change of state to World, while waiting work goes to Routines
 * and Delay with the component as its owner.
 */
#include "engine/Component.h"

#include "engine/Delay.h"
#include "engine/World.h"

namespace engine {

DESCRIBE(Component, void, switchOn)

Component::Component() = default;
Component::~Component() = default;

std::string Component::path() const {
  return object_->path() + " (" + std::string(type_->name) + ")";
}

void Component::switchOn(bool on) {
  if (switchedOn_ == on) return;
  switchedOn_ = on;
  if (!object_->inert()) World::refresh(*this);
}

RoutineHandle Component::start(Routine routine) {
  // Set before the start, because the routine runs up to its first wait inside this call and may
  // already stop the routines itself.
  hasRoutines_ = true;
  return Routines::start(*this, std::move(routine));
}

void Component::stopRoutines() {
  if (!hasRoutines_) return;
  hasRoutines_ = false;
  Routines::stopAll(*this);
}

// A wrong name, or an operation with parameters, throws here and not when the time has come: the
// later call passes no arguments.
void Component::callLater(std::string_view operation, float seconds) {
  const Operation* found = type_->operation(operation);
  if (!found || !found->parameters.empty()) {
    throw std::logic_error(path() + " has no operation \"" + std::string(operation) + "\" without arguments");
  }
  char* const owner = static_cast<char*>(dynamic_cast<void*>(this)) + found->offset;
  // The raw address in the action is good only while the component lives. Delay checks the owner
  // before it runs the action, so this component must be that owner.
  Delay::call(*this, std::string(operation), seconds, [call = found->call, owner] { call(owner, nullptr); });
}

void Component::cancelLater(std::string_view operation) {
  Delay::cancel(*this, operation);
}

}
