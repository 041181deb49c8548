/*
 * Draws a piece of ground: earth below a smooth line, a picture along its edge and things buried
 * in it. surface() bends the line through `points` once and keeps it until rebuild(); the collider
 * takes the same line. draw() calls surface() first, because the steps that lay and bury read
 * surface_ directly, and repeats those steps when the object's place version has changed. Their
 * results are in the object's own space but follow the world's grid, so a moved object needs new
 * ones.
 */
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
  // The line depends on the points alone and stays. Buried things hold bare pointers to pictures
  // of the profile they were laid for, so they have to be laid again before they are drawn.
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
  // The harmonic mean, which leans to the flatter side: 1 and 3 give 1.5. Opposite signs give 0,
  // which levels a peak or a dip, and the same test keeps the divisor from being 0.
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
  // From four points on, the first and last only give their neighbours a direction and aren't part
  // of the surface: of five points it passes through the middle three.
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
    // The more the ends bend away from the straight line, the more steps: 11 degrees at each end
    // give 22 * 1.5 / 5 = 6.6, so 6. A straight piece gets 1 and adds only b.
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
using Shape = std::vector<Vec2>;

// Keeps what lies beyond `limit` on one side of an axis.
Shape cut(const Shape& shape, float Vec2::* axis, float limit, float side) {
  Shape rest;
  for (std::size_t i = 0; i < shape.size(); ++i) {
    const Vec2 a = shape[i], b = shape[(i + 1) % shape.size()];
    // Positive is the side that is kept; a `side` of -1 turns it over. A corner right on the limit
    // counts as 0: it is kept, and no crossing is added beside it. From 1 to -3 the crossing lies
    // a quarter of the way along.
    const float inA = (a.*axis - limit) * side, inB = (b.*axis - limit) * side;
    if (inA >= 0) rest.push_back(a);
    if ((inA > 0 && inB < 0) || (inA < 0 && inB > 0)) rest.push_back(a + (b - a) * (inA / (inA - inB)));
  }
  return rest.size() < 3 ? Shape{} : rest;
}

float distanceTo(const std::vector<Vec2>& line, Vec2 point) {
  float nearest = std::numeric_limits<float>::max();
  for (std::size_t i = 1; i < line.size(); ++i) {
    const Vec2 along = line[i] - line[i - 1], way = point - line[i - 1];
    const float squared = along.squaredLength();
    const float share = squared > 0 ? clamp01(way.dot(along) / squared) : 0;
    nearest = std::min(nearest, (way - along * share).squaredLength());
  }
  return std::sqrt(nearest);
}
}

Color Ground::shadeAt(Vec2 place) const {
  const float shade = profile_->fade > 0 ? distanceTo(surface_, place) / profile_->fade : 1;
  return lerp(profile_->topColor, profile_->deepColor, shade);
}

// The texture hangs on the world's grid, so that it goes on from one piece to the next. The earth is cut into cells of
// that grid: none reaches over an edge of the texture, and each corner has its own shade.
void Ground::layEarth() {
  earth_.clear();
  earthIndices_.clear();
  const GroundProfile& profile = *profile_;
  const Vec2 tile = profile.fill ? profile.fill->size : Vec2{16, 16};
  const Rect inTexture = profile.fill ? profile.fill->inTexture : Rect{};
  constexpr float CellsATile = 4;
  const Vec2 cell = tile / CellsATile, origin = object().position();

  const auto add = [&](const Shape& shape, float column, float row) {
    // The corner of the texture's repeat that holds this cell: column 5 lies in repeat 1, and
    // column -1 in repeat -1, where a plain cast would give 0.
    const Vec2 corner{std::floor(column / CellsATile) * tile.x, std::floor(row / CellsATile) * tile.y};
    const int first = static_cast<int>(earth_.size());
    for (const Vec2 place : shape) {
      const Vec2 inTile = place + origin - corner, share{clamp01(inTile.x / tile.x), clamp01(inTile.y / tile.y)};
      earth_.push_back({place, inTexture.min + inTexture.size() * share, shadeAt(place)});
    }
    // A fan around the first corner is enough, since a cut parallelogram stays convex. Five
    // corners give 0 1 2, 0 2 3 and 0 3 4.
    for (int i = 2; i < static_cast<int>(shape.size()); ++i) {
      for (const int index : {0, i - 1, i}) earthIndices_.push_back(first + index);
    }
  };
  const Vec2 down{0, -profile.thickness};
  for (std::size_t i = 1; i < surface_.size(); ++i) {
    const Vec2 a = surface_[i - 1], b = surface_[i];
    const Shape column{a, b, b + down, a + down};
    const Rect bounds = Rect{a, a}.with({b, b}).with({a + down, a + down}).with({b + down, b + down});
    for (float x = std::floor((bounds.min.x + origin.x) / cell.x); x * cell.x - origin.x < bounds.max.x; ++x) {
      const float left = x * cell.x - origin.x;
      const Shape strip = cut(cut(column, &Vec2::x, left, 1), &Vec2::x, left + cell.x, -1);
      for (float y = std::floor((bounds.min.y + origin.y) / cell.y); y * cell.y - origin.y < bounds.max.y; ++y) {
        const float bottom = y * cell.y - origin.y;
        const Shape part = cut(cut(strip, &Vec2::y, bottom, 1), &Vec2::y, bottom + cell.y, -1);
        if (!part.empty()) add(part, x, y);
      }
    }
  }
}

void Ground::layEdge() {
  edge_.clear();
  if (!profile_->edge) return;
  const Picture& picture = *profile_->edge;
  const Vec2 size = picture.size * profile_->edgeScale;
  cutLine(surface_, false, size.x, [&](float) { return size.y; }, [](float) { return Color{}; }, edge_);
  if (edge_.empty()) return;
  // The edge's picture begins and ends where the world's grid of pictures wants it, so that the next piece of ground
  // goes on with it.
  const float start = (surface_.front().x + object().position().x) / size.x;
  const float straight = (surface_.back().x - surface_.front().x) / size.x, length = edge_.back().along;
  // Only whole pictures may be added to the straight length, or the end would miss the grid. With
  // 3.4 pictures straight and 4.1 along the line, round(0.7) adds 1, and 4.4 are spread over the
  // line. The lower limit keeps the result above 0 where the ground hardly advances in x.
  const float fitted = std::max(straight + std::round(length - straight), 0.01f);
  for (BandCut& cut : edge_) {
    cut.along = start + cut.along * fitted / length;
    const Vec2 middle = (cut.bottom + cut.top) * 0.5f, across = cut.top - cut.bottom;
    // A pivot.y of 0.25 puts a quarter of the picture below the middle of the cut and three
    // quarters above it.
    cut.bottom = middle - across * picture.pivot.y;
    cut.top = middle + across * (1 - picture.pivot.y);
  }
}

// Each place of the world has its thing, so that whoever drives back finds it again. Where a piece of ground ends or
// dips there may be no room for one.
void Ground::buryThings() {
  buried_.clear();
  const auto& things = profile_->buried;
  if (things.empty()) return;
  constexpr float Apart = 22, Stray = 9, Cover = 1.2f, Deepest = 4.5f;  // units
  const auto scattered = [](float spot, float step) { return spot * step - std::floor(spot * step); };
  const float origin = object().position().x, left = surface_.front().x, right = surface_.back().x;
  std::size_t under = 1;  // the end of that part of the surface below which it lies
  for (float spot = std::floor((left + origin) / Apart); spot * Apart - origin < right; ++spot) {
    // Spot 3 strays by 9 * 0.242, about 2.2 units. A stray stays below 9, so neighbours are more
    // than 13 apart and x rises from spot to spot, which lets `under` move forward only.
    const float x = spot * Apart + Stray * scattered(spot, 0.414f) - origin, count = static_cast<float>(things.size());
    // This counts round below zero too: with three things, spot -1 takes number 2.
    const auto& thing = things[static_cast<std::size_t>(spot - std::floor(spot / count) * count)];
    const float room = thing->size.length() / 2 + Cover;
    // Besides leaving room at the ends, this makes the search below stop in time: the surface's
    // last point lies to the right of x.
    if (x - room < left || x + room > right) continue;
    while (surface_[under].x < x) ++under;
    const Vec2 a = surface_[under - 1], b = surface_[under];
    const float above = lerp(a.y, b.y, (x - a.x) / (b.x - a.x));
    const Vec2 place{x, above - room - Deepest * scattered(spot, 0.618f)};
    if (distanceTo(surface_, place) >= room) buried_.push_back({thing.get(), place, shadeAt(place)});
  }
}

void Ground::draw(Painter& painter) {
  if (!profile_ || surface().empty()) return;
  if (builtFor_ != object().placeVersion()) {
    layEarth();
    layEdge();
    buryThings();
    builtFor_ = object().placeVersion();
  }
  const Matrix& place = object().matrix();
  const bool tinted = color() != Color{};
  if (tinted) painter.pushTint(color());
  painter.triangles(profile_->fill ? profile_->fill->texture.get() : nullptr, earth_, earthIndices_, place);
  for (const Buried& thing : buried_) {
    painter.picture(*thing.picture, place * Matrix{.origin = thing.place}, thing.picture->size, thing.color);
  }
  // The edge comes last and so lies over the earth and what is buried; without a picture for it
  // there are no cuts.
  drawBand(painter, profile_->edge.get(), material.get(), edge_, place);
  if (tinted) painter.popTint();
}

}
