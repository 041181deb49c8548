#pragma once
#include "platform/Ads.h"

namespace engine {

// The stand-in for an ad network: a rewarded ad is a plain panel to wait at. It has no interstitials, unless a test
// asks for them.
class LocalAds : public Ads {
 public:
  enum class Viewer { Player, Patient, Hasty };
  // A test may choose a viewer without a panel, who waits for the reward or closes the ad at once.
  Viewer viewer = Viewer::Player;
  bool hasRewarded = true;
  bool hasShort = false;

  bool show(Kind kind, std::function<void(Event)> report) override;
};

}
