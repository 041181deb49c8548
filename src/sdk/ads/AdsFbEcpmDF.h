#pragma once

#include <string_view>

// What a thousand of Meta's native interstitials are taken to pay, in dollars, until real ones have told.
struct AdsFbEcpmDF {
  static float getDefault(std::string_view countryCode);
};
