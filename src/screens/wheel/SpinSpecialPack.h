#pragma once

#include "screens/packs/BasePack.h"

// Sells golden spin tickets in three amounts. Each day the first purchase of the second is doubled, and after it the
// first purchase of the third. No VIP points come with them.
class SpinSpecialPack : public BasePack {
  DESCRIBED(SpinSpecialPack)

 protected:
  void InitContent() override;
  PackOrder OrderOf(int index) const override;
  void OnBuySuccess(const PackOrder& order) override;

 private:
  bool IsDoubled(int index) const;
  std::string SkuOf(int index) const;
};

// The same pack as a screen that the player opens himself, so it comes and goes outside the queue of offers.
class UiBuySpecialSpinTicket : public SpinSpecialPack {
  DESCRIBED(UiBuySpecialSpinTicket)

  void Show(std::function<void()> onHideDone = {}) override;
  void Hide(bool hasShowOutAnim = false) override { UIBase::Hide(hasShowOutAnim); }
};
