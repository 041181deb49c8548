#pragma once

#include <string>
#include <string_view>

#include "engine/Text.h"

// Makes a text that came from outside safe as part of a file name. Letters, digits, "-" and "_" stay as they are.
inline std::string FileNamePart(std::string_view text) {
  std::string name;
  for (const char letter : text) {
    const auto byte = static_cast<unsigned char>(letter);
    if (std::isalnum(byte) || letter == '-' || letter == '_') {
      name += letter;
    } else {
      name += "%" + engine::hexOf(byte);
    }
  }
  return name;
}
