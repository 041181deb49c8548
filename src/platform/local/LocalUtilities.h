#pragma once
#include <atomic>

#include "platform/Ads.h"
#include "platform/Utilities.h"

namespace engine {

// The small services of a computer. It asks the device, the reminders and the ad plugins. It collects nothing, so it
// has no consent to ask for; and it has no store to review in, no flash and nobody to share with.
class LocalUtilities : public Utilities {
 public:
  LocalUtilities();

  Value call(std::string_view method, const Values& arguments) override;

 private:
  Value callOpenAd(std::string_view method, const Values& arguments);

  std::shared_ptr<const Ads::Plugin> openAds_;
  // Shared with the thread on which the ad plugins report.
  std::shared_ptr<std::atomic<bool>> isAdLoaded_ = std::make_shared<std::atomic<bool>>(false);
};

}
