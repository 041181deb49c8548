#pragma once

#include <functional>
#include <string>

#include "engine/Handle.h"
#include "records/DataResource.h"

// After a battle a rewarded ad gives four times the collected gold, three times a day.
struct GoldOffer {
  static constexpr int Times = 4;

  static int Left();  // today
  // Once the ad has been watched, the callback runs, and the gold and the extras are given.
  static void Watch(engine::Handled* screen, const std::string& place, int goldCollected, std::function<void()> onDone,
                    const std::vector<DataResource>& extras = {});
};
