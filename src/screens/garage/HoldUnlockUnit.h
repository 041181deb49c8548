#pragma once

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
  engine::Ref<engine::Particles> FxUnlock;

  void Init(const ShownUnit& shown);

  void onCreated() override;

 private:
  enum class State { Ads, Gems, Merge, Cards, Elsewhere };

  State WayToUnlock() const;
  void setStateBtnUnlock(State state);
  // Where the tank is won. Empty for one that can be unlocked right here.
  std::string Elsewhere() const;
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
