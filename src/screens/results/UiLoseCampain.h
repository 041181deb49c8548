#pragma once

#include "framework/ui/UIBase.h"

namespace engine {
class Image;
class Label;
}

// A battle of the campaign is lost. It shows how close it was, and where to go from here.
class UiLoseCampain : public UIBase {
  DESCRIBED(UiLoseCampain)

  engine::Ref<engine::Image> beaten;  // how much of the enemy
  engine::Ref<engine::Label> txtBeaten;
  engine::Ref<engine::Label> txtHint;  // what to do about it
  engine::Ref<engine::Button> btnTapToHome, btnReplay;
  engine::Ref<engine::Button> btnUpgrade, btnSpin, btnShop;  // each may be missing

  engine::Ref<engine::Button> btnAds;
  engine::Ref<engine::Label> txtGoldDrop;
  engine::Ref<engine::Label> txtCountAds;

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;
  void ClickX2Coin();
  void OnClickHome();
  void OnClickReplay();
  void OnClickUpgrade();
  void OnClickSpin();
  void OnClickShop();

 private:
  void ShowHowClose();
  void AnimationBtnTap();
  static void Leave(UIName to, const std::string& event);

  int goldCollected = 0;
  bool watchRwAds = false;
};
