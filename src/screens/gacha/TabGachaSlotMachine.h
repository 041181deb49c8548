#pragma once

#include "data/Prize.h"
#include "screens/gacha/TabGachaBase.h"

class SlotMachine3x3;
struct SlotMachineGachaTable;

// A tab whose pulls are shown on a slot machine.
class TabGachaSlotMachine : public TabGachaBase {
  DESCRIBED(TabGachaSlotMachine)

  engine::Ref<SlotMachine3x3> SlotMachine;
  engine::Ref<engine::Object> objInteractable;  // blocks the screen while the reels turn
  std::shared_ptr<SlotMachineGachaTable> table;

  void Show() override;

 protected:
  void Pull(EPayment payment, int count) override;

 private:
  void onStartSpin();
  void onEndSpin();
  void Block(bool isBlocked);

  Prize prize;
};

class TabGachaTank2 : public TabGachaSlotMachine {
  DESCRIBED(TabGachaTank2)
};

// The tab of equipment, whose pull for a rewarded ad is drawn as a card.
class TabGachaItem2 : public TabGachaSlotMachine {
  DESCRIBED(TabGachaItem2)
 protected:
  void Pull(EPayment payment, int count) override;
};
