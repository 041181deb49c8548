#pragma once

#include "widgets/OfferPopup.h"

// Sells tickets for the normal wheel.
class UiBuyNormalSpinTicket : public OfferPopup {
  DESCRIBED(UiBuyNormalSpinTicket)
  UiBuyNormalSpinTicket();

 private:
  std::vector<Offer> Offers() const override;
  void CountAd(int index) override;
};
