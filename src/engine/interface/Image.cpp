#include "engine/interface/Image.h"

#include "engine/drawing/Painter.h"
#include "engine/Object.h"

namespace engine {

REGISTER_TYPE(Image)
void Image::describe(TypeBuilder<Image>& type) {
  type.base<FrameGraphic>();
  type.add<&Image::picture_>("picture");
  type.add<&Image::fill_>("fill");
  type.add<&Image::fillFrom>("fillFrom");
  type.add<&Image::keepsAspect>("keepsAspect");
  type.add<&Image::borderScale>("borderScale");
  type.add<&Image::touchedAbove>("touchedAbove");
  type.add<&Image::setPicture>("setPicture");
  type.add<&Image::setFill>("setFill");
}

namespace {
// A part of the frame and what is drawn there.
struct Patch {
  Rect area;
  Rect inTexture;
};

Vec2 between(Rect r, Vec2 share) {
  return r.min + (r.max - r.min) * share;
}

// Keeps the part of a patch between two shares of its sides.
Patch cut(const Patch& patch, Vec2 from, Vec2 to) {
  return {{between(patch.area, from), between(patch.area, to)},
          {between(patch.inTexture, from), between(patch.inTexture, to)}};
}

std::vector<Patch> patchesOf(const Picture& picture, Rect area, float borderScale) {
  const Vec2 size = area.size();
  const Rect ink{area.min + size * picture.ink.min, area.min + size * picture.ink.max};
  if (!picture.sliced) return {{ink, picture.inTexture}};

  // Borders that are wider than the frame meet in its middle.
  const Vec2 pictureSize = picture.size;
  const auto lines = [&](float start, float length, float low, float high) {
    const float fits = std::min(1.0f, length / std::max(0.001f, (low + high) * borderScale));
    return std::array{start, start + low * borderScale * fits, start + length - high * borderScale * fits,
                      start + length};
  };
  const auto& border = picture.border;
  const std::array x = lines(area.min.x, size.x, border.left, border.right);
  const std::array y = lines(area.min.y, size.y, border.bottom, border.top);
  // The same lines in the texture, whose ink may be smaller than the picture.
  const auto inInk = [](float share, float min, float max) { return clamp01((share - min) / (max - min)); };
  const std::array sharesX{0.0f, border.left / pictureSize.x, 1 - border.right / pictureSize.x, 1.0f};
  const std::array sharesY{0.0f, border.bottom / pictureSize.y, 1 - border.top / pictureSize.y, 1.0f};

  std::vector<Patch> patches;
  for (std::size_t column = 0; column < 3; ++column) {
    for (std::size_t row = 0; row < 3; ++row) {
      const Rect part{{x[column], y[row]}, {x[column + 1], y[row + 1]}};
      if (part.size().x <= 0 || part.size().y <= 0) continue;
      const auto inTexture = [&](std::size_t c, std::size_t r) {
        return between(picture.inTexture, {inInk(sharesX[c], picture.ink.min.x, picture.ink.max.x),
                                           inInk(sharesY[r], picture.ink.min.y, picture.ink.max.y)});
      };
      patches.push_back({part, {inTexture(column, row), inTexture(column + 1, row + 1)}});
    }
  }
  return patches;
}

void drawPatch(Painter& painter, Texture* texture, const Matrix& place, const Patch& patch, Color color) {
  const auto& [area, inTexture] = patch;
  const Vertex vertices[] = {{place.point(area.min), inTexture.min, color},
                             {place.point({area.max.x, area.min.y}), {inTexture.max.x, inTexture.min.y}, color},
                             {place.point(area.max), inTexture.max, color},
                             {place.point({area.min.x, area.max.y}), {inTexture.min.x, inTexture.max.y}, color}};
  static constexpr int Corners[] = {0, 1, 2, 2, 3, 0};
  painter.triangles(texture, vertices, Corners);
}

// The part of a patch that lies between two values along an axis.
std::optional<Patch> cutAlong(const Patch& patch, int axis, float from, float to) {
  const float low = axis == 0 ? patch.area.min.x : patch.area.min.y;
  const float high = axis == 0 ? patch.area.max.x : patch.area.max.y;
  const float a = clamp01((from - low) / (high - low)), b = clamp01((to - low) / (high - low));
  if (b <= a) return std::nullopt;
  return axis == 0 ? cut(patch, {a, 0}, {b, 1}) : cut(patch, {0, a}, {1, b});
}

// A sector of a patch about the middle of the whole, as a fan of triangles.
void drawSector(Painter& painter, Texture* texture, const Matrix& place, const Patch& patch, float share,
                bool clockwise, Color color) {
  const Vec2 size = patch.area.size();
  const Vec2 middle{0.5f, 0.5f};
  // From the top through the corners, in shares of the patch.
  std::vector<Vec2> rim{{0.5f, 1}};
  const float end = share * 360;
  const auto onEdge = [&](float degrees) {
    const Vec2 way{std::sin(degrees * DegreesToRadians), std::cos(degrees * DegreesToRadians)};
    const float reach = 0.5f / std::max(std::abs(way.x), std::abs(way.y));
    return middle + way * reach;
  };
  for (const float corner : {45.0f, 135.0f, 225.0f, 315.0f}) {
    if (corner < end) rim.push_back(onEdge(corner));
  }
  rim.push_back(onEdge(end));
  std::vector<Vertex> vertices;
  const auto add = [&](Vec2 at) {
    if (!clockwise) at.x = 1 - at.x;
    vertices.push_back({place.point(patch.area.min + size * at), between(patch.inTexture, at), color});
  };
  add(middle);
  for (const Vec2 at : rim) add(at);
  std::vector<int> indices;
  for (int i = 1; i + 1 < static_cast<int>(vertices.size()); ++i) indices.insert(indices.end(), {0, i, i + 1});
  painter.triangles(texture, vertices, indices);
}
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
  constexpr float Nothing = 0.001f;
  if (fill_ < Nothing) return;
  const Rect area = this->area();
  const Matrix& place = object().matrix();
  const std::vector<Patch> patches =
      shown() ? patchesOf(*shown(), area, borderScale * InterfaceUnits) : std::vector<Patch>{{area, {}}};
  Texture* const texture = shown() ? shown()->texture.get() : nullptr;
  for (const Patch& patch : patches) {
    if (fill_ >= 1) {
      drawPatch(painter, texture, place, patch, color());
      continue;
    }
    if (fillFrom == FillFrom::Clock || fillFrom == FillFrom::CounterClock) {
      drawSector(painter, texture, place, patch, fill_, fillFrom == FillFrom::Clock, color());
      continue;
    }
    const int axis = fillFrom == FillFrom::Left || fillFrom == FillFrom::Right ? 0 : 1;
    const bool fromLow = fillFrom == FillFrom::Left || fillFrom == FillFrom::Bottom;
    const float low = axis == 0 ? area.min.x : area.min.y, high = axis == 0 ? area.max.x : area.max.y;
    const float edge = fromLow ? lerp(low, high, fill_) : lerp(high, low, fill_);
    const auto part = fromLow ? cutAlong(patch, axis, low, edge) : cutAlong(patch, axis, edge, high);
    if (part) drawPatch(painter, texture, place, *part, color());
  }
}

bool Image::touchedAt(Vec2 point) const {
  if (touchedAbove <= 0 || !shown()) return rect().contains(point);
  if (touchedAbove > 1) return false;
  for (const Patch& patch : patchesOf(*shown(), area(), borderScale * InterfaceUnits)) {
    if (!patch.area.contains(point)) continue;
    const Vec2 at = between(patch.inTexture, (point - patch.area.min) / patch.area.size());
    return shown()->texture->alphaAt(at) >= touchedAbove;
  }
  return false;
}

}
