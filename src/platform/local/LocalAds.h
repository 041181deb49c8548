#pragma once
#include "platform/Ads.h"

namespace engine {

// Without an advertiser there is only a plain panel to wait at. Nobody gains from the short ones, so there are none,
// unless a test wants them.
class LocalAds : public Ads {
 public:
  enum class Viewer { Player, Patient, Hasty };
  Viewer viewer = Viewer::Player;  // or else one who needs no panel: he waits for the reward, or closes it at once
  bool hasRewarded = true;
  bool hasShort = false;

  bool show(Kind kind, std::function<void(Event)> report) override;
};

}
