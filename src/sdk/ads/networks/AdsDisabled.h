#pragma once

#include "sdk/ads/AdsBase.h"

// Holds the place of a network whose library isn't part of the game. It is never enabled.
class AdsDisabled : public AdsBase {
  DESCRIBED(AdsDisabled)

  std::string getname() const override;
};
