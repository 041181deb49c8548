#pragma once

#include <functional>

#include "engine/Describe.h"

// What becomes of an ad that was asked for. A second full-screen ad right after the first has states of its own.
ENUM(AD_State, AD_NONE = 0, AD_LOAD_FAIL, AD_LOAD_OK, AD_LOAD_OK_WAIT, AD_SHOW_FAIL, AD_SHOW, AD_SHOW_MISS_CB,
     AD_REWARD_FAIL, AD_REWARD_OK, AD_CLOSE, AD_LOAD_FROM_EXIST, AD_SHOW_FAIL2, AD_SHOW2, AD_CLOSE2)

using AdCallBack = std::function<void(AD_State)>;

// Whether an ad reports nothing more after this state.
constexpr bool IsFinal(AD_State state) {
  return state == AD_State::AD_SHOW_FAIL || state == AD_State::AD_CLOSE || state == AD_State::AD_SHOW_FAIL2 ||
         state == AD_State::AD_CLOSE2;
}
