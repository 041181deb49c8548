#include "records/saved/DataPacks.h"

DESCRIBE(DataBossPack, void, type, stateClaim)
DESCRIBE(DataPackChapter, void, stateClaim)
DESCRIBE(DataEvoPackActive, void, lastTimeActive, idxActive, typeEvo)
DESCRIBE(DataEvolutionPack, void, listPackActive)
DESCRIBE(DataSkuPackage, void, sku, numPurchase, numDailyPurchase)
DESCRIBE(DataSubscription, void, sku, countRcv, purchaseDate, purchaseExpire, dayDailyRcv)
REGISTER_TYPE(DataPackage)
void DataPackage::describe(engine::TypeBuilder<DataPackage>& type) {
  ENGINE_FOR_EACH(ENGINE_ADD_MEMBER, DataPackage, type, numPurchase, dataSku)
  type.nullWhenEmpty({"dataSku"});
}

// The server's copy names the pass and the progress a second time, with capitals.
void DataPackBattlePass::describe(engine::TypeBuilder<DataPackBattlePass>& type) {
  type.add<&DataPackBattlePass::packType>("packType");
  type.add<&DataPackBattlePass::progress>("progress");
  type.add<&DataPackBattlePass::stateFreeClaim>("stateFreeClaim");
  type.add<&DataPackBattlePass::statePremiumClaim>("statePremiumClaim");
  type.nullWhenEmpty({"stateFreeClaim", "statePremiumClaim"});
  type.property<&DataPackBattlePass::GetPackType>("PackType");
  type.property<&DataPackBattlePass::GetProgress>("Progress");
}
REGISTER_TYPE(DataPackBattlePass)

namespace {

template <class Key>
using Claims = std::vector<KeyValue<Key, std::uint8_t>>;

template <class Key>
bool isClaimed(const Claims<Key>& claims, Key key) {
  const auto claim = std::ranges::find(claims, key, &KeyValue<Key, std::uint8_t>::Key);
  return claim != claims.end() && claim->Value != 0;
}

template <class Key>
void claim(Claims<Key>& claims, Key key, bool isClaim = true) {
  if (auto* const known = FindValue(claims, key)) {
    *known = isClaim;
  } else {
    claims.push_back({.Value = isClaim, .Key = key});
  }
}

}

bool DataBossPack::GetIsClaim(int idx) const {
  return isClaimed(stateClaim, idx);
}
void DataBossPack::SetClaim(int idx, bool isClaim) {
  claim(stateClaim, idx, isClaim);
}

bool DataPackChapter::GetIsClaim(int idx) const {
  return isClaimed(stateClaim, idx);
}
void DataPackChapter::SetClaim(int idx, bool isClaim) {
  claim(stateClaim, idx, isClaim);
}

bool DataPackBattlePass::IsFreeClaim(std::int16_t tier) const {
  return isClaimed(stateFreeClaim, tier);
}
bool DataPackBattlePass::IsPremiumClaim(std::int16_t tier) const {
  return isClaimed(statePremiumClaim, tier);
}
void DataPackBattlePass::ClaimFree(std::int16_t tier) {
  claim(stateFreeClaim, tier);
}
void DataPackBattlePass::ClaimPremium(std::int16_t tier) {
  claim(statePremiumClaim, tier);
}
