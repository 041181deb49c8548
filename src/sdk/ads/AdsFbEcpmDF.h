#pragma once

#include <string_view>

// What a thousand of Meta's native interstitials are taken to pay, until real ones have told.
struct AdsFbEcpmDF {
  // No advertiser has named prices for any country yet, so all have the same.
  static float getDefault(std::string_view /*countryCode*/) { return 0.8f; }
};
