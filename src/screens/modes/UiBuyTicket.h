#pragma once

#include <vector>

#include "framework/ui/UIBase.h"
#include "screens/modes/TicketItemInPopup.h"

// Sells tickets for the dungeon or the treasure run, and closes when the player has got some.
class UiBuyTicket : public UIBase {
  DESCRIBED(UiBuyTicket)

  engine::Ref<engine::Label> title;
  engine::Ref<TicketItemInPopup> ticketPack;  // the original, hidden
  engine::Ref<engine::Object> hold;
  std::vector<TicketPack> dungeonTicketPack, secretTreasureTicketPack;

  void Init(GameMode type);  // right after it is shown
  void RefreshUI() override { Init(gameMode); }

 private:
  void OnClickBuy(const TicketPack& offer);
  void GetTicketByAds(const TicketPack& offer);

  GameMode gameMode = GameMode::Dungeon;
  std::vector<engine::Ref<TicketItemInPopup>> listObj;
};
