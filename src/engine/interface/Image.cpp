#include "engine/interface/Image.h"

#include "engine/Object.h"

namespace engine {

REGISTER_TYPE(Image)
void Image::describe(TypeBuilder<Image>& type) {
  type.base<FrameGraphic>();
  type.add<&Image::picture_>("picture");
  type.add<&Image::fill_>("fill");
  type.add<&Image::filling>("filling");
  type.add<&Image::keepsAspect>("keepsAspect");
  type.add<&Image::borderScale>("borderScale");
  type.add<&Image::touchedAbove>("touchedAbove");
  type.add<&Image::setPicture>("setPicture");
  type.add<&Image::setFill>("setFill");
}

void Image::setPicture(std::shared_ptr<Picture> picture) {
  if (picture_ == picture) return;
  picture_ = std::move(picture);
  if (Frame* const frame = Frame::of(object())) frame->contentChanged();
}

Vec2 Image::preferredSize(float) const {
  return picture_ ? picture_->size * InterfaceUnits : Vec2{};
}

Rect Image::area() const {
  const Rect room = rect();
  if (!keepsAspect || !shown()) return room;
  const Vec2 ratio = room.size() / shown()->size;
  const Vec2 size = shown()->size * std::min(ratio.x, ratio.y);
  return {room.center() - size * 0.5f, room.center() + size * 0.5f};
}

void Image::draw(Painter& painter) {
  const Rect area = this->area();
  const Matrix& place = object().matrix();
  painter.filled(place, area, filling, fill_, [&] {
    if (!shown()) {
      painter.rectangle(place, area, color());
    } else if (material && material->movesTexture()) {
      painter.tiled(*shown(), place, area, area.size() / material->scale, material->offset, color());
    } else if (shown()->sliced) {
      painter.sliced(*shown(), place, area, color(), borderScale * InterfaceUnits);
    } else {
      painter.picture(*shown(), place, area, color());
    }
  });
}

bool Image::touchedAt(Vec2 point) const {
  if (!rect().contains(point) || touchedAbove > 1) return false;
  if (touchedAbove <= 0 || !shown() || shown()->sliced) return true;
  const Vec2 share = (point - area().min) / area().size();
  const Rect &ink = shown()->ink, &inTexture = shown()->inTexture;
  if (!ink.contains(share)) return false;
  return shown()->texture->alphaAt(inTexture.min + inTexture.size() * ((share - ink.min) / ink.size())) >= touchedAbove;
}

}
