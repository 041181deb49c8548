#pragma once

#include "engine/animation/Tween.h"
#include "framework/ui/UIBase.h"
#include "records/DataTypeResource.h"

class SlotCardUI;
class TankCardUI;

// The panel of the lobby where the formation is chosen: five slots above, all other tanks below. A tap moves a card
// from one to the other, and every change is saved at once.
class UIChooseTank : public UIBase {
  DESCRIBED(UIChooseTank)

  engine::Ref<TankCardUI> tankCardPb;
  engine::Ref<SlotCardUI> slotPf;  // its first child shows that it is empty
  engine::Ref<engine::Object> holdChooseTankCard, holdNotChooseTankCard;
  std::vector<std::string> imgStar;
  float startY = -50, endY = -50;  // of the panel, as it comes in
  engine::Ref<engine::Frame> recPopup;
  engine::Ref<engine::Object> backToMain;  // the lobby's, away while this is shown

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  // Refuses while no tank is chosen.
  void Hide(bool hasShowOutAnim = false) override;
  void onClickCardTank(TankCardUI& tank);

 private:
  using Slots = std::vector<engine::Ref<SlotCardUI>>;

  void MakeSlotsAndCards();
  void SlideIn();
  void Init();
  void Choose(TankCardUI& card, bool isAnimated);
  void PutBack(TankCardUI& card);
  // The cards that aren't chosen make room for one at their head, or close the gap that one leaves.
  void PushSlot(TankCardUI& card);
  void PopSlot(int index);
  void SetSlot(TankCardUI& card, const Slots& slots, int index, bool isAnimated);
  void LayOut(const std::vector<engine::Ref<TankCardUI>>& others);
  std::vector<engine::Ref<TankCardUI>> Others() const;

  Slots slotChooses, slotNotChooses;
  std::vector<engine::Ref<TankCardUI>> listCardTank;  // in the order of the collection
  std::vector<std::int16_t> listCurrentTank;          // in the order in which they were chosen
  engine::Tween tw_movePopup, tw_curMove;
};
