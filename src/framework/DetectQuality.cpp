/*
 * Picks a drawing quality from the device's memory when the component starts, and hands it to unit
 * templates. The memory limits come from the preferences or, failing that, from the defaults. The
 * device's memory is looked up in them, and a choice that the player has stored goes before the
 * result. OnDetected then announces Quality, which the gold limit and the unit templates read
 * later.
 */
#include "framework/DetectQuality.h"

#include "engine/Log.h"
#include "engine/Numbers.h"
#include "engine/Preferences.h"
#include "engine/Text.h"
#include "platform/Device.h"

DESCRIBE(DetectQuality, engine::Component, defaultMemorySize)

namespace {

constexpr std::size_t Levels = 4;
constexpr char Chosen[] = "chosen_quality";  // by the player; absent until then

// Kinds other than player and boss share one entry per id, so the same id under two of them counts
// as one unit.
RES_type sideOf(RES_type kind) {
  return kind == RES_type::Char_Player || kind == RES_type::Char_Boss ? kind : RES_type::Char_Enemy;
}

std::optional<std::vector<std::int16_t>> readSizes(std::string_view config) {
  std::vector<std::int16_t> sizes;
  for (const std::string& field : engine::fieldsOf(config, ',')) {
    const auto size = engine::readWhole(field);
    // One bad field rejects the whole text. 40000 is such a field, as 16 bits end at 32767.
    if (!size || !std::in_range<std::int16_t>(*size)) return {};
    sizes.push_back(static_cast<std::int16_t>(*size));
  }
  return sizes;
}

}

void DetectQuality::onStarted() {
  GetMemorySize(engine::Preferences::shared().readText("cf_detect_memory_size", ""));
}

void DetectQuality::GetMemorySize(std::string_view config) {
  const auto sizes = config.empty() ? defaultMemorySize : readSizes(config);
  if (!sizes) engine::Log::warning("CheckErr Exception Get Config Quality = " + std::string(config));
  memorySize = sizes.value_or(defaultMemorySize);
  DetectQualityGame();
}

void DetectQuality::DetectQualityGame() {
  const int memory = engine::Device::current().facts.memory;
  // The first limit that isn't below the memory gives the level: with the default limits, 4000 MB
  // passes 3000, stops at 5000 and gets level 1. Memory above the last limit gets Hight.
  const auto enough = std::ranges::find_if(memorySize, [memory](int size) { return size >= memory; });
  const auto level = static_cast<std::size_t>(enough - memorySize.begin());
  const bool isLevel = enough != memorySize.end() && level < Levels;
  const EQuality fitting = isLevel ? static_cast<EQuality>(level) : EQuality::Hight;
  const auto chosen = static_cast<EQuality>(engine::Preferences::shared().readInt(Chosen, static_cast<int>(fitting)));
  // A stored number that EQuality has no name for gives way to the fitting level.
  Quality = engine::nameOf(chosen).empty() ? fitting : chosen;
  engine::Log::information(engine::format("CheckErr Mem = {0}", memory));
  engine::Log::information(engine::format("CheckErr Quality = {0}", engine::nameOf(Quality)));
  OnDetected(Quality);
}

void DetectQuality::SetQuality(EQuality quality) {
  Quality = quality;
  engine::Preferences::shared().writeInt(Chosen, static_cast<int>(quality));
}

int DetectQuality::GetMaxSpawnDropGold() const {
  constexpr std::array<int, Levels> Most{0, 5, 20, 50};
  return Most.at(static_cast<std::size_t>(Quality));
}

void DetectQuality::SetQualityUnit(HasQuality& unit, RES_type kind, std::int16_t id) {
  if (HasLoadId(kind, id)) return;
  unit.SetQuality(Quality);
  AddIdUnitLoaded(kind, id);
}

bool DetectQuality::HasLoadId(RES_type kind, std::int16_t id) const {
  return loaded.contains({sideOf(kind), id});
}

void DetectQuality::AddIdUnitLoaded(RES_type kind, std::int16_t id) {
  loaded.emplace(sideOf(kind), id);
}
