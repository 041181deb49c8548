/*
 * Takes the icon of the worn paint, or the sprite of the tank itself when the paint or its icon is
 * missing.
 */
#include "data/tanks/Portrait.h"

#include "data/DataManager.h"
#include "data/tanks/DatabaseCharacterSO.h"

std::string PortraitOf(const DataUnit& tank) {
  const DataManager& hub = *DataManager::Instance();
  const DataBaseCharacter& row = hub.dbCharacter().GetDatabaseCharacter(tank.type);
  const DB_SkinUnit* const paint = row.GetDbSkin(tank.skin);
  return paint && !paint->icon.empty() ? paint->icon : hub.GetSprite(row.resType);
}
