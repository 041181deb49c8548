#pragma once

#include <string>
#include <string_view>

// Countries for languages that are named otherwise, where only a language is known.
struct CountryCodeUtil {
  static std::string convertToCountryCode(std::string_view code);
};
