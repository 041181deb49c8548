/*
 * Lists the fields of the pack catalogue for the engine and answers the questions about its rows
 * that depend on the player's progress and possessions. SetUp has to run once the catalogue is
 * filled: the id of a boss gift isn't among the described fields and stays 0 until then.
 */
#include "data/packs/Db_PackDataSO.h"

#include "data/DataManager.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/store/InappHelper.h"

DESCRIBE(GroupPackData, void, sku, oldPriceSku, xValue, saleValue, gifts)
DESCRIBE(PackData, void, name, des, icon, bg, type, position, priority, maxNumOfPurchases, showTime, templateDir,
         groupData)
DESCRIBE(DB_PackConfig, void, type, typeShow, lvActive, activeNewDay, activeOnStart, showInSection, passLevelDailyShow,
         levelLoop, lv, showAnyWhere, pos)
DESCRIBE(DB_PackChapter, void, idx, claimByAds, levelRequire, giftChapter)
DESCRIBE(DB_BossPackGift, void, name, levelRequire, gifts)
DESCRIBE(DB_BossPack, void, packType, data)
DESCRIBE(DB_ResOptionalPack, void, idxDefault, options)
DESCRIBE(DB_OptionalPack, void, packType, data)
DESCRIBE(Db_PackDataSO, void, allPackData, dataConfig, dbPackChapter, dbBossPack, _dbOptionalPack)

namespace {

// Whether ads come that the player hasn't asked for.
bool hasAdBreaks() {
  const auto ads = AdsHelper::Instance();
  return ads && !(ads->isDisableAds(AdSwitch::Banner) && ads->isDisableAds(AdSwitch::Full));
}

}

std::optional<DataTypeResource> GroupPackData::Tank() const {
  for (const DataResource& gift : gifts) {
    const auto& [kind, id] = gift.type;
    // Cards are turned into the tank with the same id, so callers get one form whichever of the
    // two the option sells.
    if (kind == RES_type::Char_Player || kind == RES_type::Evolution_Player) return {{RES_type::Char_Player, id}};
  }
  return std::nullopt;
}

bool GroupPackData::IsHeld() const {
  const auto isOwnedTank = [](const DataResource& gift) {
    return gift.IsChar() && DataManager::Instance()->IsOwned(gift.type);
  };
  // One owned tank is enough, even when the option holds other gifts that the player lacks.
  if (std::ranges::any_of(gifts, isOwnedTank)) return true;
  const InappHelper& store = *InappHelper::Instance();
  // From here on only a product that removes ads can count as held.
  if (!store.getRemoveAdsFull(sku)) return false;
  const bool removesRewarded = store.getRemoveAllAds(sku);
  // A product that spares the rewarded ads has nothing left to remove once the unasked ones are
  // gone, so it counts as held. One that removes the rewarded ads too is judged by isRemoveAds
  // alone.
  const bool removesNothing = !removesRewarded && !hasAdBreaks();
  return removesNothing || AdsHelper::isRemoveAds(removesRewarded);
}

bool DB_PackChapter::IsUnlocked() const {
  return DataManager::Instance()->DbCampain->Level >= levelRequire;
}

// The last level of the campaign opens no further one, so there the stars tell.
bool DB_BossPackGift::IsCleared() const {
  const DataCampain& campaign = *DataManager::Instance()->DbCampain;
  // With levelRequire 20, campaign level 21 is enough by itself, while at level 20 the last
  // progress entry has to be above 0. That entry is read only when the levels are equal, and the
  // list must not be empty then.
  return levelRequire < campaign.Level || (levelRequire == campaign.Level && campaign.listProgressLevel.back() > 0);
}

void Db_PackDataSO::SetUp() {
  for (DB_BossPack& pack : dbBossPack) {
    // Counting starts again at 0 for each pack, so an id means something only together with its
    // pack type.
    for (int id = 0; DB_BossPackGift & gift : pack.data) gift.id = id++;
  }
}
