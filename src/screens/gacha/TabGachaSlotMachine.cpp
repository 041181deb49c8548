/*
 * Settles the rewards of a pull before the reels turn, so the spin shows a result and decides
 * nothing. Control runs from Pull through the spin to onEndSpin; prize holds the gifts in between,
 * and Block shuts off input for that time.
 */
#include "screens/gacha/TabGachaSlotMachine.h"

#include "engine/Owned.h"
#include "engine/Random.h"
#include "framework/ui/UIManager.h"
#include "gacha/pulls/GachaManager.h"
#include "screens/gacha/GachaButtons.h"
#include "screens/gacha/SlotMachine3x3.h"
#include "screens/gacha/UiGachaShort.h"

DESCRIBE(TabGachaSlotMachine, TabGachaBase, SlotMachine, objInteractable, table)
DESCRIBE(TabGachaTank2, TabGachaSlotMachine)
DESCRIBE(TabGachaItem2, TabGachaSlotMachine)

void TabGachaSlotMachine::Show() {
  // Opening the tab again while a prize still waits keeps it blocked; with no prize waiting, the
  // same call lifts the block.
  Block(prize.IsWaiting());
  TabGachaBase::Show();
}

void TabGachaSlotMachine::Pull(EPayment, int count) {
  const SlotPulls pulls =
      GachaManager::Instance()->GetRewardSlotMachineGacha(engine::Random::shared(), Kind(), count, *table);
  prize.Win(Gacha(Kind()).Tag(), pulls.gifts);
  onStartSpin();
  SlotMachine->Spin({{pulls.bingo, pulls.bingoId}}, engine::owned(this, &TabGachaSlotMachine::onEndSpin));
}

void TabGachaSlotMachine::onStartSpin() {
  UIManager::Instance()->HideUiActive(UIName::Tutorial);
  Block(true);
}

void TabGachaSlotMachine::onEndSpin() {
  Block(false);
  prize.HandOver().Show(ETypeReceiveGiftt::fixed_ui);
  UIManager::Instance()->RefreshUI();
}

void TabGachaSlotMachine::Block(bool isBlocked) {
  objInteractable->setActive(isBlocked);
  buttons->setInteractableBtn(!isBlocked);
  UIManager::Instance()->IsAction = isBlocked;
}

void TabGachaItem2::Pull(EPayment payment, int count) {
  // A pull for an ad leaves here, so neither prize nor the block is touched.
  if (payment == EPayment::Ad) return UiGachaShort::Draw(Kind(), count);
  TabGachaSlotMachine::Pull(payment, count);
}
