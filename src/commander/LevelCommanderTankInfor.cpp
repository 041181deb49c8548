/*
 * Builds a tank's card by looking up its rarity in the character table and asking the commander
 * rules for cost and cooldown. AtLevel works out the evolution first and then goes through Of.
 */
#include "commander/LevelCommanderTankInfor.h"

#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/modes/CommanderLevelConfig.h"
#include "data/tanks/DatabaseCharacterSO.h"

LevelCommanderTankInfor LevelCommanderTankInfor::Of(const DataUnit& unit) {
  const CommanderLevelConfig& rules = CommanderLevelConfig::Current();
  const auto rarity = static_cast<int>(DataManager::Instance()->dbCharacter().GetDatabaseCharacter(unit.type).rarity);
  return {.tankType = unit.type,
          .tankManaCost = rules.GetTankCardMana(rarity, unit.levelEvolution),
          .tankLevel = unit.level,
          .tankEvo = unit.levelEvolution,
          .tankCd = static_cast<float>(rules.GetTankCardCooldown(rarity, unit.levelEvolution))};
}

LevelCommanderTankInfor LevelCommanderTankInfor::AtLevel(const DataTypeResource& tank, int level) {
  // Level 25 gives evolution 25 / 11 + 1 = 3.
  return Of({.type = tank, .level = level, .levelEvolution = ConfigStats::ConvertLvToEvolution(level)});
}
