#pragma once

#include <string>
#include <string_view>

// The country of a language whose code differs from the country's, for when only the language is known.
struct CountryCodeUtil {
  static std::string convertToCountryCode(std::string_view code);
};
