#pragma once

#include <string_view>

// What a thousand of Meta's native interstitials are taken to pay, until real ones have told.
struct AdsFbEcpmDF {
  // The game comes without an advertiser whose prices differ by country.
  static float getDefault(std::string_view /*countryCode*/) { return 0.8f; }
};
