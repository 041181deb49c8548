#pragma once

#include "data/Prize.h"
#include "engine/Template.h"
#include "framework/ui/UIBase.h"

namespace engine {
class Frame;
}
class GachaButtons;
class GachaCard;
class GachaTankCard;

// The tank draw screen. It reveals the results of pulls one large card at a time, lays them all out and hands them
// over, and then offers more pulls.
class UiGacha : public UIBase {
  DESCRIBED(UiGacha)

  engine::Ref<GachaButtons> buttons;
  engine::Ref<engine::Frame> buttonGroup;
  engine::Ref<engine::Button> buttonSkip;
  engine::Ref<GachaCard> gachaCard;  // the large ones
  engine::Ref<GachaTankCard> gachaTankCard;
  engine::Ref<engine::Object> holdCards;             // the grid of all results
  engine::TemplateRef gachaCardPf, gachaTankCardPf;  // of the cards there
  float gridScale = 1;
  engine::Ref<engine::Object> idle;  // seen while there are no cards

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;
  void Hide(bool hasShowOutAnim = false) override;

  // Makes so many pulls, which have been paid for.
  void DrawXCard(int count);

 private:
  void Reveal(std::size_t index);
  void SummonCards();
  void HandOver();
  void ClearSummonedCard();
  void ToggleButtonGroup(bool toggle);
  bool HasRareTank() const;

  std::vector<DataResource> _rewards;  // of the last draw
  Prize prize;
};
