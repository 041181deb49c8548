#include "data/RewardedAd.h"

#include "data/GameManager.h"
#include "engine/Owned.h"
#include "framework/IAdsHelper.h"
#include "framework/ui/Toast.h"
#include "framework/ui/UIManager.h"

namespace {

constexpr int Shown = IAdsHelper::GiftShown, AnotherAd = IAdsHelper::GiftAnotherAd;

constexpr int CommonLevel = 0;  // any level below 1 stands for the player's overall one

int show(engine::Handled* owner, const std::string& placement, std::function<void()> onReward,
         std::function<void()> onNoReward) {
  auto onEnd = [onReward = std::move(onReward), onNoReward = std::move(onNoReward)](AD_State state) {
    if (state == AD_State::AD_REWARD_OK) {
      onReward();
      if (const auto screens = UIManager::Instance()) screens->RefreshUI();
    } else if (onNoReward) {
      onNoReward();
    }
  };
  return GameManager::ShowGift(CommonLevel, placement, engine::owned(owner, std::move(onEnd)));
}

}

bool RewardedAd::Watch(engine::Handled* owner, const std::string& placement, std::function<void()> onReward,
                       std::function<void()> onNoReward) {
  const int answer = show(owner, placement, std::move(onReward), std::move(onNoReward));
  if (answer != Shown && answer != AnotherAd) ShowToast("no_ads_available");
  return answer == Shown;
}

bool RewardedAd::WatchQuietly(engine::Handled* owner, const std::string& placement, std::function<void()> onReward,
                              std::function<void()> onNoReward) {
  return show(owner, placement, std::move(onReward), std::move(onNoReward)) == Shown;
}
