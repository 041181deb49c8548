#include "widgets/OfferPopup.h"

#include "data/DataManager.h"
#include "data/RewardedAd.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/MasterHelper.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Localized.h"
#include "framework/ui/UIExtention.h"
#include "widgets/BuyOrVisitShop.h"

DESCRIBE(OfferRow, engine::Component, btnBuy, btnAds, imgIconPreview, txtValue, txtPrice, txtAds)
DESCRIBE(OfferPopup, UIBase, offerPf, hold)

void OfferRow::ShowOffer(const Offer& offer, bool isForAd) {
  btnAds->object().setActive(isForAd);
  btnBuy->object().setActive(!isForAd);
  UIExtention::SetSprite(imgIconPreview, offer.icon);
  txtValue->setText(engine::format("x{0}", isForAd ? offer.goodsForAd.amount : offer.goods.amount));
  txtPrice->setText(std::to_string(offer.price.amount));
  txtAds->setText(Localized("watch_x", engine::format("{0}/{1}", offer.adsLeft, offer.adsLimit)));
}

void OfferPopup::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  RefreshUI();
}

void OfferPopup::RefreshUI() {
  const std::vector<Offer> offers = Offers();
  MasterHelper::InitListObj(offers.size(), offerPf, listObj, hold, [&](OfferRow& row, std::size_t i) {
    row.object().show();
    row.ShowOffer(offers[i], offers[i].adsLeft > 0);
    if (std::exchange(row.IsSetup, true)) return;
    const int index = static_cast<int>(i);
    BindClick(row.btnBuy, this, [this, index] { OnClickBuy(index); });
    BindClick(row.btnAds, this, [this, index] { OnClickAds(index); });
  });
}

void OfferPopup::OnClickBuy(int index) {
  const std::vector<Offer> offers = Offers();
  const Offer& offer = engine::at(offers, index);
  BuyOrVisitShop(*this, offer.price, buyReason, offer.goods);
}

void OfferPopup::OnClickAds(int index) {
  RewardedAd::Watch(this, adReason, [this, index] {
    const std::vector<Offer> offers = Offers();
    CountAd(index);
    DataManager::Instance()->ReceiveRes(ETypeReceiveGiftt::popup, adReason, {engine::at(offers, index).goodsForAd});
  });
}
