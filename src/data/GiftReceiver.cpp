/*
 * Turns a list of gifts into three results: what is shown, which tanks are unlocked and what goes
 * to the balances. Receive filters the list and passes each entry to ProcessReceive, which chooses
 * a handler by type; a handler may draw something random, append a chest's contents or give a
 * substitute for what is owned. Cards become tanks last, when all the amounts are known. Balances
 * and tanks are only listed here for the caller, while skins and VIP points are handed on at once.
 */
#include "data/GiftReceiver.h"

#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/ranks/VipManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/Log.h"
#include "engine/Numbers.h"
#include "engine/Random.h"
#include "records/tables/DataBaseItemSO.h"
#include "records/tables/DB_ChestSO.h"

namespace {

// A newer server may know more tanks and items than this game.
bool isKnown(const DataTypeResource& type) {
  const DataManager& hub = *DataManager::Instance();
  if (DataTypeResource::IsItem(type)) return hub.dbItem->FindDbItem(type);
  // A skin carries the id of its tank, so the tank is what is looked up.
  if (DataTypeResource::IsSkinUnit(type)) return hub.dbCharacter().FindCharacter({RES_type::Char_Player, type.id});
  if (DataTypeResource::IsChar(type))
    return type.resType == RES_type::Char_Player && hub.dbCharacter().FindCharacter(type);
  return !engine::nameOf(type.resType).empty();
}

}

void GiftReceiver::KeepOnlyGifts(std::vector<DataResource>& gifts) {
  constexpr int MostThings = 1000;  // of what comes one by one
  std::erase_if(gifts, [](const DataResource& gift) {
    // An amount of 0 stays in the list; -5 is dropped, as is a type that isKnown refuses.
    if (gift.amount >= 0 && isKnown(gift.type)) return false;
    engine::Log::error(engine::format("{0} of {1} is no gift", gift.amount, DataTypeResource::GetKeyRes(gift.type)));
    return true;
  });
  for (DataResource& gift : gifts) {
    const bool isCounted = !DataTypeResource::IsItem(gift.type) && !DataTypeResource::IsRandomItem(gift.type) &&
                           gift.type.resType != RES_type::ChestGuildBoss;
    // These are unfolded or drawn one at a time, so the amount sets the work: 5000 items become
    // 1000, while 5000 gems stay 5000.
    if (!isCounted) gift.amount = std::min(gift.amount, MostThings);
  }
}

void GiftReceiver::Receive(std::vector<DataResource> gifts) {
  KeepOnlyGifts(gifts);
  listGift = std::move(gifts);
  // The size is read anew in each round, because ReceiveChestGuildBoss appends to the list and its
  // contents need their turn too.
  for (std::size_t i = 0; i < listGift.size(); ++i) {
    // A copy, since appending may move the vector's storage and leave a reference dangling.
    const DataResource gift = listGift[i];
    try {
      ProcessReceive(gift);
    } catch (const std::exception& error) {  // one bad gift must not cost the player the others
      engine::Log::error("The gift " + DataTypeResource::GetKeyRes(gift.type) + " can't be given: " + error.what());
    }
  }
  // Must follow the loop: cards of one tank may come from several gifts and are summed in listRes
  // first.
  ConvertEvoToNewCharUnlock();
}

void GiftReceiver::addSameGift(std::vector<DataResource>& list, const DataResource& gift) {
  const auto same = std::ranges::find(list, gift.type, &DataResource::type);
  if (same == list.end()) {
    list.push_back(gift);
  } else {
    // Two gifts of 30 and 20 become one entry of 50. The level and star of the first entry stay,
    // and a sum too large for the type stops at its limit.
    same->amount = engine::addSaturated(same->amount, gift.amount);
  }
}

void GiftReceiver::ProcessReceive(const DataResource& gift) {
  constexpr DataTypeResource AnyBook{RES_type::BookUpgradeItem, -1};
  const DataTypeResource& type = gift.type;
  if (DataTypeResource::IsChar(type)) return ReceiveCharacter(gift);
  if (DataTypeResource::IsItem(type)) return ReceiveItem(gift);
  if (DataTypeResource::IsRandomItem(type)) return ReceiveRandomItem(gift);
  if (DataTypeResource::IsSkinUnit(type)) return ReceiveSkinCharPlayer(gift);
  // Only the id -1 asks for a random book; a book with another id goes on to ReceiveRes.
  if (type == AnyBook) return ReceiveRandomBookUpgradeItem(gift);
  if (type.resType == RES_type::RandomEvolution) return ReceiveRandomEvolution(gift);
  if (type.resType == RES_type::ChestGuildBoss) return ReceiveChestGuildBoss(gift);
  // Shown but not put in listRes, as are the drones below, which also keep an entry for each gift.
  if (type.resType == RES_type::EventCollection) return addSameGift(listCopyData, gift);
  if (type.resType == RES_type::VipPoint) return ReceiveVipPoint(gift);
  if (type.resType == RES_type::Drone) return listCopyData.push_back(gift);
  ReceiveRes(gift);
}

void GiftReceiver::ReceiveRes(const DataResource& gift) {
  // The lists part later: turning cards into a tank lowers listRes, while the player is still
  // shown the full number received.
  addSameGift(listCopyData, gift);
  addSameGift(listRes, gift);
}

DataResource GiftReceiver::ConvertToSpecificEvolution(const DataManager& hub, const DataResource& gift) {
  // One tank is drawn for the whole gift, so 10 random cards are 10 cards of the same tank.
  const DataTypeResource cards =
      hub.dbCharacter().GetRandomCharacterOfRarity(engine::Random::shared(), gift.type.id).evoType;
  return DataResource::Init(cards.resType, cards.id, gift.amount, gift.level, gift.star);
}

void GiftReceiver::ReceiveCharacter(const DataResource& gift) {
  // Counts tanks from this grant as well: of two gifts of the same new tank, the first unlocks it
  // and the second becomes gems.
  if (WillBeOwned(gift.type)) {
    const int gems = hub.dbCharacter().GetDatabaseCharacter(gift.type).gemValue;
    return ReceiveRes(DataResource::Init(RES_type::Gem, 0, gems));
  }
  Unlock(gift.type);
  listCopyData.push_back(gift);
}

// Each item is a thing of its own, with a cell of its own on the reward screen. It has its kind's stars unless the gift
// names some.
void GiftReceiver::ReceiveItem(DataResource gift) {
  const DB_Item& kind = hub.dbItem->GetDbItem(gift.type);  // throws when there is none
  if (gift.star == 0) gift.star = kind.star;
  // An amount of 3 becomes three entries of 1; an amount of 0 adds none.
  for (int left = std::exchange(gift.amount, 1); left > 0; --left) listCopyData.push_back(gift);
}

void GiftReceiver::ReceiveRandomItem(const DataResource& gift) {
  DataResource one = gift;
  one.amount = 1;
  for (int i = 0; i < gift.amount; ++i) {
    // Drawn in each round, so the items of one gift can differ. ReceiveItem works on a copy, so
    // stars filled in for one kind don't reach the next.
    one.type = hub.dbItem->GetRandomItemType(gift.type.resType, gift.type.id);
    ReceiveItem(one);
  }
}

// All of them are of one kind.
void GiftReceiver::ReceiveRandomBookUpgradeItem(DataResource gift) {
  constexpr int Kinds = 6;
  gift.type.id = static_cast<std::int16_t>(engine::Random::shared().whole(0, Kinds));
  ReceiveRes(gift);
}

void GiftReceiver::ReceiveRandomEvolution(const DataResource& gift) {
  ReceiveRes(ConvertToSpecificEvolution(hub, gift));
}

void GiftReceiver::ReceiveChestGuildBoss(const DataResource& gift) {
  const auto contents = hub.dbChest->GetDataChestGuildBoss(gift.type.id, gift.amount);
  // The contents wait at the end of the list until the loop in Receive reaches them.
  listGift.insert(listGift.end(), contents.begin(), contents.end());
}

void GiftReceiver::ReceiveVipPoint(const DataResource& gift) {
  // Credited here, and therefore not entered in listRes.
  VipManager::Instance()->AddVip(gift.amount);
  addSameGift(listCopyData, gift);
}

// For a skin that he has already, the player gets its price.
void GiftReceiver::ReceiveSkinCharPlayer(const DataResource& gift) try {
  const int skin = gift.type.SkinNumber();
  const DataTypeResource tank{RES_type::Char_Player, gift.type.id};
  if (hub.HasSkin(gift.type)) {
    const DataResource& price = hub.dbCharacter().GetDatabaseCharacter(tank).GetDbSkin(skin)->price;
    return ReceiveRes({.type = price.type, .amount = price.amount});
  }
  // A tank unlocked by this same grant is so far only in listCharUnLock and counts as not owned;
  // its skin is then set as the tank's default.
  if (hub.IsOwned(tank)) {
    hub.UnlockSkin(tank, static_cast<std::uint8_t>(skin));
  } else {
    hub.SetDefaultSkin(tank, {skin});
  }
  addSameGift(listCopyData, gift);
} catch (const std::exception& error) {
  engine::Log::error(engine::format("CheckErr ex: parse skin: {0}", error.what()));
}

// Unlocks the tanks for which the player now has enough cards, but only those whose cards are among these gifts.
void GiftReceiver::ConvertEvoToNewCharUnlock() {
  for (const DataBaseCharacter& tank : hub.dbCharacter().dataPlayer) {
    const DataResource& price = tank.price;
    const bool costsCards = tank.typeUnlock == EUnlockUnit::Res && price.type.resType == RES_type::Evolution_Player;
    const auto cards = std::ranges::find(listRes, price.type, &DataResource::type);
    // The check for the end of the list must come before cards is dereferenced below.
    if (!costsCards || cards == listRes.end() || WillBeOwned(tank.resType)) continue;
    if (engine::addSaturated(cards->amount, hub.GetRes(price.type)) < price.amount) continue;
    // May go below zero, and the balance makes up the rest. With a price of 50, 20 cards here and
    // 40 on the balance, 60 are enough; the entry becomes -30, which leaves 10 of the 40.
    cards->amount -= price.amount;
    Unlock(tank.resType);
  }
}

bool GiftReceiver::WillBeOwned(const DataTypeResource& tank) const {
  return hub.IsOwned(tank) ||
         std::ranges::any_of(listCharUnLock, [&](const DataUnitRef& unit) { return unit->type == tank; });
}

void GiftReceiver::Unlock(const DataTypeResource& tank) {
  // Only lists the new unit. The account doesn't know it yet, which is why WillBeOwned looks in
  // both places.
  listCharUnLock.push_back(std::make_shared<DataUnit>(hub.dbCharacter().NewUnit(tank)));
}
