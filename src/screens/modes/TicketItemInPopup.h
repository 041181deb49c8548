#pragma once

#include "engine/Color.h"
#include "records/enums/Battle.h"
#include "widgets/OfferPopup.h"

// Tickets of a mode, for a price or for a rewarded ad.
struct TicketPack {
  DESCRIBED(TicketPack)

  GameMode gameMode = GameMode::Dungeon;
  DataResource price;
  bool isAdsWatched = false;
  int adsLimit = 0;  // a day
  DataResource value;
  std::string icon, background;
  engine::Color color;  // of the glow

  int AdsLeft() const;
};

// One such offer in the popup.
class TicketItemInPopup : public OfferRow {
  DESCRIBED(TicketItemInPopup)

  engine::Ref<engine::Image> background, imgIconPrice, glow;
  std::vector<std::string> btnSprite;  // pictures of a button that can't be used, of an ad, and of a purchase

  TicketPack data;

  void Init(const TicketPack& pack);
};
