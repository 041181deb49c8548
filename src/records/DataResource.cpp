/*
 * Describes resource amounts to the engine and builds or draws them. The drawn kinds name
 * DataResource as their base and overwrite its amount.
 */
#include "records/DataResource.h"

#include "engine/Random.h"

REGISTER_TYPE(DataResource)
void DataResource::describe(engine::TypeBuilder<DataResource>& type) {
  ENGINE_FOR_EACH(ENGINE_ADD_MEMBER, DataResource, type, amount, level, star, lvRequire, des, _icon, _bg)
  type.onlyAuthored({"des", "_icon", "_bg"});
}
DESCRIBE(DataResourceRdAmount, DataResource, minAmount, maxAmount)
DESCRIBE(DataResourceRdAmountWithRate, DataResource, rate, minAmount, maxAmount)

DataResource DataResource::Init(RES_type kind, std::int16_t id, int amount, std::int16_t level, std::uint8_t star,
                                std::int16_t lvRequire) {
  return {.type = {kind, id}, .amount = amount, .level = level, .star = star, .lvRequire = lvRequire};
}

int DataResourceRdAmount::GetAmount(engine::Random& luck) {
  // The inherited amount holds the latest draw, so a second call replaces it.
  return amount = luck.within(minAmount, maxAmount);
}

int DataResourceRdAmountWithRate::GetAmount(engine::Random& luck) {
  // With a rate of 0.25, a draw of 0.6 misses and gives 0 without drawing an amount.
  const bool missed = luck.fraction(0, 1) > rate;
  return amount = missed ? 0 : luck.within(minAmount, maxAmount);
}
