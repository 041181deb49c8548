/*
 * Holds the ad service in use, a LocalAds unless another was set. use() destroys the former one,
 * and references to it with it.
 */
#include "platform/Ads.h"

#include "engine/PerRun.h"
#include "platform/local/LocalAds.h"

namespace engine {
namespace {

PerRun<std::unique_ptr<Ads>> used;
PerRun<bool> keepsInStep;

}

Ads& Ads::current() {
  if (!*used) *used = std::make_unique<LocalAds>();
  return **used;
}

void Ads::use(std::unique_ptr<Ads> ads) {
  *used = std::move(ads);
}

void Ads::keepInStep(bool inStep) {
  *keepsInStep = inStep;
}

bool Ads::isInStep() {
  return *keepsInStep;
}

}
