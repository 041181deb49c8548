#pragma once

#include "framework/ui/UIBase.h"
#include "records/enums/Battle.h"

namespace engine {
class Image;
class Label;
}

// Tickets for the reward of the player's best stage, without the battles. Only the ship mode can be swept.
class UiSweepMode : public UIBase {
  DESCRIBED(UiSweepMode)

  engine::Ref<engine::Label> txtTitle, txtStage, txtValue, txtAmount;
  engine::Ref<engine::Button> btnMin, btnMax, btnLeft, btnRight, btnSweep;
  engine::Ref<engine::Image> imgTicket;

  void Setup() override;
  void Init(GameMode mode);  // right after it is shown

 private:
  void Choose(int trips);
  void onClickMin() { Choose(1); }
  void onClickMax() { Choose(maxValue); }
  void onClickLeft() { Choose(value - 1); }
  void onClickRight() { Choose(value + 1); }
  void onClickSweep();

  GameMode mode = GameMode::Battleship;
  int maxValue = 0;  // tickets held
  int value = 0;     // trips chosen
};
