#pragma once

#include "engine/Color.h"
#include "records/DataResource.h"

// So much of a thing, for its price or for a rewarded ad.
struct Offer {
  DESCRIBED(Offer)
  DataResource price;
  bool isAdsWatched = false;  // an ad pays for it
  int adsLimit = 0;           // a day
  DataResource value;
  std::string icon;
  engine::Color color = engine::Color::fromText("#ffd45ea0");  // of the glow behind it
};
