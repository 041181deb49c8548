/*
 * Chains filled values through their own next_ and unlinks each before forgetting it, so one
 * filled meanwhile is forgotten too.
 */
#include "engine/PerRun.h"

#include <utility>

namespace engine {

namespace {
PerRunBase* newest = nullptr;
}

void PerRunBase::rememberToForget() {
  next_ = std::exchange(newest, this);
}

void PerRunBase::forgetAll() {
  while (newest) {
    PerRunBase* value = std::exchange(newest, newest->next_);
    value->forget();
  }
}

}
