#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/Describe.h"

namespace engine {

// An authored list of calls, for any event: a button, a clip, a step of a story.
//
//   "onClick": [ { "of": "Panel", "call": "show" }, { "of": "Hull:BaseTank", "call": "boil", "with": [80] } ]
//
// `of` is a reference as in every template. The operation is the object's own or that of its first component that has
// it. Left out, it is the object that the list stands on.
class Calls {
 public:
  bool empty() const { return calls_.empty(); }
  std::size_t size() const { return calls_.size(); }
  // An error in one is reported; the next one is called.
  void operator()() const;
  void callOne(std::size_t index) const;

 private:
  friend class CallsValue;
  struct Argument {
    const ValueType* type;
    std::shared_ptr<void> value;
  };
  struct Call {
    Ref<Handled> target;
    std::string operation;
    std::vector<Argument> arguments;
  };
  std::vector<Call> calls_;
};

template <>
const ValueType& valueType<Calls>();

}
