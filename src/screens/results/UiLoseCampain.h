#pragma once

#include "screens/results/UiLoseBattle.h"

class AdOffer;
class BattleField;

// A battle of the campaign is lost. A rewarded ad gives four times the gold that was collected in it.
class UiLoseCampain : public UiLoseBattle {
  DESCRIBED(UiLoseCampain)

  engine::Ref<BattleField> field;
  engine::Ref<AdOffer> offer;
  engine::Ref<engine::Label> txtGoldDrop;
  engine::Ref<engine::Object> goldRule;  // says what keeps the gold

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;
  void ClickX2Coin();

 private:
  std::string ModeInLog() const override { return "campaign"; }
  std::string Placement() const override;
  Advice GetAdvice(bool isClose, int left) const override;
  void OnClickReplay() override;

  int goldCollected = 0;
  bool watchRwAds = false;
};
