#pragma once

#include "records/enums/Progression.h"
#include "widgets/OfferPopup.h"

// The shop for one kind of booster. It closes when the player has got some.
class UiBuyBooster : public OfferPopup {
  DESCRIBED(UiBuyBooster)

  engine::Ref<engine::Label> title, txtDes;
  std::vector<Offer> boosterAtkPacks, boosterHpPacks, boosterAtkSpdPacks, boosterCdPacks;

  void Init(EBoostType type);  // right after it is shown

 private:
  Reasons Why() const override;
  std::vector<Offer> Offers() const override;
  int AdsSeen(int index) const override;
  void CountAd(int index) override;

  EBoostType boosterType = EBoostType::BoostDmg;
};
