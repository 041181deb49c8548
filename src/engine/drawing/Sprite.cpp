/*
 * Draws a picture, or a plain rectangle if there is none, about its object's place. Size, flips
 * and pivot give the area; then tiling, the material and slicing decide which of the painter's
 * calls fills it. bounds() has to describe the same area as draw().
 */
#include "engine/drawing/Sprite.h"

#include "engine/Object.h"

namespace engine {

DESCRIBE(Sprite, Graphic, picture, size, flipX, flipY, tiled, endless, filling, fill, setPicture, setFill)

Vec2 Sprite::drawnSize() const {
  const Vec2 own = picture ? picture->size : Vec2{1, 1};
  return {size.x == 0 ? own.x : size.x, size.y == 0 ? own.y : size.y};
}

std::optional<Rect> Sprite::bounds() const {
  if (tiled && endless) return std::nullopt;
  const Vec2 drawn = drawnSize();
  Rect area = picture ? picture->area(drawn) : Rect{drawn * -0.5f, drawn * 0.5f};
  // Mirrored about the pivot, so the edges trade places: -1 to 3 becomes -3 to 1.
  if (flipX) area = {{-area.max.x, area.min.y}, {-area.min.x, area.max.y}};
  if (flipY) area = {{area.min.x, -area.max.y}, {area.max.x, -area.min.y}};
  return object().matrix().around(area);
}

void Sprite::draw(Painter& painter) {
  const Vec2 drawn = drawnSize();
  Matrix place = object().matrix();
  if (flipX) place.xAxis = -place.xAxis;
  if (flipY) place.yAxis = -place.yAxis;
  Rect area = picture ? picture->area(drawn) : Rect{drawn * -0.5f, drawn * 0.5f};
  if (picture && tiled && endless) {
    const Rect seen = place.inverse().around(painter.visible());
    // Moves the left edge by whole tiles, so that the pattern doesn't slide with the view: from
    // -1, with tiles of 2 and sight from -6, it goes to -7.
    area.min.x += std::floor((seen.min.x - area.min.x) / picture->size.x) * picture->size.x;
    area.max.x = seen.max.x;
  }
  const auto paint = [&] {
    if (!picture) return painter.rectangle(place, area, color());
    const bool moved = material && material->movesTexture();
    if (tiled || moved) {
      // Untiled, one tile is the whole drawn size.
      const Vec2 scale = moved ? material->scale : Vec2{1, 1}, tile = tiled ? picture->size : drawn;
      painter.tiled(*picture, place, area, {tile.x / scale.x, tile.y / scale.y}, moved ? material->offset : Vec2{},
                    color());
    } else if (picture->sliced && size != Vec2{}) {
      painter.sliced(*picture, place, area, color());
    } else {
      painter.picture(*picture, place, area, color());
    }
  };
  if (fill < 1) {
    painter.filled(place, area, filling, fill, paint);
  } else {
    paint();
  }
}

}
