#include "records/saved/DataPacks.h"

DESCRIBE(DataBossPack, void, type, stateClaim)
DESCRIBE(DataPackChapter, void, stateClaim)
DESCRIBE(DataEvoPackActive, void, lastTimeActive, idxActive, typeEvo)
DESCRIBE(DataEvolutionPack, void, listPackActive)
DESCRIBE(DataPackBattlePass, void, packType, progress, stateFreeClaim, statePremiumClaim)
DESCRIBE(DataSkuPackage, void, sku, numPurchase, numDailyPurchase)
REGISTER_TYPE(DataPackage)
void DataPackage::describe(engine::TypeBuilder<DataPackage>& type) {
  ENGINE_FOR_EACH(ENGINE_ADD_MEMBER, DataPackage, type, numPurchase, dataSku)
  type.nullWhenEmpty({"dataSku"});
}

namespace {

using Claims = std::vector<KeyValue<std::int16_t, std::uint8_t>>;

bool isClaimed(const Claims& claims, std::int16_t tier) {
  const auto claim = std::ranges::find(claims, tier, &Claims::value_type::Key);
  return claim != claims.end() && claim->Value != 0;
}

void claim(Claims& claims, std::int16_t tier) {
  if (auto* const known = FindValue(claims, tier)) {
    *known = 1;
  } else {
    claims.push_back({.Value = 1, .Key = tier});
  }
}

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
