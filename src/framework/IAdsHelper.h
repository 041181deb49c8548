#pragma once

#include <string>

#include "records/enums/Ads.h"

// What the game asks of the ad manager.
class IAdsHelper {
 public:
  virtual ~IAdsHelper() = default;
  // False when none is shown; then nothing is reported.
  virtual bool showFull(const std::string& placement, int level, int countLose, AdCallBack cb) = 0;
  // 0 when one is shown, else why not: -1 too soon or too many, -2 none loaded, -3 another ad, -4 switched off.
  virtual int showGift(const std::string& placement, int lv, AdCallBack cb) = 0;
  virtual void showBanner(const std::string& placement) = 0;
  virtual void hideBanner() = 0;
};
