#pragma once

#include "data/tanks/BoosterManager.h"
#include "framework/ui/UIBase.h"

namespace engine {
class Image;
class Label;
}

// One pack of boosters in their shop.
class BoosterItemInPopup : public engine::Component {
  DESCRIBED(BoosterItemInPopup)

  engine::Ref<engine::Button> btnBuy, btnAds;
  std::vector<std::string> btnSprite;  // can't be had; can be had for an ad; can be bought
  engine::Ref<engine::Image> background, glow, imgIconPreview, imgIconPrice;
  engine::Ref<engine::Label> txtValue, txtAds, txtPrice;

  const BoosterPack* data = nullptr;
  bool IsSetup = false;

  void Init(const BoosterPack& pack);
};

// The shop for one kind of booster.
class UiBuyBooster : public UIBase {
  DESCRIBED(UiBuyBooster)

  engine::Ref<engine::Label> title, txtDes;
  engine::Ref<BoosterItemInPopup> boosterPack;  // the original, hidden
  engine::Ref<engine::Object> hold;
  std::vector<BoosterPack> boosterAtkPacks, boosterHpPacks, boosterAtkSpdPacks, boosterCdPacks;

  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;
  void Init(EBoostType type);

 private:
  void OnClickBuy(const BoosterPack& pack);
  void GetBoosterByAds(const BoosterPack& pack);

  EBoostType boosterType = EBoostType::BoostDmg;
  std::vector<engine::Ref<BoosterItemInPopup>> listObj;
};
