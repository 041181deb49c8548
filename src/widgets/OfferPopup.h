#pragma once

#include <string>
#include <vector>

#include "framework/ui/UIBase.h"
#include "records/DataResource.h"

namespace engine {
class Image;
class Label;
}

// So much of a thing for its price, or for a rewarded ad.
struct Offer {
  std::string icon;
  DataResource price, goods, goodsForAd;
  int adsLeft = 0, adsLimit = 0;  // a day
};

// An offer as it is seen.
class OfferRow : public engine::Component {
  DESCRIBED(OfferRow)

  engine::Ref<engine::Button> btnBuy, btnAds;
  engine::Ref<engine::Image> imgIconPreview;
  engine::Ref<engine::Label> txtValue, txtPrice, txtAds;
  bool IsSetup = false;  // its buttons have their actions

  void ShowOffer(const Offer& offer, bool isForAd);
};

// Sells a few amounts of one thing: each for rewarded ads while today's last, and then for its price.
class OfferPopup : public UIBase {
  DESCRIBED(OfferPopup)

  engine::Ref<OfferRow> offerPf;  // the original, hidden
  engine::Ref<engine::Object> hold;

  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;

 protected:
  // The reasons for the log of resources.
  OfferPopup(const char* buyReason, const char* adReason) : buyReason(buyReason), adReason(adReason) {}

 private:
  virtual std::vector<Offer> Offers() const = 0;
  virtual void CountAd(int index) = 0;
  void OnClickBuy(int index);
  void OnClickAds(int index);

  const char *buyReason, *adReason;
  std::vector<engine::Ref<OfferRow>> listObj;
};
