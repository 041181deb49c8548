#pragma once

#include "widgets/OfferPopup.h"

// Where the plus of the blue crystals' counter leads.
class UiBuyCrystalBlue : public OfferPopup {
  DESCRIBED(UiBuyCrystalBlue)
  UiBuyCrystalBlue();

 private:
  std::vector<Offer> Offers() const override;
  void CountAd(int index) override;
};
