/*
 * Translates between language and country codes without ever reporting failure: each method has an
 * answer for a code outside its table.
 */
#include "sdk/countries/CountryCodeUtil.h"

#include "engine/OrderedMap.h"
#include "engine/Text.h"

std::string CountryCodeUtil::convertToCountryCode(std::string_view code) {
  static const engine::OrderedMap<std::string_view, std::string_view> countries{
      {"sq", "al"}, {"ar", "ae"}, {"fa", "af"}, {"ps", "af"},
      {"vi", "vn"}, {"hy", "am"}, {"ca", "ad"}, {"zh-hans", "cn"}};
  const auto lower = engine::lowerCase(code);
  const auto country = countries.find(lower);
  // A code outside the table comes back in lower case: "DE" gives "de", while "zh-Hans" gives
  // "cn".
  return country == countries.end() ? lower : std::string(country->second);
}

std::string CountryCodeUtil::getLanguageCodeFromCountryCode(std::string_view countryCode) {
  // With the hyphen, only a whole country part matches: "br" becomes "-BR" and finds "pt-BR".
  const std::string ending = "-" + engine::upperCase(countryCode);
  for (const std::string_view locale :
       {"de-DE", "en-GB", "es-ES", "fr-FR", "hi-IN", "id-ID", "it-IT", "ja-JP", "ko-KR", "nl-NL", "pl-PL", "pt-BR",
        "pt-PT", "ru-RU", "th-TH", "tr-TR", "uk-UA", "vi-VN", "zh-CN"}) {
    if (locale.ends_with(ending)) return std::string(locale);
  }
  return "en-US";
}
