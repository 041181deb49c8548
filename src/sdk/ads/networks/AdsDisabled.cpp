/*
 * Takes the network's name from the object it sits on.
 */
#include "sdk/ads/networks/AdsDisabled.h"

#include "engine/Object.h"

DESCRIBE(AdsDisabled, AdsBase)

std::string AdsDisabled::getname() const {
  return object().name;
}
