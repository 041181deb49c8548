#pragma once

#include <concepts>
#include <functional>
#include <utility>

#include "engine/Handle.h"

namespace engine {

// A callback that dies with its owner: once the owner is destroyed, calling it does nothing. Whatever is handed to a
// request, an ad, a store or another screen and uses `this` is made with it.
//
//   api.RequestData(engine::owned(this, [this](int answer) { Show(answer); }));
//   api.RequestData(engine::owned(this, &UiMail::OnAnswer));
template <class Owner, class Callback>
auto owned(Owner* owner, Callback callback) {
  return [owner = Ref<Owner>(owner), callback = std::move(callback)]<class... Arguments>(Arguments&&... arguments) {
    if (!owner) return;
    if constexpr (std::is_member_function_pointer_v<Callback>) {
      std::invoke(callback, *owner, std::forward<Arguments>(arguments)...);
    } else {
      callback(std::forward<Arguments>(arguments)...);
    }
  };
}

}
