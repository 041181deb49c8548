#include "engine/drawing/Ground.h"

#include "engine/Object.h"
#include "engine/physics/GroundCollider.h"

namespace engine {

REGISTER_TYPE(Ground)
void Ground::describe(TypeBuilder<Ground>& type) {
  type.base<Graphic>();
  type.add<&Ground::points>("points");
  type.add<&Ground::profile_>("profile");
  type.add<&Ground::setProfile>("setProfile");
  type.add<&Ground::rebuild>("rebuild");
  type.add<&Ground::rebuildCollider>("rebuildCollider");
}

void Ground::setProfile(std::shared_ptr<GroundProfile> profile) {
  profile_ = std::move(profile);
  builtFor_ = 0;
}

void Ground::rebuild() {
  surface_.clear();
  builtFor_ = 0;
}

void Ground::rebuildCollider() {
  Ref<GroundCollider> collider = object().get<GroundCollider>();
  if (!collider) collider = &object().add<GroundCollider>();
  collider->setPoints(surface());
}

namespace {
// How steep the surface passes a point, so that it never rises above or falls below its neighbours.
float slope(float before, float after) {
  return before * after <= 0 ? 0 : 2 * before * after / (before + after);
}

Vec2 slopeAt(std::span<const Vec2> points, std::size_t i) {
  const Vec2 before = i > 0 ? (points[i] - points[i - 1]).normalized() : Vec2{};
  const Vec2 after = i + 1 < points.size() ? (points[i + 1] - points[i]).normalized() : Vec2{};
  if (before == Vec2{}) return after;
  if (after == Vec2{}) return before;
  return {slope(before.x, after.x), slope(before.y, after.y)};
}

Vec2 curve(Vec2 a, Vec2 slopeA, Vec2 b, Vec2 slopeB, float t) {
  const float s = t * t * (3 - 2 * t);
  return a + (b - a) * s + slopeA * (t * (1 - t) * (1 - t)) - slopeB * (t * t * (1 - t));
}
}

const std::vector<Vec2>& Ground::surface() const {
  if (!surface_.empty() || points.size() < 2) return surface_;
  const std::size_t first = points.size() < 4 ? 0 : 1, last = points.size() - 1 - first;
  surface_.push_back(points[first]);
  for (std::size_t i = first; i < last; ++i) {
    const Vec2 a = points[i], b = points[i + 1];
    const float length = a.distance(b);
    if (length == 0) continue;
    const Vec2 slopeA = slopeAt(points, i), slopeB = slopeAt(points, i + 1);
    const Vec2 straight = (b - a) / length;
    constexpr float DegreesAStep = 5;
    const auto bend = [straight](Vec2 slope) {
      return std::abs(std::atan2(straight.cross(slope), straight.dot(slope))) * RadiansToDegrees;
    };
    const int steps = std::clamp(static_cast<int>((bend(slopeA) + bend(slopeB)) * 1.5f / DegreesAStep), 1, 24);
    for (int step = 1; step < steps; ++step) {
      surface_.push_back(
          curve(a, slopeA * length, b, slopeB * length, static_cast<float>(step) / static_cast<float>(steps)));
    }
    surface_.push_back(b);
  }
  return surface_;
}

std::optional<Rect> Ground::bounds() const {
  if (surface().empty()) return Rect{object().position(), object().position()};
  Rect bounds{surface_[0], surface_[0]};
  for (const Vec2 point : surface_) bounds = bounds.with({point, point});
  bounds.min.y -= profile_ ? profile_->thickness : 0;
  bounds.max.y += profile_ && profile_->edge ? profile_->edge->size.y * profile_->edgeScale : 0;
  return object().matrix().around(bounds);
}

namespace {
struct Corner {
  Vec2 place;
  float depth;
};
using Shape = std::vector<Corner>;

// Keeps what lies beyond `limit` on one side.
template <class Measure>
Shape cut(const Shape& shape, float limit, float side, const Measure& measure) {
  Shape rest;
  for (std::size_t i = 0; i < shape.size(); ++i) {
    const Corner &a = shape[i], &b = shape[(i + 1) % shape.size()];
    const float inA = (measure(a) - limit) * side, inB = (measure(b) - limit) * side;
    if (inA >= 0) rest.push_back(a);
    if ((inA > 0 && inB < 0) || (inA < 0 && inB > 0)) {
      const float t = inA / (inA - inB);
      rest.push_back({a.place + (b.place - a.place) * t, a.depth + (b.depth - a.depth) * t});
    }
  }
  return rest.size() < 3 ? Shape{} : rest;
}
}

// The texture hangs on the world's grid, so that it goes on from one piece to the next. Each part of the earth lies
// within one repetition of the texture.
void Ground::layEarth() {
  earth_.clear();
  earthIndices_.clear();
  const GroundProfile& profile = *profile_;
  const Vec2 tile = profile.fill ? profile.fill->size : Vec2{1e6f, 1e6f};
  const Vec2 origin = object().position();
  const auto x = [&](const Corner& corner) { return (corner.place.x + origin.x) / tile.x; };
  const auto y = [&](const Corner& corner) { return (corner.place.y + origin.y) / tile.y; };
  const auto depth = [](const Corner& corner) { return corner.depth; };

  const auto add = [&](const Shape& shape, Vec2 corner) {
    const int first = static_cast<int>(earth_.size());
    for (const Corner& point : shape) {
      const Vec2 share{clamp01(x(point) - corner.x), clamp01(y(point) - corner.y)};
      const Rect inTexture = profile.fill ? profile.fill->inTexture : Rect{};
      const float shade = profile.fade > 0 ? point.depth / profile.fade : 1;
      earth_.push_back(
          {point.place, inTexture.min + inTexture.size() * share, lerp(profile.topColor, profile.deepColor, shade)});
    }
    for (int i = 2; i < static_cast<int>(shape.size()); ++i) {
      for (const int index : {0, i - 1, i}) earthIndices_.push_back(first + index);
    }
  };
  const auto addTiles = [&](const Shape& shape) {
    if (shape.empty()) return;
    const auto [left, right] =
        std::minmax_element(shape.begin(), shape.end(), [&](auto& a, auto& b) { return x(a) < x(b); });
    const auto [low, high] =
        std::minmax_element(shape.begin(), shape.end(), [&](auto& a, auto& b) { return y(a) < y(b); });
    const float lastColumn = x(*right), lowest = y(*low), highest = y(*high);
    for (float column = std::floor(x(*left)); column < lastColumn; ++column) {
      const Shape strip = cut(cut(shape, column, 1, x), column + 1, -1, x);
      for (float row = std::floor(lowest); row < highest; ++row) {
        const Shape part = cut(cut(strip, row, 1, y), row + 1, -1, y);
        if (!part.empty()) add(part, {column, row});
      }
    }
  };
  const Vec2 down{0, -profile.thickness};
  for (std::size_t i = 1; i < surface_.size(); ++i) {
    const Vec2 a = surface_[i - 1], b = surface_[i];
    const Shape column{{a, 0}, {b, 0}, {b + down, profile.thickness}, {a + down, profile.thickness}};
    addTiles(cut(column, profile.fade, -1, depth));
    addTiles(cut(column, profile.fade, 1, depth));
  }
}

void Ground::layEdge() {
  edge_.clear();
  if (!profile_->edge) return;
  const Picture& picture = *profile_->edge;
  const Vec2 size = picture.size * profile_->edgeScale;
  cutLine(
      surface_, false, size.x, [&](float) { return size.y; }, [](float) { return Color{}; }, edge_);
  if (edge_.empty()) return;
  // It begins and ends where the world's grid of pictures wants it, so the next piece goes on with it.
  const float start = (surface_.front().x + object().position().x) / size.x;
  const float straight = (surface_.back().x - surface_.front().x) / size.x, length = edge_.back().along;
  const float fitted = std::max(straight + std::round(length - straight), 0.01f);
  for (BandCut& cut : edge_) {
    cut.along = start + cut.along * fitted / length;
    const Vec2 middle = (cut.bottom + cut.top) * 0.5f, across = cut.top - cut.bottom;
    cut.bottom = middle - across * picture.pivot.y;
    cut.top = middle + across * (1 - picture.pivot.y);
  }
}

void Ground::draw(Painter& painter) {
  if (!profile_ || surface().empty()) return;
  if (builtFor_ != object().placeVersion()) {
    layEarth();
    layEdge();
    builtFor_ = object().placeVersion();
  }
  const Matrix& place = object().matrix();
  const bool tinted = color() != Color{};
  if (tinted) painter.pushTint(color());
  painter.triangles(profile_->fill ? profile_->fill->texture.get() : nullptr, earth_, earthIndices_, place);
  drawBand(painter, profile_->edge.get(), material.get(), edge_, place);
  if (tinted) painter.popTint();
}

}
