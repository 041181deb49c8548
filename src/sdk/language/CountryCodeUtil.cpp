/*
 * Maps a language code to a country code by a table of exceptions; other codes come back in lower
 * case: "FR" gives "fr", "VI" gives "vn".
 */
#include "sdk/language/CountryCodeUtil.h"

#include "engine/OrderedMap.h"
#include "engine/Text.h"

std::string CountryCodeUtil::convertToCountryCode(std::string_view code) {
  static const engine::OrderedMap<std::string_view, std::string_view> countries{
      {"sq", "al"}, {"ar", "ae"}, {"fa", "af"}, {"ps", "af"},
      {"vi", "vn"}, {"hy", "am"}, {"ca", "ad"}, {"zh-hans", "cn"}};
  const auto lower = engine::lowerCase(code);
  const auto country = countries.find(lower);
  return country == countries.end() ? lower : std::string(country->second);
}
