/*
 * Fills a popup with a row for each offer and turns a click into a purchase or an ad with a gift.
 * The offers, the ads seen and the names for the logs come from a subclass. Rows are reused, so a
 * click carries only an index, and the list of offers is asked for anew at each refresh and each
 * click.
 */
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
#include "widgets/resources/ShowPrice.h"

DESCRIBE(OfferRow, engine::Component, btnBuy, btnAds, glow, imgIconPreview, imgIconPrice, txtValue, txtPrice, txtAds)
DESCRIBE(OfferPopup, UIBase, offerPf, hold)

void OfferRow::Init(const Offer& offer, int adsLeft) {
  UIExtention::SetSprite(imgIconPreview, offer.icon);
  glow->setColor(offer.color);
  txtValue->setText("x" + std::to_string(offer.value.amount));
  btnAds->object().setActive(offer.isAdsWatched);
  btnAds->setUsable(adsLeft > 0);
  // With 2 of 5 ads seen this says 3/5. More seen than the limit allows still gives 0/5.
  txtAds->setText(Localized("watch_x", engine::format("{0}/{1}", std::max(0, adsLeft), offer.adsLimit)));
  btnBuy->object().setActive(!offer.isAdsWatched);
  UIExtention::SetSprite(imgIconPrice, DataManager::Instance()->GetSprite(offer.price));
  ShowPrice(txtPrice, offer.price);
}

void OfferPopup::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  RefreshUI();
}

void OfferPopup::RefreshUI() {
  const std::vector<Offer> offers = Offers();
  MasterHelper::InitListObj(offers.size(), offerPf, listObj, hold, [&](OfferRow& row, std::size_t i) {
    const int index = static_cast<int>(i);
    row.object().show();
    row.Init(offers[i], offers[i].adsLimit - AdsSeen(index));
    // A reused row has its actions already. Binding them again would make one click count twice.
    if (std::exchange(row.IsSetup, true)) return;
    for (const auto& button : {row.btnBuy, row.btnAds}) BindClick(button, this, [this, index] { OnClick(index); });
  });
}

void OfferPopup::OnClick(int index) {
  const std::vector<Offer> offers = Offers();
  const Offer& offer = engine::at(offers, index);
  if (!offer.isAdsWatched) return BuyOrVisitShop(*this, offer.price, Why().buy, offer.value);
  // The gift is copied because the list it comes from is gone when the ad ends.
  RewardedAd::Watch(this, Why().adPlace, [this, index, gift = offer.value] {
    DataManager::Instance()->ReceiveRes(ETypeReceiveGiftt::popup, Why().ad, {gift});
    CountAd(index);
  });
}
