/*
 * Trades a rewarded ad for multiplied gold and extras, and keeps the number of ads watched in a
 * stored counter.
 */
#include "screens/results/GoldOffer.h"

#include "data/DataManager.h"
#include "data/RewardedAd.h"
#include "data/Wallet.h"
#include "engine/Text.h"
#include "screens/results/AdOffer.h"
#include "sdk/analytics/LogServer.h"

namespace {
constexpr EKeyInt Watched = EKeyInt::count_ads_x4_dropgold;
}

int GoldOffer::Left() {
  return std::max(0, AdOffer::Most - DataManager::Instance()->GetIntValue(Watched));
}

void GoldOffer::Watch(engine::Handled* screen, const std::string& place, int goldCollected,
                      std::function<void()> onDone, const std::vector<DataResource>& extras) {
  if (Left() == 0) return;
  std::vector<DataResource> gifts = extras;
  // 150 collected gold becomes 600 and leads the list; with none, only the extras are given.
  if (goldCollected > 0) gifts.insert(gifts.begin(), Wallet::Gold(goldCollected * Times));
  RewardedAd::Watch(screen, place, [gifts, onDone = std::move(onDone)] {
    const auto data = DataManager::Instance();
    // Counted before the callback, so a screen that redraws in onDone reads the new Left().
    data->SetIntValue(Watched, data->GetIntValue(Watched) + 1);
    onDone();
    data->ReceiveRes(ETypeReceiveGiftt::popup, LogServer::AdsBonusLevel, gifts);
  });
}
