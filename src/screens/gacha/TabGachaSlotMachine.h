#pragma once

#include "data/Prize.h"
#include "screens/gacha/TabGachaBase.h"

class SlotMachine3x3;
struct SlotMachineGachaTable;

// A tab whose pulls, of tanks or of equipment, are shown on a slot machine.
class TabGachaSlotMachine : public TabGachaBase {
  DESCRIBED(TabGachaSlotMachine)

  engine::Ref<SlotMachine3x3> SlotMachine;
  engine::Ref<engine::Object> objInteractable;  // blocks the screen while the reels turn
  std::shared_ptr<SlotMachineGachaTable> table;

  void Show() override;

 protected:
  void Pull(EPayment payment, int count) override;

 private:
  void onEndSpin();
  void Block(bool isBlocked);

  Prize prize;
};
