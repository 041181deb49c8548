#include "screens/wheel/UiBuyNormalSpinTicket.h"

#include "data/DataManager.h"
#include "data/RewardedAd.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/MasterHelper.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Localized.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "gacha/wheel/SpinManager.h"
#include "sdk/analytics/LogServer.h"
#include "widgets/BuyOrVisitShop.h"

DESCRIBE(SpinTicketNormalObj, engine::Component, btnBuy, btnAds, imgIconPreview, txtValue, txtPrice, txtAds)
DESCRIBE(UiBuyNormalSpinTicket, UIBase, spinNormalObjPf, hold)

void SpinTicketNormalObj::onCreated() {
  BindClick(btnAds, this, &SpinTicketNormalObj::OnClickAds);
  BindClick(btnBuy, this, &SpinTicketNormalObj::OnClickBuy);
}

const DataPackNormalSpinTicket& SpinTicketNormalObj::Offer() const {
  return engine::at(SpinManager::Instance()->dataNormalSpinTicket(), idx);
}

int SpinTicketNormalObj::AdsLeft() const {
  return Offer().limitAdsDaily - SpinManager::Instance()->GetCountAdsNormalTicketPack(idx);
}

void SpinTicketNormalObj::Init(int idx) {
  this->idx = idx;
  txtValue->setText(engine::format("x{0}", Offer().value));
  btnAds->object().setActive(AdsLeft() > 0);
  txtAds->setText(Localized("watch_x", engine::format("{0}/{1}", AdsLeft(), Offer().limitAdsDaily)));
  btnBuy->object().setActive(AdsLeft() <= 0);
  txtPrice->setText(std::to_string(Offer().price));
  UIExtention::SetSprite(imgIconPreview, Offer().icon);
}

void SpinTicketNormalObj::OnClickAds() {
  if (AdsLeft() <= 0) return;
  RewardedAd::Watch(this, LogServer::AdsNormalSpinTicket, [this] {
    SpinManager::Instance()->SetCountAdsNormalTicketPack(idx, 1, true);
    DataManager::Instance()->ReceiveRes(ETypeReceiveGiftt::popup, LogServer::AdsNormalSpinTicket,
                                        {{Offer().typeValue, Offer().value}});
  });
}

void SpinTicketNormalObj::OnClickBuy() {
  const auto popup = UIManager::Instance()->GetUiActive(UIName::BuyNormalSpinTicket);
  if (!popup) return;
  BuyOrVisitShop(*popup, {Offer().typePrice, Offer().price}, LogServer::BuyNormalSpinTicket,
                 {Offer().typeValue, Offer().value});
}

void UiBuyNormalSpinTicket::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  RefreshUI();
}

void UiBuyNormalSpinTicket::RefreshUI() {
  MasterHelper::InitListObj(SpinManager::Instance()->dataNormalSpinTicket().size(), spinNormalObjPf, listObj, hold,
                            [](SpinTicketNormalObj& row, std::size_t i) {
                              row.object().show();
                              row.Init(static_cast<int>(i));
                            });
}
