#include "screens/results/GoldOffer.h"

#include "data/DataManager.h"
#include "engine/Text.h"
#include "framework/GameManager.h"
#include "framework/ui/UIManager.h"
#include "framework/ui/UIToast.h"

namespace {
constexpr int ADay = 3;
constexpr EKeyInt Watched = EKeyInt::count_ads_x4_dropgold;
}

int GoldOffer::Left() {
  return std::max(0, ADay - DataManager::Instance()->GetIntValue(Watched));
}

std::string GoldOffer::CountLeft() {
  return engine::format("{0}/{1}", Left(), ADay);
}

void GoldOffer::Watch(const std::string& place, int level, int goldCollected, std::function<void()> onDone) {
  if (Left() == 0) return;
  const auto give = [goldCollected, onDone = std::move(onDone)](AD_State state) {
    if (state != AD_State::AD_REWARD_OK) return;
    const auto data = DataManager::Instance();
    data->SetIntValue(Watched, data->GetIntValue(Watched) + 1);
    onDone();
    data->ReceiveRes(ETypeReceiveGiftt::popup, "ads_bonus_level",
                     {DataResource::Init(RES_type::Gold, 0, goldCollected * Times)});
    UIManager::Instance()->RefreshUI();
  };
  if (GameManager::ShowGift(level, place, give) == 0) return;
  UIManager::Instance()->toastUI->GetToastNoti("no_ads_available");
}
