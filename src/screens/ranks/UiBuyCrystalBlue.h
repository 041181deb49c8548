#pragma once

#include "widgets/OfferPopup.h"

// Where the plus of the blue crystals' counter leads: crystals for ads while today's last, and then for gems.
class UiBuyCrystalBlue : public OfferPopup {
  DESCRIBED(UiBuyCrystalBlue)

 private:
  Reasons Why() const override;
  std::vector<Offer> Offers() const override;
  int AdsSeen(int index) const override;
  void CountAd(int index) override;
};
