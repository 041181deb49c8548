#pragma once

#include "records/DataResource.h"
#include "records/enums/Packs.h"

struct PackData;

// An option of a pack that the player wants to buy, with all that he gets for it. It is saved before the store is
// asked, so that a purchase pays out also when it completes after its popup has closed, or after the game has ended.
struct PackOrder {
  DESCRIBED(PackOrder)
  PackType type = PackType::StarterPack;
  int idx = 0;  // of the option
  std::string sku;
  std::vector<DataResource> gifts;
  std::string reason;  // for the log of resources
  ETypeReceiveGiftt typePopup = ETypeReceiveGiftt::fixed_ui;
  bool isFromShop = false;  // it counts for the quest of buying in the shop
  std::string idEvent;      // the event in which it is bought, if the pack belongs to one

  // An option with its own gifts, or with others in their place. The VIP points of its product are added.
  static PackOrder Of(const PackData& pack, int idx);
  static PackOrder Of(const PackData& pack, int idx, std::vector<DataResource> gifts);
};
