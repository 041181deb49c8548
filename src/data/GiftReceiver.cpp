#include "data/GiftReceiver.h"

#include "data/ConfigStats.h"
#include "data/DatabaseCharacterSO.h"
#include "data/DataManager.h"
#include "engine/Log.h"
#include "engine/Numbers.h"
#include "engine/Random.h"
#include "progression/drones/DroneManager.h"
#include "progression/items/ItemManager.h"
#include "progression/ranks/VipManager.h"
#include "quests/events/EventManager.h"
#include "shop/chests/DB_ChestSO.h"

void GiftReceiver::Receive(std::vector<DataResource> gifts) {
  waiting = std::move(gifts);
  for (std::size_t i = 0; i < waiting.size(); ++i) {
    const DataResource gift = waiting[i];
    try {
      ReceiveOne(gift);
    } catch (const std::exception& error) {  // one bad gift must not cost the player the others
      engine::Log::error("The gift " + DataTypeResource::GetKeyRes(gift.type) + " can't be given: " + error.what());
    }
  }
  ConvertEvoToNewCharUnlock();
}

void GiftReceiver::addSameGift(std::vector<DataResource>& list, const DataResource& gift) {
  const auto same = std::ranges::find(list, gift.type, &DataResource::type);
  if (same == list.end()) {
    list.push_back(gift);
  } else {
    same->amount = engine::addSaturated(same->amount, gift.amount);
  }
}

void GiftReceiver::ReceiveOne(const DataResource& gift) {
  switch (gift.type.resType) {
    case RES_type::RandomEvolution:
      return ReceiveRes(ConvertToSpecificEvolution(hub, gift));
    case RES_type::ChestGuildBoss: {
      const auto contents = hub.dbChest->GetDataChestGuildBoss(gift.type.id, gift.amount);
      waiting.insert(waiting.end(), contents.begin(), contents.end());
      return;
    }
    case RES_type::EventCollection:
      EventManager::Instance()->AddProgress(gift.type.id, gift.amount, true);
      return addSameGift(listCopyData, gift);
    case RES_type::VipPoint:
      VipManager::Instance()->AddVip(gift.amount);
      return addSameGift(listCopyData, gift);
    case RES_type::Drone:
      return ReceiveDrone(gift);
    case RES_type::BookUpgradeItem: {
      constexpr int KindsOfBooks = 6;
      DataResource book = gift;
      if (gift.type.id == -1) book.type.id = static_cast<std::int16_t>(engine::Random::shared().whole(0, KindsOfBooks));
      return ReceiveRes(book);
    }
    default:
      break;
  }
  if (DataTypeResource::IsChar(gift.type)) return ReceiveCharacter(gift);
  if (DataTypeResource::IsItem(gift.type)) return ReceiveItem(gift, false);
  if (DataTypeResource::IsRandomItem(gift.type)) return ReceiveItem(gift, true);
  if (DataTypeResource::IsSkinUnit(gift.type)) return ReceiveSkinCharPlayer(gift);
  ReceiveRes(gift);
}

void GiftReceiver::ReceiveRes(const DataResource& gift) {
  addSameGift(listCopyData, gift);
  addSameGift(listRes, gift);
}

DataResource GiftReceiver::ConvertToSpecificEvolution(const DataManager& hub, const DataResource& gift) {
  const DataTypeResource cards = hub.dbCharacter().GetRandomCharacterOfRarity(gift.type.id).evoType;
  return DataResource::Init(cards.resType, cards.id, gift.amount, gift.level, gift.star);
}

void GiftReceiver::ReceiveCharacter(const DataResource& gift) {
  if (WillBeOwned(gift.type)) {
    const int gems = hub.dbCharacter().GetDatabaseCharacter(gift.type).gemValue;
    return ReceiveRes(DataResource::Init(RES_type::Gem, 0, gems));
  }
  Unlock(gift.type);
  listCopyData.push_back(gift);
}

void GiftReceiver::ReceiveDrone(const DataResource& gift) {
  const auto drones = DroneManager::Instance();
  if (drones->IsHasDroneOwner(gift.type.id)) return;
  drones->BuyDrone(gift.type.id);
  listCopyData.push_back(gift);
}

void GiftReceiver::ReceiveItem(const DataResource& gift, bool isRandom) {
  const DataBaseItemSO& items = *ItemManager::Instance()->dbItem;
  for (int i = 0; i < gift.amount; ++i) {
    DataResource one = gift;
    one.amount = 1;
    if (isRandom) one.type = items.GetRandomItemType(gift.type.resType, gift.type.id);
    items.GetDbItem(one.type);  // throws when there is none
    listCopyData.push_back(one);
    listItem.push_back({.type = one.type, .level = one.level, .star = one.star, .lvRequire = one.lvRequire});
  }
}

void GiftReceiver::ReceiveSkinCharPlayer(const DataResource& gift) {
  const std::string kind = KindName(gift.type.resType);  // "SkinCharPlayer_1": the first skin
  const int skin = engine::wholeOrZero(std::string_view(kind).substr(kind.find('_') + 1));
  const DataTypeResource tank{RES_type::Char_Player, gift.type.id};
  if (hub.IsOwned(tank)) {
    hub.UnlockSkin(tank, static_cast<std::uint8_t>(skin));
  } else {
    hub.SetDefaultSkin(tank, {skin});
  }
  addSameGift(listCopyData, gift);
}

// Unlocks the tanks for which the player now has enough cards, but only those whose cards are among these gifts.
void GiftReceiver::ConvertEvoToNewCharUnlock() {
  for (const DataBaseCharacter& tank : hub.dbCharacter().dataPlayer) {
    const DataResource& price = tank.price;
    const bool costsCards = tank.typeUnlock == EUnlockUnit::Res && price.type.resType == RES_type::Evolution_Player;
    const auto cards = std::ranges::find(listRes, price.type, &DataResource::type);
    if (!costsCards || cards == listRes.end() || WillBeOwned(tank.resType)) continue;
    if (engine::addSaturated(cards->amount, hub.GetRes(price.type)) < price.amount) continue;
    cards->amount -= price.amount;
    Unlock(tank.resType);
  }
}

bool GiftReceiver::WillBeOwned(const DataTypeResource& tank) const {
  return hub.IsOwned(tank) ||
         std::ranges::any_of(listCharUnLock, [&](const DataUnitRef& unit) { return unit->type == tank; });
}

void GiftReceiver::Unlock(const DataTypeResource& tank) {
  const int level = hub.dbCharacter().GetDatabaseCharacter(tank).baseLevel;
  listCharUnLock.push_back(std::make_shared<DataUnit>(
      DataUnit{.type = tank, .level = level, .levelEvolution = ConfigStats::ConvertLvToEvolution(level)}));
}
