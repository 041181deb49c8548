#pragma once

#include <functional>
#include <string>

#include "engine/Handle.h"

// An action that the player pays for by watching a rewarded ad.
//
//   RewardedAd::Watch(this, "ads_gacha_tank", [this] { DrawXCard(1); });
namespace RewardedAd {

// Shows the ad and says whether it did; when none is available, a toast tells the player. A press while an ad is under
// way does nothing. If the player earns the reward, `onReward` runs, all that it saves is saved together, and the
// screens are refreshed; if he doesn't, `onNoReward` runs. Neither runs once the owner is destroyed.
bool Watch(engine::Handled* owner, const std::string& placement, std::function<void()> onReward,
           std::function<void()> onNoReward = {});

}
