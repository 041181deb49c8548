#include "screens/ranks/UiBuyCrystalBlue.h"

#include "data/DataManager.h"
#include "data/ranks/SkillTreeManager.h"
#include "data/RewardedAd.h"
#include "data/Wallet.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/MasterHelper.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIExtention.h"
#include "sdk/analytics/LogServer.h"
#include "widgets/BuyOrVisitShop.h"

DESCRIBE(OptionBuyCrystalBlueObj, engine::Component, btnBuy, btnAds, imgIconPreview, txtValue, txtPrice, txtAds)
DESCRIBE(UiBuyCrystalBlue, UIBase, optionBuyCrystalBluePf, hold)

void OptionBuyCrystalBlueObj::Init(const Db_BuyCystalBlue& data, int idx) {
  this->data = &data;
  this->idx = idx;
  const bool isForAd = AdsLeft() > 0;
  btnAds->object().setActive(isForAd);
  btnBuy->object().setActive(!isForAd);
  txtValue->setText(engine::format("x{0}", isForAd ? data.valueAds : data.value));
  UIExtention::SetSprite(imgIconPreview, data.icon);
  txtPrice->setText(std::to_string(data.price));
  UIExtention::SetText(txtAds, "watch_x", StateCapText::None, FormatText::F_String,
                       engine::format("{0}/{1}", AdsLeft(), data.limitAdsDaily));
}

int OptionBuyCrystalBlueObj::AdsLeft() const {
  return data->limitAdsDaily - SkillTreeManager::Instance()->GetCountAdsBuyCrystalBlue(idx);
}

void UiBuyCrystalBlue::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  RefreshUI();
}

void UiBuyCrystalBlue::RefreshUI() {
  const std::vector<Db_BuyCystalBlue>& offers = SkillTreeManager::Instance()->dbBuyCystalBlue;
  const auto fill = [&](OptionBuyCrystalBlueObj& option, std::size_t i) {
    option.object().show();
    option.Init(offers[i], static_cast<int>(i));
    if (std::exchange(option.IsSetup, true)) return;
    BindClick(option.btnBuy, this, [this, &option] { OnClickBuy(option); });
    BindClick(option.btnAds, this, [this, &option] { OnClickAds(option); });
  };
  MasterHelper::InitListObj(offers.size(), optionBuyCrystalBluePf, listObj, hold, fill);
}

void UiBuyCrystalBlue::OnClickBuy(const OptionBuyCrystalBlueObj& option) {
  const Db_BuyCystalBlue& offer = *option.data;
  BuyOrVisitShop(*this, {.type = offer.typePrice, .amount = offer.price}, LogServer::BuyCystalBlue,
                 {.type = offer.typeValue, .amount = offer.value});
}

void UiBuyCrystalBlue::OnClickAds(const OptionBuyCrystalBlueObj& option) {
  if (option.AdsLeft() <= 0) return;
  RewardedAd::Watch(this, LogServer::AdsCystalBlue, [&offer = *option.data, idx = option.idx] {
    SkillTreeManager::Instance()->SetCountAdsBuyCrystalBlue(idx, 1, true);
    DataManager::Instance()->ReceiveRes(ETypeReceiveGiftt::popup, LogServer::AdsCystalBlue,
                                        {{.type = offer.typeValue, .amount = offer.valueAds}});
  });
}
