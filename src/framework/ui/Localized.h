#pragma once

#include "framework/ui/MutilLanguage.h"

// The text of a key in the player's language, with its markers filled: Localized("free_x_of_y", 1, 3).
template <class... Values>
std::string Localized(std::string_view key, const Values&... values) {
  const std::initializer_list<engine::FormatValue> list{engine::FormatValue(values)...};
  return MutilLanguage::getStringWithKey2(key, StateCapText::None, FormatText::F_String, {list.begin(), list.end()});
}

// A name that a table holds in English, such as that of a place or a paint. It stays as it is unless it is a key.
inline std::string LocalizedName(std::string_view name) {
  return MutilLanguage::getStringWithKeyNormal(name, name);
}
