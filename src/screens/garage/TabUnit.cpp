#include "screens/garage/TabUnit.h"

#include "data/ConfigStats.h"
#include "data/DatabaseCharacterSO.h"
#include "data/DataManager.h"
#include "engine/Text.h"
#include "progression/tanks/CharacterManager.h"

DESCRIBE(TabUnit, engine::Component)

ShownUnit ShownUnit::At(int index) {
  const auto hub = DataManager::Instance();
  ShownUnit shown;
  shown.character = &hub->dbCharacter().dataPlayer.at(static_cast<std::size_t>(index));
  const DataTypeResource& type = shown.character->resType;
  shown.isOwned = hub->IsOwned(type);
  shown.unit = CharacterManager::GetOwnedOrNew(type);
  shown.next = shown.current = ConfigStats::GetPlayerStats(*shown.unit, false);
  if (shown.unit->level + 1 < ConfigStats::MAX_LEVEL_PLAYER) {
    DataUnit higher = shown.unit->Copy();
    ++higher.level;
    shown.next = ConfigStats::GetPlayerStats(higher, false);
  }
  return shown;
}

std::string TabUnit::Gain(float difference, std::string_view pattern) {
  if (difference <= 0) return {};
  return "<color=#67E61B>" + engine::format(pattern, difference) + "</color>";
}
