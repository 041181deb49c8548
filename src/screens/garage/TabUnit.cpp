/*
 * Builds the snapshot of a tank that the workshop pages work from, and writes gains in green. Of
 * gathers the owned or a new unit with its stats now and one level higher; the other methods read
 * only that snapshot and the player's current tank.
 */
#include "screens/garage/TabUnit.h"

#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/tanks/CharacterManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/Text.h"
#include "framework/ui/Colored.h"
#include "framework/ui/Localized.h"
#include "framework/ui/Toast.h"
#include "records/Const.h"

DESCRIBE(TabUnit, engine::Component)

ShownUnit ShownUnit::Of(const DataBaseCharacter& tank) {
  const auto hub = DataManager::Instance();
  ShownUnit shown;
  // Points at the caller's entry, which has to live as long as the snapshot.
  shown.character = &tank;
  const DataTypeResource& type = shown.character->resType;
  shown.isOwned = hub->IsOwned(type);
  shown.unit = CharacterManager::GetOwnedOrNew(type);
  shown.nextStats = shown.currentStats = ConfigStats::GetPlayerStats(*shown.unit, false);
  // With a maximum of 10, level 8 still gets a preview of 9, while level 9 keeps both stats equal
  // and so shows no gain.
  if (shown.unit->level + 1 < ConfigStats::MAX_LEVEL_PLAYER) {
    // The level is raised on a copy, so the preview leaves the player's unit as it is.
    DataUnit higher = shown.unit->Copy();
    ++higher.level;
    shown.nextStats = ConfigStats::GetPlayerStats(higher, false);
  }
  return shown;
}

int ShownUnit::Power() const {
  return ConfigStats::GetPower(currentStats);
}

std::string ShownUnit::WithGain(int Stats::* value) const {
  return std::to_string(currentStats.*value) +
         TabUnit::Gain(static_cast<float>(nextStats.*value - currentStats.*value));
}

bool ShownUnit::IsCurrent() const {
  return isOwned && DataManager::Instance()->GetCurrentDataUnit()->type == unit->type;
}

bool ShownUnit::MayChange() const {
  // Asking has a visible effect, so this belongs in the answer to a press and not in drawing code.
  if (!isOwned) ShowToast("need_unlock_x_first", LocalizedName(character->name));
  return isOwned;
}

std::string TabUnit::Gain(float difference, std::string_view pattern) {
  if (difference <= 0) return {};
  return Colored(Const::COLOR_GREEN, engine::format(pattern, difference));
}
