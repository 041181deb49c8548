#pragma once

#include "widgets/OfferPopup.h"

// Tickets for the normal wheel: for ads while today's last, and then for gems.
class UiBuyNormalSpinTicket : public OfferPopup {
  DESCRIBED(UiBuyNormalSpinTicket)

 private:
  Reasons Why() const override;
  std::vector<Offer> Offers() const override;
  int AdsSeen(int index) const override;
  void CountAd(int index) override;
};
