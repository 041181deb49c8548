#pragma once

#include "records/enums/Battle.h"
#include "widgets/OfferPopup.h"

// Sells tickets for the dungeon or the treasure run, and closes when the player has got some.
class UiBuyTicket : public OfferPopup {
  DESCRIBED(UiBuyTicket)

  engine::Ref<engine::Label> title;
  std::vector<Offer> dungeonTicketPack, secretTreasureTicketPack;

  void Init(GameMode type);  // right after it is shown

 private:
  Reasons Why() const override;
  std::vector<Offer> Offers() const override;
  int AdsSeen(int index) const override;
  void CountAd(int index) override;

  GameMode gameMode = GameMode::Dungeon;
};
