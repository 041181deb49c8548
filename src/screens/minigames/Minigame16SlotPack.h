#pragma once

#include "screens/packs/BasePack.h"

// Sells tickets for the Halloween board, without VIP points. The event remembers the purchase, which brings the
// board's best item at the next spin. The window closes with the event.
class Minigame16SlotPack : public BasePack {
  DESCRIBED(Minigame16SlotPack)

  void onStep() override;

 protected:
  void InitContent() override;
  PackOrder OrderOf(int index) const override;
  void OnBuySuccess(const PackOrder& order) override;
};
