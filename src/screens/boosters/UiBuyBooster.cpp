#include "screens/boosters/UiBuyBooster.h"

#include "data/DataManager.h"
#include "data/RewardedAd.h"
#include "data/Wallet.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/MasterHelper.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIExtention.h"
#include "screens/boosters/BtnSelectBooster.h"
#include "sdk/analytics/LogFirebase.h"
#include "sdk/analytics/LogServer.h"
#include "widgets/ButtonSprite.h"
#include "widgets/BuyOrVisitShop.h"

DESCRIBE(BoosterItemInPopup, engine::Component, btnBuy, btnAds, btnSprite, background, glow, imgIconPreview,
         imgIconPrice, txtValue, txtAds, txtPrice)
DESCRIBE(UiBuyBooster, UIBase, title, txtDes, boosterPack, hold, boosterAtkPacks, boosterHpPacks, boosterAtkSpdPacks,
         boosterCdPacks)

namespace {

int adsLeft(const BoosterPack& pack) {
  return std::max(0, pack.adsLimit - DataManager::Instance()->dataShop->GetFreeBoosterUsedDaily(pack.boostType));
}

}

void BoosterItemInPopup::Init(const BoosterPack& pack) {
  enum Look { Unavailable, ForAd, ForPrice };
  data = &pack;
  UIExtention::SetSprite(imgIconPreview, pack.icon);
  UIExtention::SetSprite(background, pack.background);
  glow->setColor(pack.color);
  txtValue->setText(engine::format("x{0}", pack.value.amount));
  btnAds->object().setActive(pack.isAdsWatched);
  btnBuy->object().setActive(!pack.isAdsWatched);
  if (pack.isAdsWatched) {
    btnAds->setUsable(adsLeft(pack) > 0);
    SetButtonSprite(btnAds, btnSprite, btnAds->usable() ? ForAd : Unavailable);
    UIExtention::SetText(txtAds, "watch_x", StateCapText::None, FormatText::F_String,
                         engine::format("{0}/{1}", adsLeft(pack), pack.adsLimit));
  } else {
    btnBuy->setUsable(Wallet::CanPay(pack.price));
    SetButtonSprite(btnBuy, btnSprite, btnBuy->usable() ? ForPrice : Unavailable);
    UIExtention::SetSprite(imgIconPrice, DataManager::Instance()->GetSprite(pack.price));
    txtPrice->setText(std::to_string(pack.price.amount));
  }
}

void UiBuyBooster::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  RefreshUI();
}

void UiBuyBooster::RefreshUI() {
  Init(boosterType);
}

void UiBuyBooster::Init(EBoostType type) {
  const std::array byType{&boosterAtkPacks, &boosterHpPacks, &boosterAtkSpdPacks, &boosterCdPacks};
  const std::vector<BoosterPack>& currentPacks = *engine::at(byType, static_cast<int>(type));
  boosterType = type;
  UIExtention::SetText(title, engine::nameOf(type));
  UIExtention::SetText(txtDes, BtnSelectBooster::BoosterDes(type));
  MasterHelper::InitListObj(currentPacks.size(), boosterPack, listObj, hold,
                            [&](BoosterItemInPopup& item, std::size_t i) {
                              item.object().show();
                              item.Init(currentPacks[i]);
                              if (std::exchange(item.IsSetup, true)) return;
                              for (const auto& button : {item.btnBuy, item.btnAds})
                                BindClick(button, this, [this, &item] { OnClickBuy(*item.data); });
                            });
}

void UiBuyBooster::OnClickBuy(const BoosterPack& pack) {
  if (pack.isAdsWatched) return GetBoosterByAds(pack);
  BuyOrVisitShop(*this, pack.price, LogServer::BuyBooster(pack.boostType), pack.value);
}

void UiBuyBooster::GetBoosterByAds(const BoosterPack& pack) {
  if (adsLeft(pack) == 0) return;
  RewardedAd::Watch(this, LogFirebase::ClickWatchAdsBooster(pack.boostType), [this, &pack] {
    const auto hub = DataManager::Instance();
    hub->ReceiveRes(ETypeReceiveGiftt::popup, LogServer::AdsBooster(pack.boostType), {pack.value});
    hub->dataShop->ConsumeFreeBoosterDaily(pack.boostType);
    hub->SaveDataShop();
    Hide();
  });
}
