#pragma once

#include "engine/drawing/Graphic.h"

namespace engine {

// A picture in the world, put with its pivot where its object is.
class Sprite : public Graphic {
  DESCRIBED(Sprite)

  std::shared_ptr<Picture> picture;
  Vec2 size;  // in world units, apart from the object's scale; an axis of 0 takes the picture's own
  bool flipX = false;
  bool flipY = false;
  bool tiled = false;    // laid side by side instead of stretched
  bool endless = false;  // if tiled: to the left and right as far as one sees, for backgrounds
  Filling filling = Filling::Right;
  float fill = 1;  // how much of it shows

  Vec2 drawnSize() const;
  void setPicture(std::shared_ptr<Picture> picture) { this->picture = std::move(picture); }
  void setFill(float fill) { this->fill = clamp01(fill); }

  void draw(Painter& painter) override;
  std::optional<Rect> bounds() const override;
};

}
