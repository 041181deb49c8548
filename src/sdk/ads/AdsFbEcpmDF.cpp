#include "sdk/ads/AdsFbEcpmDF.h"

#include "engine/At.h"
#include "engine/Text.h"

// The prices are our own rough guesses, for the countries where ads pay best.
float AdsFbEcpmDF::getDefault(std::string_view countryCode) {
  constexpr float Elsewhere = 0.8f;
  static constexpr struct Price {
    std::string_view country;
    float dollars;
  } Prices[]{{"us", 6}, {"au", 4}, {"ca", 4}, {"jp", 4}, {"de", 3}, {"gb", 3}, {"kr", 3}, {"fr", 2}};
  const Price* const price = engine::findBy(Prices, engine::lowerCase(countryCode), &Price::country);
  return price ? price->dollars : Elsewhere;
}
