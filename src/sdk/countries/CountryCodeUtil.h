#pragma once

#include <string>
#include <string_view>

// The country of a language whose code differs from the country's, for when only the language is known.
struct CountryCodeUtil {
  static std::string convertToCountryCode(std::string_view code);
  // The other way: "vi-VN" for "vn", and "en-US" for a country that isn't known.
  static std::string getLanguageCodeFromCountryCode(std::string_view countryCode);
};
