#pragma once

#include "engine/drawing/Painter.h"
#include "engine/interface/Canvas.h"

namespace engine {

// A picture that fills its frame; one with a border is stretched between its corners. Without a picture it is a
// rectangle of its colour.
//
//   "Image": { "picture": "ui/panel" }
//   "Image": { "picture": "ui/bar-green", "fill": 0.5 }
class Image final : public FrameGraphic {
  DESCRIBED(Image)

  std::shared_ptr<Picture> picture() const { return picture_; }
  void setPicture(std::shared_ptr<Picture> picture);
  // Drawn in place of the other while it is set, as by a button that is held.
  void setInstead(std::shared_ptr<Picture> picture) { instead_ = std::move(picture); }
  float fill() const { return fill_; }
  void setFill(float share) { fill_ = clamp01(share); }

  Filling filling = Filling::Right;
  bool keepsAspect = false;  // else it takes the shape of its frame
  float borderScale = 1;     // of the corners of a picture with a border
  bool fillCenter = true;    // else only the border of such a picture is drawn
  float touchedAbove = 0;    // only where the picture is filled, and at least as opaque as this

  void onFilled() override { setFill(fill_); }
  void draw(Painter& painter) override;
  // That of the picture.
  Vec2 preferredSize(float width) const override;
  bool touchedAt(Vec2 point) const override;

 private:
  Rect area() const;
  void drawBorder(Painter& painter) const;
  Vec2 inPicture(Vec2 point) const;

  const Picture* shown() const { return instead_ ? instead_.get() : picture_.get(); }

  std::shared_ptr<Picture> picture_, instead_;
  float fill_ = 1;
};

// Pictures are drawn for a world unit of so many units of the interface.
constexpr float InterfaceUnits = 100;

}
