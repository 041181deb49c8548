#pragma once

#include "data/tanks/TankSteps.h"
#include "engine/Component.h"
#include "records/DataResource.h"
#include "records/saved/DataUnit.h"

namespace engine {
class Button;
class Image;
class Label;
class Particles;
}
class BtnFillValue;
struct DataBaseCharacter;
struct ShownUnit;

// How a tank is won that the player doesn't have yet: for gems, for cards, for ads, or somewhere else.
class HoldUnlockUnit : public engine::Component {
  DESCRIBED(HoldUnlockUnit)

  engine::Ref<engine::Button> btnUnlock;
  engine::Ref<engine::Image> imgPriceUnlock;
  engine::Ref<engine::Label> txtPriceUnlock;
  engine::Ref<BtnFillValue> btnUnlockByEvolution;
  engine::Ref<engine::Button> btnUnlockAds;
  engine::Ref<engine::Label> txtCountAdsUnlock;
  engine::Ref<engine::Button> btnAwakening;        // to the merge that makes it
  engine::Ref<engine::Object> objUnlockElsewhere;  // only says where
  engine::Ref<engine::Label> txtUnlockElsewhere;
  std::vector<engine::Ref<engine::Object>> dots;  // of the buttons that cost gems or cards
  engine::Ref<engine::Particles> FxUnlock;

  void Init(const ShownUnit& shown, bool hasDot);

  void onCreated() override;

 private:
  void setStateBtnUnlock(TankSteps::Unlock way);
  std::string Elsewhere() const;  // where the tank is won that can't be unlocked right here
  void ShowPrice();
  void OnClickUnlock();
  void OnClickUnlockByEvolution();
  void OnClickUnlockAds();
  void OnAdsReward();
  void OnClickAwakening();
  void Grant();

  const DataBaseCharacter* character = nullptr;
  DataUnitRef unit;
};
