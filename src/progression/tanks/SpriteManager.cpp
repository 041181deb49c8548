/*
 * Picks a sprite by number from a table, and reads the table of the factions from the content.
 */
#include "progression/tanks/SpriteManager.h"

#include "engine/Content.h"

DESCRIBE(DB_Sprite, void, sprites)

std::string DB_Sprite::GetSprite(int idx) const {
  if (sprites.empty()) return {};
  // A number outside the table gets the nearest end: of four sprites, 9 gives the last and -1 the
  // first.
  return sprites[static_cast<std::size_t>(std::clamp(idx, 0, static_cast<int>(sprites.size()) - 1))];
}

std::string SpriteManager::GetIconStatsFaction(int id) {
  constexpr char PATH_FACTION[] = "Data/Sprites/DB_Sprites_Faction";
  const auto icons = engine::Content::record<DB_Sprite>(PATH_FACTION);
  return icons ? icons->GetSprite(id) : std::string();
}
