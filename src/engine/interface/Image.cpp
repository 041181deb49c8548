/*
 * Shows a picture in a frame and decides where it can be touched. draw() chooses one way of
 * painting from the picture, its material and the border settings, and runs it inside the
 * painter's fill. touchedAt() goes the opposite way: from a point in the frame to a share of the
 * picture, and from there to the opacity in its texture. Both depend on shown(), so a picture set
 * with setInstead() is the one that is touched as well.
 */
#include "engine/interface/Image.h"

#include "engine/drawing/Display.h"
#include "engine/Object.h"

namespace engine {

namespace {
// Along one axis of a stretched picture: the share of the picture that is seen `at` units from its beginning.
float unstretched(float at, float length, float own, float before, float after) {
  // The borders keep their own length and only the middle stretches. With own 100, borders of 20
  // and a length of 200: at 10 gives 0.1, at 190 gives 1 - 10 / 100 = 0.9, and at 100, halfway
  // through the middle, gives 0.5.
  if (at <= before) return at / own;
  if (length - at <= after) return 1 - (length - at) / own;
  // Reached only when `at` lies past both borders, so the length exceeds their sum and the divisor
  // is positive.
  return std::lerp(before, own - after, (at - before) / (length - before - after)) / own;
}

// The share runs from the lower left, so Left and Down measure from the far side: with a fill of
// 0.3, Left covers a share.x of 0.7 and more.
bool isFilledAt(Vec2 share, Filling filling, float fill) {
  switch (filling) {
    case Filling::Right:
      return share.x <= fill;
    case Filling::Left:
      return 1 - share.x <= fill;
    case Filling::Up:
      return share.y <= fill;
    case Filling::Down:
      return 1 - share.y <= fill;
    default:
      return true;
  }
}

// A screen keeps clear of the cut-outs at its sides. Its backdrop, or a band across it such as a floor, lacks only
// those. It is drawn on to the edges, and as far beyond them as it was to reach.
Rect reachingPastCutOuts(const Frame& frame) {
  Rect area = frame.rect();
  if (frame.anchor().min.x != 0 || frame.anchor().max.x != 1) return area;
  const float width = Display::size().x;
  const Rect safe = Display::safeArea();
  // The deeper cut-out counts for both sides.
  const float cutOut = std::max(safe.min.x, width - safe.max.x);
  if (cutOut <= 0) return area;
  // The braces choose the overload that returns copies; with two plain arguments it would return
  // references to temporaries.
  const auto [left, right] = std::minmax({frame.toScreen(area.min).x, frame.toScreen(area.max).x});  // or mirrored
  // Both ends must come within a cut-out of the display's edges, give or take one unit. With a
  // width of 2400 and a cut-out of 100, an area from 100 to 2300 is widened to 0 and 2400, and one
  // that begins at -50 will begin at -150.
  if (left > cutOut + 1 || right < width - cutOut - 1) return area;
  const float ends[] = {frame.fromScreen({std::min(left - cutOut, 0.f), 0}).x,
                        frame.fromScreen({std::max(right + cutOut, width), 0}).x};
  // Both ends go into both comparisons, since a mirrored frame swaps them.
  area.min.x = std::min({area.min.x, ends[0], ends[1]});
  area.max.x = std::max({area.max.x, ends[0], ends[1]});
  return area;
}
}

REGISTER_TYPE(Image)
void Image::describe(TypeBuilder<Image>& type) {
  type.base<FrameGraphic>();
  type.add<&Image::picture_>("picture");
  type.add<&Image::fill_>("fill");
  type.add<&Image::filling>("filling");
  type.add<&Image::keepsAspect>("keepsAspect");
  type.add<&Image::borderScale>("borderScale");
  type.add<&Image::fillCenter>("fillCenter");
  type.add<&Image::touchedAbove>("touchedAbove");
  type.add<&Image::setPicture>("setPicture");
  type.add<&Image::setFill>("setFill");
}

void Image::setPicture(std::shared_ptr<Picture> picture) {
  if (picture_ == picture) return;
  picture_ = std::move(picture);
  // preferredSize() depends on the picture, so the frame has to hear of a new one.
  if (Frame* const frame = Frame::of(object())) frame->contentChanged();
}

Vec2 Image::preferredSize(float) const {
  return picture_ ? picture_->size * InterfaceUnits : Vec2{};
}

Rect Image::area() const {
  const Rect room = rect();
  if (!keepsAspect || !shown()) return room;
  const Vec2 ratio = room.size() / shown()->size;
  // The smaller ratio lets the whole picture fit: 200 by 100 in a room of 300 by 300 has ratios
  // 1.5 and 3 and becomes 300 by 150.
  const Vec2 size = shown()->size * std::min(ratio.x, ratio.y);
  return {room.center() - size * 0.5f, room.center() + size * 0.5f};
}

void Image::draw(Painter& painter) {
  const Rect area = keepsAspect ? this->area() : reachingPastCutOuts(frame());
  const Matrix& place = object().matrix();
  painter.filled(place, area, filling, fill_, [&] {
    if (!shown()) {
      painter.rectangle(place, area, color());
    } else if (material && material->movesTexture()) {
      painter.tiled(*shown(), place, area, area.size() / material->scale, material->offset, color());
    } else if (shown()->sliced && !fillCenter) {
      drawBorder(painter);
    } else if (shown()->sliced) {
      painter.sliced(*shown(), place, area, color(), borderScale * InterfaceUnits);
    } else {
      painter.picture(*shown(), place, area, color());
    }
  });
}

void Image::drawBorder(Painter& painter) const {
  const float scale = borderScale * InterfaceUnits;
  const Picture::Border& border = shown()->border;
  const Rect outer = area();
  const Rect inner{outer.min + Vec2{border.left, border.bottom} * scale,
                   outer.max - Vec2{border.right, border.top} * scale};
  // The lower and upper strips take the full width and the side ones only the height between them.
  // Thus no corner is painted twice, which would show in a translucent picture.
  const Rect strips[] = {{outer.min, {outer.max.x, inner.min.y}},
                         {{outer.min.x, inner.max.y}, outer.max},
                         {{outer.min.x, inner.min.y}, {inner.min.x, inner.max.y}},
                         {{inner.max.x, inner.min.y}, {outer.max.x, inner.max.y}}};
  for (const Rect& strip : strips) {
    // The whole picture is drawn for each strip and clipped to it, which leaves out the centre.
    painter.pushClip(object().matrix().around(strip));
    painter.sliced(*shown(), object().matrix(), outer, color(), scale);
    painter.popClip();
  }
}

// In shares of the picture, from its lower left.
Vec2 Image::inPicture(Vec2 point) const {
  const Vec2 at = point - area().min, size = area().size();
  if (!shown()->sliced) return at / size;
  const float scale = borderScale * InterfaceUnits;
  const Picture::Border& border = shown()->border;
  const Vec2 own = shown()->size * scale;
  return {unstretched(at.x, size.x, own.x, border.left * scale, border.right * scale),
          unstretched(at.y, size.y, own.y, border.bottom * scale, border.top * scale)};
}

bool Image::touchedAt(Vec2 point) const {
  if (!rect().contains(point) || touchedAbove > 1) return false;
  if (touchedAbove <= 0 || !shown()) return true;
  // The fill is measured on the stretched area, before the borders are taken into account.
  if (!isFilledAt((point - area().min) / area().size(), filling, fill_)) return false;
  const Vec2 share = inPicture(point);
  const Rect &ink = shown()->ink, &inTexture = shown()->inTexture;
  if (!ink.contains(share)) return false;
  // The texture holds only the ink, so the share is first made relative to that: with ink from
  // 0.25 to 0.75, a share of 0.5 lands in the middle of inTexture.
  return shown()->texture->alphaAt(inTexture.min + inTexture.size() * ((share - ink.min) / ink.size())) >= touchedAbove;
}

}
