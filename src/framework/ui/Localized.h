#pragma once

#include "sdk/language/MutilLanguage.h"

// The text of a key in the player's language, with its markers filled: Localized("free_x_of_y", 1, 3).
template <class... Values>
std::string Localized(std::string_view key, const Values&... values) {
  return engine::format(MutilLanguage::getStringWithKeyNormal(key), values...);
}
