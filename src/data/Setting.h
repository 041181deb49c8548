#pragma once

#include <string>
#include <type_traits>

#include "sdk/app/PrefsBase.h"

// A number, switch, text or choice of the game that outlives a run and that remote configuration may change. It is read
// anew each time, so a change counts at once.
template <class T>
class Setting {
  static constexpr bool IsText = std::is_same_v<T, std::string>;
  using Default = std::conditional_t<IsText, const char*, T>;

 public:
  constexpr Setting(const char* key, Default otherwise) : key(key), otherwise(otherwise) {}

  operator T() const {
    if constexpr (IsText) {
      return PrefsBase::getString(key, otherwise);
    } else if constexpr (std::is_same_v<T, bool>) {
      return PrefsBase::getInt(key, otherwise) == 1;
    } else {
      return static_cast<T>(PrefsBase::getInt(key, static_cast<int>(otherwise)));
    }
  }
  T operator()() const { return *this; }

  const Setting& operator=(const T& value) const {
    if constexpr (IsText) {
      PrefsBase::setString(key, value);
    } else {
      PrefsBase::setInt(key, static_cast<int>(value));
    }
    return *this;
  }

 private:
  const char* key;
  Default otherwise;
};
