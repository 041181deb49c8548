/*
 * Looks up boosters by type, queues the chosen ones and adds their effects to a tank's stats. The
 * queue holds pointers into boosterDatas, so that table must not be resized or reordered while
 * boosters wait.
 */
#include "data/tanks/BoosterManager.h"

#include "data/ConfigStats.h"
#include "engine/Text.h"
#include "framework/ui/NumberText.h"

DESCRIBE(BoosterData, void, boostType, boostEffects)
DESCRIBE(BoosterManager, engine::Component, boosterDatas)

void BoosterData::Apply(Stats& stats, const Stats& baseStats) const {
  for (const HiddenStatsRef& effect : boostEffects) ConfigStats::AddHiddenStats(stats, baseStats, effect);
}

std::vector<std::pair<std::string, std::string>> BoosterData::BoosterDescriptons() const {
  std::vector<std::pair<std::string, std::string>> descriptions;
  for (const HiddenStatsRef& effect : boostEffects) {
    // Percent amounts are stored as fractions: 0.2 is shown as 20%.
    const std::string value =
        effect->isPercent ? engine::format("{0}%", effect->amount * 100) : engine::format("{0}", effect->amount);
    descriptions.emplace_back(ToSkillDescription(effect->hiddenType), WithDecimals(value));
  }
  return descriptions;
}

void BoosterManager::AddBoostOneTime(const std::vector<EBoostType>& boosts) {
  // A type listed twice is queued and applied twice. An unknown type throws, leaving those before
  // it in the queue.
  for (const EBoostType type : boosts) oneTimeBoosterDatas.push_back(&GetBooster(type));
}

void BoosterManager::ApplyBoostOneTime(Stats& stats, const Stats& base) {
  // Each booster is removed once applied, so a second call adds nothing.
  for (; !oneTimeBoosterDatas.empty(); oneTimeBoosterDatas.pop_back()) oneTimeBoosterDatas.back()->Apply(stats, base);
}

const BoosterData& BoosterManager::GetBooster(EBoostType type) const {
  const auto found = std::ranges::find(boosterDatas, type, &BoosterData::boostType);
  if (found == boosterDatas.end()) throw std::out_of_range("there is no such booster");
  return *found;
}

DataTypeResource BoosterManagerExtension::DataTypeResourceFromBoostType(EBoostType type) {
  // A value without a name in the enum gets id 0.
  const bool isKnown = !engine::nameOf(type).empty();
  return {RES_type::Booster, static_cast<std::int16_t>(isKnown ? static_cast<int>(type) : 0)};
}
