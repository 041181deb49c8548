#pragma once

#include <concepts>
#include <optional>
#include <utility>

namespace engine {

// A value that belongs to a class, not to an object, and begins anew each time the engine starts.
class PerRunBase {
 public:
  // Called by the engine's end, newest first.
  static void forgetAll();

 protected:
  constexpr PerRunBase() = default;
  void rememberToForget();
  virtual void forget() = 0;

 private:
  PerRunBase* next_ = nullptr;
};

template <class T>
class PerRun final : PerRunBase {
 public:
  constexpr PerRun() = default;

  T& operator*() {
    if (!value_) {
      value_.emplace();
      rememberToForget();
    }
    return *value_;
  }
  T* operator->() { return &**this; }
  // For signals: raises them.
  template <class... Arguments>
    requires std::invocable<T&, Arguments...>
  decltype(auto) operator()(Arguments&&... arguments) {
    return (**this)(std::forward<Arguments>(arguments)...);
  }

 private:
  void forget() override { value_.reset(); }

  std::optional<T> value_;
};

}
