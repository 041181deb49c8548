#pragma once

#include <string>

#include "engine/Describe.h"

namespace engine {

// How pictures are laid on what they cover. All that name it share it, until one of them takes a copy.
class Material {
  DESCRIBED(Material)

  Vec2 offset;          // of the texture, in pictures; moving it makes the texture run
  Vec2 scale{1, 1};     // how many pictures in place of one
  bool shines = false;  // adds its light to what lies behind
  // Values by name: each number multiplies the opacity of what is drawn, and each colour tints it.
  OrderedMap<std::string, float> numbers;
  OrderedMap<std::string, Color> colors;

  Color tint() const;
  bool movesTexture() const { return offset != Vec2{} || scale != Vec2{1, 1}; }
};

}
