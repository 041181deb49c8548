#pragma once

#include <vector>

#include "framework/ui/UIBase.h"

namespace engine {
class Image;
class Label;
}
struct Db_BuyCystalBlue;

// One offer of crystals: for a rewarded ad while today's last, then for its price.
class OptionBuyCrystalBlueObj : public engine::Component {
  DESCRIBED(OptionBuyCrystalBlueObj)

  engine::Ref<engine::Button> btnBuy, btnAds;
  engine::Ref<engine::Image> imgIconPreview;
  engine::Ref<engine::Label> txtValue, txtPrice, txtAds;

  const Db_BuyCystalBlue* data = nullptr;
  int idx = 0;
  bool IsSetup = false;

  void Init(const Db_BuyCystalBlue& data, int idx);
  int AdsLeft() const;
};

// Where the plus of the blue crystals' counter leads.
class UiBuyCrystalBlue : public UIBase {
  DESCRIBED(UiBuyCrystalBlue)

  engine::Ref<OptionBuyCrystalBlueObj> optionBuyCrystalBluePf;  // the original, hidden
  engine::Ref<engine::Object> hold;

  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;

 private:
  void OnClickBuy(const OptionBuyCrystalBlueObj& option);
  void OnClickAds(const OptionBuyCrystalBlueObj& option);

  std::vector<engine::Ref<OptionBuyCrystalBlueObj>> listObj;
};
