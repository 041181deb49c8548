#pragma once

#include "framework/ui/UIBase.h"

class GachaTankComponent;

// The tank draw screen.
class UiGacha : public UIBase {
  DESCRIBED(UiGacha)

  engine::Ref<GachaTankComponent> gachaTankComponent;

  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;
  void Hide(bool hasShowOutAnim = false) override;

  // Makes so many pulls, which have been paid for.
  void DrawXCard(int count);
};
