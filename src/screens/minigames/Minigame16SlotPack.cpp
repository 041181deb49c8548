/*
 * Sells a pack whose order carries its own group of gifts and the id of the running board event,
 * and hides itself at the first step that finds no board.
 */
#include "screens/minigames/Minigame16SlotPack.h"

#include "engine/At.h"
#include "framework/audio/AudioManager.h"
#include "quests/events/LuckyBoard.h"

DESCRIBE(Minigame16SlotPack, BasePack)

void Minigame16SlotPack::onStep() {
  if (!LuckyBoard::Find()) Hide();
}

void Minigame16SlotPack::InitContent() {
  AudioManager::Instance()->PlayPackageOfferFx();
}

PackOrder Minigame16SlotPack::OrderOf(int index) const {
  PackOrder order = BasePack::OrderOf(index);
  order.gifts = engine::at(data->groupData, index).gifts;
  // Without a board the order keeps the event id of BasePack.
  if (const auto board = LuckyBoard::Find()) order.idEvent = board->Event().id;
  return order;
}

void Minigame16SlotPack::OnBuySuccess(const PackOrder&) {
  RefreshUI();
}
