#pragma once

#include "screens/packs/BasePack.h"

// One of the things that the subscription gives.
class SubPackGift : public engine::Component {
  DESCRIBED(SubPackGift)

  engine::Ref<engine::Image> imgIcon;
  engine::Ref<engine::Label> txtDes;

  void Init(const DataResource& d);
};

// Sells the subscription. It grants nothing: the pack manager does, on every day for which the store reports it.
class SubPack : public BasePack {
  DESCRIBED(SubPack)

  engine::Ref<SubPackGift> giftPf;
  engine::Ref<engine::Object> holdDailyGift;
  engine::Ref<engine::Button> btnPolicy, btnTermOfUs;
  engine::Ref<engine::Object> objRunning;  // in place of the price while the subscription runs

  void Setup() override;

 protected:
  void InitContent() override;
  void OnClickBuy(int index) override;

 private:
  bool IsHeld(int index) const;

  std::vector<engine::Ref<SubPackGift>> listDailyGift;
};
