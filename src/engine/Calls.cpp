/*
 * Turns authored lists of calls into operations run on live objects. CallsValue reads the JSON and
 * asks the reader for each target; once that is known, the operation's parameter types decide how
 * the arguments are read. When an event fires, the list runs from a copy, and callOne looks the
 * operation up again and passes it pointers to the stored arguments. When a template is copied,
 * follow turns targets and arguments towards the new objects.
 */
#include "engine/Calls.h"

#include <nlohmann/json.hpp>

#include "engine/Guard.h"
#include "engine/Object.h"

namespace engine {

namespace {
// What a name led to: the object or component to act on, and the operation found in its type.
struct Bound {
  Handled* owner = nullptr;
  const Operation* operation = nullptr;
};

// A component knows its own type; any other target is treated as a plain Object.
const TypeInfo& typeOf(const Handled& target) {
  const auto* component = dynamic_cast<const Component*>(&target);
  return component ? component->type() : Object::typeInfo();
}

// The target's own operation wins over those of its components, and among these the first living
// one that has the name. Throws JsonError when nobody has it.
Bound findOperation(Handled& target, std::string_view name) {
  if (const Operation* operation = typeOf(target).operation(name)) return {&target, operation};
  if (const auto* object = dynamic_cast<const Object*>(&target)) {
    for (Component* component : object->components()) {
      if (!component->alive()) continue;
      if (const Operation* operation = component->type().operation(name)) return {component, operation};
    }
  }
  throw JsonError("there is no operation \"" + std::string(name) + "\" to call");
}
}

void Calls::operator()() const {
  // A copy, since a call may destroy the object that has this list.
  const std::vector<Call> calls = calls_;
  // callOne keeps a reference into its list while the call runs, so it must work on this local
  // list, which outlives the destruction of the original.
  Calls kept;
  kept.calls_ = calls;
  for (std::size_t i = 0; i < calls.size(); ++i) kept.callOne(i);
}

void Calls::callOne(std::size_t index) const {
  const Call& call = calls_.at(index);
  guarded(call.target.get(), call.operation, [&] {
    // Looked up at each call, because the components of the target may have changed since the list
    // was read.
    const Bound bound = findOperation(*call.target, call.operation);
    std::vector<void*> arguments;
    for (const Argument& argument : call.arguments) arguments.push_back(argument.value.get());
    // Casting to void* gives the start of the most derived object, the address from which the
    // operation's offset is counted.
    char* const owner = static_cast<char*>(dynamic_cast<void*>(bound.owner));
    bound.operation->call(owner + bound.operation->offset, arguments.data());
  });
}

class CallsValue final : public detail::TypedValue<Calls> {
 public:
  void read(void* value, const Json& json, Reader& reader) const override {
    Calls& calls = *static_cast<Calls*>(value);
    // Sized once before the targets are asked for. The callbacks below find their call by index
    // and hold references to the list and the reader, so both must still be there when they run.
    calls.calls_.assign(json.size(), {});
    for (std::size_t i = 0; i < json.size(); ++i) {
      calls.calls_[i].operation = valueAt<std::string>(json, i, "call");
      const Json arguments = json[i].value("with", Json::array());
      reader.refer(json[i].value("of", "."), [&calls, &reader, i, arguments](Handled* target) {
        Calls::Call& call = calls.calls_[i];
        call.target = target;
        const Operation& operation = *findOperation(*target, call.operation).operation;
        if (operation.parameters.size() != arguments.size()) {
          throw JsonError("\"" + call.operation + "\" takes " + std::to_string(operation.parameters.size()) +
                          " arguments");
        }
        // Each argument is read by the type of its parameter, which is why this has to wait until
        // the target is known.
        for (std::size_t a = 0; a < arguments.size(); ++a) {
          const ValueType* type = operation.parameters[a];
          call.arguments.push_back({type, type->make()});
          type->read(call.arguments.back().value.get(), arguments[a], reader);
        }
      });
    }
  }
  void write(const void*, Json& json) const override { json = nullptr; }
  bool refers() const override { return true; }
  // Arguments are held by shared pointers, so a copied list shares them with its template. Those
  // that contain references get a value of their own before they are redirected; the others stay
  // shared.
  void follow(void* value, const Copies& copies) const override {
    for (Calls::Call& call : static_cast<Calls*>(value)->calls_) {
      if (call.target) call.target = copies.copyOf(call.target.get());
      for (Calls::Argument& argument : call.arguments) {
        if (!argument.type->refers()) continue;
        // A copy, so that the template's argument stays as it is.
        const std::shared_ptr<void> own = argument.type->make();
        argument.type->assign(own.get(), argument.value.get());
        argument.type->follow(own.get(), copies);
        argument.value = own;
      }
    }
  }
};

template <>
const ValueType& valueType<Calls>() {
  static const CallsValue type;
  return type;
}

}
