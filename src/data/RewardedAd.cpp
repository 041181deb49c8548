/*
 * Passes an ad's outcome to one of two callbacks and returns at once, before the player has
 * finished watching.
 */
#include "data/RewardedAd.h"

#include "data/GameManager.h"
#include "engine/Owned.h"
#include "framework/ui/Toast.h"
#include "framework/ui/UIManager.h"
#include "sdk/ads/IAdsHelper.h"

bool RewardedAd::Watch(engine::Handled* owner, const std::string& placement, std::function<void()> onReward,
                       std::function<void()> onNoReward) {
  constexpr int CommonLevel = 0;  // any level below 1 stands for the player's overall one
  auto onEnd = [onReward = std::move(onReward), onNoReward = std::move(onNoReward)](AD_State state) {
    if (state == AD_State::AD_REWARD_OK) {
      // The reward comes first, so the refreshed screens already show it.
      onReward();
      if (const auto screens = UIManager::Instance()) screens->RefreshUI();
    } else if (onNoReward) {
      onNoReward();
    }
  };
  const int answer = GameManager::ShowGift(CommonLevel, placement, engine::owned(owner, std::move(onEnd)));
  // GiftAnotherAd gets no toast, yet Watch still returns false, because this press opened no ad.
  if (answer != IAdsHelper::GiftShown && answer != IAdsHelper::GiftAnotherAd) ShowToast("no_ads_available");
  return answer == IAdsHelper::GiftShown;
}
