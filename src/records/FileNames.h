#pragma once

#include <string>
#include <string_view>

// Makes a text that came from outside safe as part of a file name. Letters, digits, "-" and "_" stay as they are.
inline std::string FileNamePart(std::string_view text) {
  static constexpr char Digits[] = "0123456789abcdef";
  std::string name;
  for (const char letter : text) {
    const auto byte = static_cast<unsigned char>(letter);
    if (std::isalnum(byte) || letter == '-' || letter == '_') {
      name += letter;
    } else {
      name += {'%', Digits[byte >> 4], Digits[byte & 15]};
    }
  }
  return name;
}
