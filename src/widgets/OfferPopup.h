#pragma once

#include <string>
#include <vector>

#include "framework/ui/UIBase.h"
#include "records/Offer.h"

namespace engine {
class Image;
class Label;
}

// An offer with its button: violet for an ad, yellow for a price.
class OfferRow : public engine::Component {
  DESCRIBED(OfferRow)

  engine::Ref<engine::Button> btnBuy, btnAds;
  engine::Ref<engine::Image> glow, imgIconPreview, imgIconPrice;
  engine::Ref<engine::Label> txtValue, txtPrice, txtAds;
  bool IsSetup = false;  // its buttons have their actions

  void Init(const Offer& offer, int adsLeft);
};

// A small popup that sells one thing in a few amounts. The part UI/Parts/Offers is its layout.
class OfferPopup : public UIBase {
  DESCRIBED(OfferPopup)

  engine::Ref<OfferRow> offerPf;  // the original, hidden
  engine::Ref<engine::Object> hold;

  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;

 protected:
  // What the logs call a purchase, a gift for an ad, and the place that asks for the ad.
  struct Reasons {
    std::string buy, ad, adPlace;
  };

 private:
  virtual Reasons Why() const = 0;
  virtual std::vector<Offer> Offers() const = 0;
  virtual int AdsSeen(int index) const = 0;  // for this offer today
  virtual void CountAd(int index) = 0;
  void OnClick(int index);

  std::vector<engine::Ref<OfferRow>> listObj;
};
