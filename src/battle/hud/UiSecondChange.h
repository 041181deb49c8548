#pragma once

#include "framework/ui/UIBase.h"

class FigureUi;

namespace engine {
class Image;
class Label;
class Particles;
}

// Offers a revive for a rewarded ad or for gems when the player's tank dies for the first time. Letting the time run
// out declines. The level decides what a revive gives.
class UiSecondChange : public UIBase {
  DESCRIBED(UiSecondChange)

  engine::Ref<engine::Button> btnAds, btnGem, btnNo;
  engine::Ref<engine::Label> txtPrice;
  engine::Ref<engine::Label> txtTime;
  engine::Ref<engine::Image> timeRing;  // the time that is left
  engine::Ref<FigureUi> tank;
  engine::Ref<engine::Particles> steam;  // the less, the less time there is
  int priceGem = 0;
  int maxCount = 10;  // seconds to decide

  // The callbacks are forgotten when the offer hides.
  void SetCb(std::function<void()> onAds, std::function<void()> onGem, std::function<void()> onNo);

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void Hide(bool hasShowOutAnim = false) override;
  void OnClickAds();
  void OnClickGem();
  void OnClickNo();
  void StopCount();

 private:
  engine::Routine CountTime();
  void ShowTime(int seconds);

  std::function<void()> OnChooseAds, OnChooseGem, OnChooseNo;
  engine::RoutineHandle counting;
};
