/*
 * Keeps track of which gifts of the packs were taken, and describes the pack records for the
 * engine. Each claim list pairs a key, a gift's index or a tier, with a byte: the getters look it
 * up with ValueOf, the setters assign through ValueIn. The setters change the record in memory
 * alone.
 */
#include "records/saved/DataPacks.h"

DESCRIBE(DataBossPack, void, type, stateClaim)
DESCRIBE(DataPackChapter, void, stateClaim)
DESCRIBE(DataEvoPackActive, void, lastTimeActive, idxActive, typeEvo)
DESCRIBE(DataEvolutionPack, void, listPackActive)
DESCRIBE(DataSkuPackage, void, sku, numPurchase, numDailyPurchase)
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
  // Made from the getters instead of the fields, so PackType and Progress can't differ from
  // packType and progress.
  type.property<&DataPackBattlePass::GetPackType>("PackType");
  type.property<&DataPackBattlePass::GetProgress>("Progress");
}
REGISTER_TYPE(DataPackBattlePass)

bool DataBossPack::GetIsClaim(int idx) const {
  return ValueOf(stateClaim, idx) != 0;
}
// The bool is stored as a byte: true becomes 1, and false becomes 0, which GetIsClaim reads as not
// taken.
void DataBossPack::SetClaim(int idx, bool isClaim) {
  ValueIn(stateClaim, idx) = isClaim;
}

bool DataPackChapter::GetIsClaim(int idx) const {
  return ValueOf(stateClaim, idx) != 0;
}
void DataPackChapter::SetClaim(int idx, bool isClaim) {
  ValueIn(stateClaim, idx) = isClaim;
}

bool DataPackBattlePass::IsFreeClaim(std::int16_t tier) const {
  return ValueOf(stateFreeClaim, tier) != 0;
}
bool DataPackBattlePass::IsPremiumClaim(std::int16_t tier) const {
  return ValueOf(statePremiumClaim, tier) != 0;
}
void DataPackBattlePass::ClaimFree(std::int16_t tier) {
  ValueIn(stateFreeClaim, tier) = true;
}
void DataPackBattlePass::ClaimPremium(std::int16_t tier) {
  ValueIn(statePremiumClaim, tier) = true;
}
