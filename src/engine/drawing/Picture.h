#pragma once

#include <memory>
#include <string_view>

#include "engine/drawing/Texture.h"
#include "engine/Vector.h"

namespace engine {

// A drawing of the game, as a part of a sheet: "tanks/kettlebug/body". Sizes are in world units, with y upward.
class Picture {
 public:
  // A path without a picture gives a pattern that nobody overlooks, and is logged once.
  static std::shared_ptr<Picture> load(std::string_view path);
  static bool exists(std::string_view path);
  // A whole texture, or a part of it: pixels with y downward.
  static std::shared_ptr<Picture> of(std::shared_ptr<Texture> texture, float pixelsPerUnit = 100,
                                     Vec2 pivot = {0.5f, 0.5f});

  struct Border {
    float left = 0;
    float bottom = 0;
    float right = 0;
    float top = 0;
  };

  std::shared_ptr<Texture> texture;
  Vec2 size;
  Vec2 pivot;  // shares of the size, from the lower left
  float pixelsPerUnit = 100;
  Border border;  // of a 9-slice, whose corners keep their size; world units
  bool sliced = false;
  // Where there is ink, in shares of the size from the lower left, and where that is in the texture: `min` is the lower
  // left corner, so its y is the larger one.
  Rect ink{{0, 0}, {1, 1}};
  Rect inTexture{{0, 1}, {1, 0}};

  // The rectangle that a picture drawn at this size fills about its pivot.
  Rect area(Vec2 size) const { return {-(pivot * size), size - pivot * size}; }
  // Its texture holds nothing else, so it can be laid side by side.
  bool repeats() const { return ink == Rect{{0, 0}, {1, 1}} && inTexture == Rect{{0, 1}, {1, 0}}; }
};

}
