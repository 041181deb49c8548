#pragma once

#include <string>
#include <vector>

#include "engine/Describe.h"

// Pictures that tables name by their place in a list. An index beyond it means the nearest.
struct DB_Sprite {
  DESCRIBED(DB_Sprite)
  std::vector<std::string> sprites;

  std::string GetSprite(int idx) const;
};

struct SpriteManager {
  // What a faction's skill and its slots look like. Empty when there is no such list.
  static std::string GetIconStatsFaction(int id);
};
