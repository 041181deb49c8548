/*
 * Turns lists of tank ids into tanks that can fight. Known filters the ids for Parse, TanksOf and
 * OwnTanks; the last two then keep only what the player owns. Tanks from another player's record
 * also pass through withinRules, while the player's own are taken as they are.
 */
#include "commander/Formation.h"

#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/modes/CommanderDataManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "framework/MasterHelper.h"
#include "progression/items/ItemManager.h"

namespace {

// The formulas are made for the levels and items that this game has.
DataUnitRef withinRules(const DataUnit& tank) {
  // This is 220, which gives evolution 220 / 11 + 1 = 21 as the highest. A level of 500 becomes
  // 220, and 0 becomes 1.
  constexpr int HighestLevel = 2 * ConfigStats::MAX_LEVEL_PLAYER;
  // The changes go into a copy, so the player's record keeps its own values.
  const auto checked = std::make_shared<DataUnit>(tank);
  checked->level = std::clamp(tank.level, 1, HighestLevel);
  checked->levelEvolution = std::clamp(tank.levelEvolution, 1, ConfigStats::ConvertLvToEvolution(HighestLevel));
  std::erase_if(checked->ListItem,
                [](const DataItemRef& item) { return !ItemManager::Instance()->dbItem->FindDbItem(item->type); });
  return checked;
}

}

std::vector<DataTypeResource> Formation::Known(const Ids& ids) {
  std::vector<DataTypeResource> tanks;
  for (const std::int16_t id : ids) {
    const DataTypeResource tank{RES_type::Char_Player, id};
    // Only known tanks take up room: an unknown id followed by five known ones still gives five.
    const bool hasRoom = tanks.size() < ConfigStats::cfMaxChooseCardTank;
    if (hasRoom && DataManager::Instance()->dbCharacter().FindCharacter(tank)) tanks.push_back(tank);
  }
  return tanks;
}

std::vector<DataTypeResource> Formation::Parse(std::string_view text) {
  return Known(MasterHelper::JsonDeserialize<Ids>(text));
}

std::vector<DataUnitRef> Formation::TanksOf(const DataUser& player) {
  std::vector<DataUnitRef> tanks;
  for (const DataTypeResource& type : Known(player.FormationPvP.value_or(Ids{}))) {
    const auto owned = std::ranges::find(player.AllUnit, type, &DataUnit::type);
    if (owned != player.AllUnit.end()) tanks.push_back(withinRules(**owned));
  }
  return tanks;
}

std::vector<DataUnitRef> Formation::OwnTanks() {
  const DataManager& hub = *DataManager::Instance();
  std::vector<DataUnitRef> tanks;
  for (const DataTypeResource& type : Known(CommanderDataManager::Data().formation)) {
    if (hub.IsOwned(type)) tanks.push_back(hub.GetOwned(type));
  }
  return tanks;
}
