#pragma once

#include <functional>
#include <string>

#include "engine/Handle.h"
#include "records/DataResource.h"

// After a battle a rewarded ad gives four times the collected gold, three times a day.
struct GoldOffer {
  static constexpr int Times = 4;

  static int Left();  // today
  // The callback runs when the gold has been given, and with it the extras.
  static void Watch(engine::Handled* screen, const std::string& place, int goldCollected, std::function<void()> onDone,
                    const std::vector<DataResource>& extras = {});
};
