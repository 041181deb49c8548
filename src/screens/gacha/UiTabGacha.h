#pragma once

#include "framework/ui/UIBase.h"

class TabGachaBase;

struct BtnTabGacha {
  DESCRIBED(BtnTabGacha)
  engine::Ref<engine::Button> btn;
  engine::Ref<engine::Object> objActive, objDeactive, noti;

  void SetActiveBtn(bool isActive) const;
};

// A panel of the gacha screen with its tank tab and its equipment tab. This one holds the cards.
class UiTabGacha1 : public UIBase {
  DESCRIBED(UiTabGacha1)

  std::vector<engine::Ref<TabGachaBase>> tabGacha;  // tanks, equipment; any others are never shown
  BtnTabGacha btnGachaTank, btnGachaItem;

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;
  void Hide(bool hasShowOutAnim = false) override;

 private:
  void OnClickBtn(int index);
  void CheckNotiGacha();

  int curIndex = 0;
  engine::Ref<TabGachaBase> curTabGacha;
};

// The same panel, holding the slot machines.
class UiTabGacha2 : public UiTabGacha1 {
  DESCRIBED(UiTabGacha2)
};

// Where the player pulls tanks and equipment outside the shop. A remote setting says whether by cards or on slot
// machines.
class UiTabGacha : public UIBase {
  DESCRIBED(UiTabGacha)

  engine::Ref<UiTabGacha1> uiTabGacha1, uiTabGacha2;  // cards, slot machines

  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;
  void Hide(bool hasShowOutAnim = false) override;
  void OnClickClose() override;

 private:
  engine::Ref<UiTabGacha1> curTabGacha;
};
