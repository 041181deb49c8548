/*
 * Resolves picture numbers against lists of sprite names, with the faction list fetched from the
 * content records.
 */
#include "data/tanks/SpriteManager.h"

#include "engine/Content.h"
#include "records/Clamped.h"

DESCRIBE(DB_Sprite, void, sprites)

std::string DB_Sprite::GetSprite(int idx) const {
  // An empty list has no nearest entry to fall back on.
  if (sprites.empty()) return {};
  return Clamped(sprites, idx);
}

std::string SpriteManager::GetIconStatsFaction(int id) {
  constexpr char PATH_FACTION[] = "Data/Sprites/DB_Sprites_Faction";
  const auto icons = engine::Content::record<DB_Sprite>(PATH_FACTION);
  return icons ? icons->GetSprite(id) : std::string();
}
