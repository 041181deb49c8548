#pragma once

#include <vector>

#include "screens/garage/TabUnit.h"

namespace engine {
class Button;
class Image;
class Label;
}
class ScrollUnitResource;
class SkinObj;

// The coats of paint of a tank: to try on, to buy and to wear.
class TabSkinUnit : public TabUnit {
  DESCRIBED(TabSkinUnit)

  engine::Ref<ScrollUnitResource> scrollUnit;  // where they are tried on
  engine::Ref<SkinObj> skinPf;                 // the original, hidden
  engine::Ref<engine::Object> holdSkin;
  std::vector<std::string> spSelectSkin;  // the frame of a skin, and that of the chosen one
  engine::Ref<engine::Label> txtDesSkin;  // how it is won
  engine::Ref<engine::Button> btnUnlockSkin, btnSelectSkin;
  std::vector<std::string> spBtnUnlock, spBtnSelect;  // while there is nothing to do, and when there is
  engine::Ref<engine::Label> txtSelectSkin, txtPriceSkin;
  engine::Ref<engine::Image> imgPriceSkin;

  void Open(const ShownUnit& shown) override;
  void onCreated() override;

 private:
  void OnClickSkin(const engine::Ref<SkinObj>& cell);
  void OnUnlockSkin();
  void OnSelectSkin();

  ShownUnit shown;
  std::vector<engine::Ref<SkinObj>> listSkin;
  engine::Ref<SkinObj> curSkin;  // the chosen one
};
