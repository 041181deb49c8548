#pragma once

#include "engine/Component.h"
#include "records/DataResource.h"

namespace engine {
class Button;
class Label;
}

// The one button with which a chest can be opened now: from stock, else for a rewarded ad, else for gems.
class ChestButtons : public engine::Component {
  DESCRIBED(ChestButtons)

  engine::Ref<engine::Button> openChestFreeButton, openChestAdsButton, openChestGemButton;
  engine::Ref<engine::Label> chestFreeLeft, adsLeft, gemCost;
  // In the preview a chest that opens for ads is never sold for gems, and beginners get no help.
  bool isPreview = false;

  void Init(const DataTypeResource& chestType);

 private:
  void ValidateOpenButton();
  void OnClickOpenChestFree();
  void OnClickOpenChestAds();
  void OnClickOpenChestGem();
  void OpenGemChest();
  void OpenChest();

  DataTypeResource chestType;
  bool isSetup = false;
};
