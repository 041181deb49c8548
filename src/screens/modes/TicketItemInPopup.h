#pragma once

#include <string>
#include <vector>

#include "engine/Color.h"
#include "engine/Component.h"
#include "records/DataResource.h"
#include "records/enums/Battle.h"

namespace engine {
class Button;
class Image;
class Label;
}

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
class TicketItemInPopup : public engine::Component {
  DESCRIBED(TicketItemInPopup)

  engine::Ref<engine::Button> btnBuy, btnAds;
  engine::Ref<engine::Image> background, imgIconPreview, imgIconPrice, glow;
  engine::Ref<engine::Label> txtValue, txtAds, txtPrice;
  std::vector<std::string> btnSprite;  // pictures of a button that can't be used, of an ad, and of a purchase

  TicketPack data;
  bool IsSetup = false;

  void Init(const TicketPack& pack);
};
