#pragma once

#include "data/tanks/TankSteps.h"
#include "screens/garage/TabUnit.h"

namespace engine {
class Button;
class Label;
}
class ResUi;

// Who the tank is, and a gift for reading it.
class TabStoryUnit : public TabUnit {
  DESCRIBED(TabStoryUnit)

  engine::Ref<engine::Label> txtTitleStory, txtDesStory;
  engine::Ref<ResUi> giftStory;
  engine::Ref<engine::Button> btnClaimStory;
  engine::Ref<engine::Object> objClaimed;  // a tick on a gift that has been taken

  void Open(const ShownUnit& shown) override;
  bool Waits(const ShownUnit& shown) const override { return TankSteps::HasStoryGift(*shown.character); }
  void onCreated() override;

 private:
  void OnClaimGiftStory();

  ShownUnit shown;
};
