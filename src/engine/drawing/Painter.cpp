/*
 * Gathers triangles into batches by texture and blend and hands them to SDL at a flush. Each
 * drawing method first calls `use` to get the right batch, then appends corners that are already
 * in the device's pixels and tinted, so a later change of view or tint doesn't reach them. The
 * clip is state of the device instead, which is why pushing or popping one flushes first. Finished
 * batches join earlier ones where the order of overlapping parts allows it.
 */
#include "engine/drawing/Painter.h"

#include <SDL.h>

#include "engine/drawing/GraphicsDevice.h"
#include "engine/Log.h"

namespace engine {

// The size has to be set before the view, which needs its height. Batches still open are dropped,
// not drawn.
void Painter::begin(Vec2 size) {
  size_ = size;
  open_ = 0;
  setView({});
}

void Painter::setView(const Matrix& toPixels) {
  view_ = toPixels;
  // Turns y over for the device: at a height of 600, a point at y 100 comes to 500.
  toDevice_ = Matrix{{1, 0}, {0, -1}, {0, size_.y}} * toPixels;
}

Rect Painter::visible() const {
  // Clips are kept in pixels from the lower left, as the view yields them, so the way back is
  // through `view_` and not `toDevice_`.
  return view_.inverse().around(clips_.empty() ? Rect{{}, size_} : clips_.back());
}

std::uint32_t Painter::packed(Color color) const {
  if (!tints_.empty()) color = color * tints_.back();
  const auto byte = [](float part) { return static_cast<std::uint32_t>(clamp01(part) * 255 + 0.5f); };
  // Red goes into the lowest byte, so on a little-endian machine the bytes lie in memory in the
  // order of SDL_Color, as which `handOver` passes them.
  return byte(color.r) | byte(color.g) << 8 | byte(color.b) << 16 | byte(color.a) << 24;
}

namespace {
// Also bounds how far `joinEarlier` has to search.
constexpr std::size_t MostBatches = 32;  // open at a time
}

// All that is drawn next goes into the last batch.
void Painter::use(Texture* texture) {
  if (open_ > 0) {
    const Batch& last = batches_[open_ - 1];
    if (last.texture == texture && last.blend == wantedBlend_) return;
    joinEarlier();
  }
  // `joinEarlier` may have freed a place by now; if not, a flush empties the list and the new
  // batch becomes the first.
  if (open_ == MostBatches) flush();
  if (open_ == batches_.size()) batches_.emplace_back();
  Batch& batch = batches_[open_++];
  batch.texture = texture;
  batch.blend = wantedBlend_;
  batch.corners.clear();
  batch.indices.clear();
  batch.touched = {};
  batch.seen = 0;
}

// Marks the box around each triangle, which may cover too many fields but not too few, so
// `joinEarlier` can miss a chance to merge but won't upset the order. `seen` lets it go on where
// it stopped.
void Painter::touch(Batch& batch) const {
  const auto field = [](float place, float length) { return std::clamp(static_cast<int>(place / length * 64), 0, 63); };
  for (; batch.seen < batch.indices.size(); batch.seen += 3) {
    const auto corner = [&](std::size_t i) {
      return batch.corners[static_cast<std::size_t>(batch.indices[batch.seen + i])];
    };
    const Corner a = corner(0), b = corner(1), c = corner(2);
    const int left = field(std::min({a.x, b.x, c.x}), size_.x), right = field(std::max({a.x, b.x, c.x}), size_.x);
    const int top = field(std::min({a.y, b.y, c.y}), size_.y), bottom = field(std::max({a.y, b.y, c.y}), size_.y);
    // For fields 2 to 4 the shift by 61 leaves three bits, which move up to bits 2, 3 and 4. A
    // full row shifts by 0, so there is never a shift by 64.
    const std::uint64_t columns = (~std::uint64_t{0} >> (63 - (right - left))) << left;
    for (int row = top; row <= bottom; ++row) batch.touched[static_cast<std::size_t>(row)] |= columns;
  }
}

// Merges the finished batch into an earlier one of its kind, unless something drawn in between lies under it. Light
// adds up in any order, so it may pass other light.
void Painter::joinEarlier() {
  Batch& last = batches_[open_ - 1];
  touch(last);
  // Starts at the batch before the last. The fields of all these are up to date, since each was
  // touched when it was finished.
  for (std::size_t i = open_ - 1; i-- > 0;) {
    Batch& earlier = batches_[i];
    // Asked before the overlap, because what is appended to a batch still lies above all that was
    // in it. Only a batch of another kind can block the way.
    if (earlier.suits(last)) {
      const int first = static_cast<int>(earlier.corners.size());
      earlier.corners.insert(earlier.corners.end(), last.corners.begin(), last.corners.end());
      for (const int index : last.indices) earlier.indices.push_back(first + index);
      for (std::size_t row = 0; row < last.touched.size(); ++row) earlier.touched[row] |= last.touched[row];
      earlier.seen = earlier.indices.size();
      --open_;
      return;
    }
    if (earlier.blend == Blend::Shine && last.blend == Blend::Shine) continue;
    std::uint64_t common = 0;
    for (std::size_t row = 0; row < last.touched.size(); ++row) common |= earlier.touched[row] & last.touched[row];
    if (common) return;
  }
}

// Only `quad` heeds `sides_`, so these triangles aren't cut inside `filled`.
void Painter::triangles(Texture* texture, std::span<const Vertex> vertices, std::span<const int> indices,
                        const Matrix& place) {
  use(texture);
  Batch& batch = batches_[open_ - 1];
  const Matrix toPixels = toDevice_ * place;
  // The caller's indices count from its own vertices: in a batch that holds 8 corners already,
  // index 0 becomes 8.
  const int first = static_cast<int>(batch.corners.size());
  for (const Vertex& vertex : vertices) {
    const Vec2 at = toPixels.point(vertex.position);
    batch.corners.push_back({at.x, at.y, packed(vertex.color), vertex.texture.x, vertex.texture.y});
  }
  for (const int index : indices) batch.indices.push_back(first + index);
}

// `place` leads to the device's pixels. What can't be seen is left out, so that its texture needn't be read either.
void Painter::quad(const Matrix& place, Rect area, Rect inTexture, std::uint32_t color) {
  const Rect seen = clips_.empty() ? Rect{{}, size_} : clips_.back(), covered = place.around(area);
  // The clip counts y from below, the covered area from above: at a height of 600, a clip from 100
  // to 200 lies at 400 to 500 on the device.
  if (covered.max.x <= seen.min.x || covered.min.x >= seen.max.x || covered.max.y <= size_.y - seen.max.y ||
      covered.min.y >= size_.y - seen.min.y) {
    return;
  }
  // Relies on the caller having called `use` for this texture.
  Batch& batch = batches_[open_ - 1];
  const int first = static_cast<int>(batch.corners.size());
  const Vec2 origin = place.point(area.min);
  const Vec2 right = place.xAxis * (area.max.x - area.min.x);
  const Vec2 up = place.yAxis * (area.max.y - area.min.y);
  const auto [u0, v0] = inTexture.min;
  const auto [u1, v1] = inTexture.max;
  batch.corners.push_back({origin.x, origin.y, color, u0, v0});
  batch.corners.push_back({origin.x + right.x, origin.y + right.y, color, u1, v0});
  batch.corners.push_back({origin.x + right.x + up.x, origin.y + right.y + up.y, color, u1, v1});
  batch.corners.push_back({origin.x + up.x, origin.y + up.y, color, u0, v1});
  // Before any index is added, since `cutQuad` takes the four corners off again and writes indices
  // for what is left.
  if (!sides_.empty()) return cutQuad(batch.corners.size() - 4);
  for (const int corner : {0, 1, 2, 0, 2, 3}) batch.indices.push_back(first + corner);
}

// Cuts the last quad to what lies on the kept side of every line in `sides_`.
void Painter::cutQuad(std::size_t firstCorner) {
  Batch& batch = batches_[open_ - 1];
  std::vector<Corner> shape(batch.corners.begin() + static_cast<std::ptrdiff_t>(firstCorner), batch.corners.end());
  batch.corners.resize(firstCorner);
  // Each line cuts what the one before left over. A convex shape stays convex under this, which
  // the fan of triangles below depends on.
  for (const Side& side : sides_) {
    std::vector<Corner> rest;
    for (std::size_t i = 0; i < shape.size(); ++i) {
      const Corner &a = shape[i], &b = shape[(i + 1) % shape.size()];
      const float inA = side.inward.dot(Vec2{a.x, a.y} - side.point);
      const float inB = side.inward.dot(Vec2{b.x, b.y} - side.point);
      if (inA >= 0) rest.push_back(a);
      // With both ends on the same side there is no crossing, and past this point `inA - inB`
      // can't be zero.
      if ((inA >= 0) == (inB >= 0)) continue;
      // With `inA` 3 and `inB` -1 the edge crosses at 0.75 of the way from `a` to `b`; place and
      // texture are blended alike, so the picture isn't distorted.
      const float t = inA / (inA - inB);
      rest.push_back(
          {a.x + (b.x - a.x) * t, a.y + (b.y - a.y) * t, a.color, a.u + (b.u - a.u) * t, a.v + (b.v - a.v) * t});
    }
    shape = std::move(rest);
  }
  const int first = static_cast<int>(batch.corners.size());
  batch.corners.insert(batch.corners.end(), shape.begin(), shape.end());
  // Five corners give the triangles 0 1 2, 0 2 3 and 0 3 4. A shape that was cut away entirely
  // gives none.
  for (int i = 2; i < static_cast<int>(shape.size()); ++i) {
    for (const int corner : {0, i - 1, i}) batch.indices.push_back(first + corner);
  }
}

// Cuts by half planes that `quad` applies while `draw` runs. `draw` may be called twice for a
// dial, so it has to draw the same each time.
void Painter::filled(const Matrix& place, Rect area, Filling filling, float amount, const std::function<void()>& draw) {
  if (amount >= 1) return draw();
  if (amount <= 0) return;
  const Matrix toPixels = toDevice_ * place;
  const auto side = [&toPixels](Vec2 point, Vec2 inward) {
    // Upright to the line on the device, also where the place is skewed.
    const Vec2 along = toPixels.direction({-inward.y, inward.x}), up{-along.y, along.x};
    // The device's turned y or a mirrored place can make the upright point outward; comparing it
    // with the converted `inward` picks the side to keep.
    return Side{toPixels.point(point), up.dot(toPixels.direction(inward)) < 0 ? -up : up};
  };
  // `sides_` is replaced and then cleared, not stacked, so `draw` must not call `filled` itself.
  const auto drawWithin = [&](std::initializer_list<Side> sides) {
    sides_ = sides;
    draw();
    sides_.clear();
  };
  // For an area from 0 to 10 and an amount of 0.3, `reach` is at 3 and `rest` at 7: Right keeps
  // what is below 3, Left what is above 7.
  const Vec2 reach = area.min + area.size() * amount, rest = area.max - area.size() * amount;
  if (filling == Filling::Right) return drawWithin({side(reach, {-1, 0})});
  if (filling == Filling::Left) return drawWithin({side(rest, {1, 0})});
  if (filling == Filling::Up) return drawWithin({side(reach, {0, -1})});
  if (filling == Filling::Down) return drawWithin({side(rest, {0, 1})});

  const float turn = filling == Filling::Clockwise ? -1 : 1;
  const Vec2 center = area.center();
  const Side afterStart = side(center, {-turn, 0});
  // Clockwise at 0.25, `afterStart` keeps the right half and this the upper one, which leaves the
  // upper right quarter.
  const Side beforeEnd = side(center, Vec2{turn, 0}.turned(turn * 360 * amount));
  if (amount < 0.5f) return drawWithin({afterStart, beforeEnd});
  // Past one half the wedge is no longer convex and can't be what several half planes have in
  // common, so the first half is drawn whole and the remainder separately. At exactly 0.5 the
  // first is enough.
  drawWithin({afterStart});
  if (amount > 0.5f) drawWithin({side(center, {turn, 0}), beforeEnd});
}

void Painter::tiled(const Picture& picture, const Matrix& place, Rect area, Vec2 tile, Vec2 offset, Color color) {
  // A tile without length would never bring the loops below to their end.
  if (tile.x <= 0 || tile.y <= 0) return;
  use(picture.texture.get());
  const Matrix toPixels = toDevice_ * place;
  const std::uint32_t paint = packed(color);
  // The first tile begins at or before the edge of the area: with an offset of 1.25 it is number
  // 1, a quarter of a tile outside.
  const Vec2 first{std::floor(offset.x), std::floor(offset.y)};
  for (float row = first.y;; ++row) {
    const float bottom = area.min.y + (row - offset.y) * tile.y;
    if (bottom >= area.max.y) break;
    for (float column = first.x;; ++column) {
      const float left = area.min.x + (column - offset.x) * tile.x;
      if (left >= area.max.x) break;
      const Rect ink{Vec2{left, bottom} + picture.ink.min * tile, Vec2{left, bottom} + picture.ink.max * tile};
      // Every tile is a quad of its own, cut to the area here, because texture coordinates beyond
      // 1 can't be used to repeat the picture.
      const Rect part{{std::max(ink.min.x, area.min.x), std::max(ink.min.y, area.min.y)},
                      {std::min(ink.max.x, area.max.x), std::min(ink.max.y, area.max.y)}};
      // Also keeps a picture without ink from dividing by zero below.
      if (part.min.x >= part.max.x || part.min.y >= part.max.y) continue;
      const auto inTexture = [&](Vec2 point) {
        const Vec2 share{(point.x - ink.min.x) / ink.size().x, (point.y - ink.min.y) / ink.size().y};
        return picture.inTexture.min + picture.inTexture.size() * share;
      };
      quad(toPixels, part, {inTexture(part.min), inTexture(part.max)}, paint);
    }
  }
}

void Painter::picture(const Picture& picture, const Matrix& place, Rect area, Color color) {
  const Vec2 size = area.size();
  const Matrix toPixels = toDevice_ * place;
  // Pixels on the device for each pixel of the picture, by height: 2 units at 100 pixels per unit,
  // shown 50 pixels high, give 0.25. A negative height mirrors, hence the absolute value.
  const float scale = toPixels.yAxis.length() * size.y / (picture.size.y * picture.pixelsPerUnit);
  use(&picture.texture->drawnAt(std::abs(scale)));
  const Rect ink{area.min + picture.ink.min * size, area.min + picture.ink.max * size};
  quad(toPixels, ink, picture.inTexture, packed(color));
}

void Painter::rectangle(const Matrix& place, Rect area, Color color) {
  use(nullptr);
  quad(toDevice_ * place, area, {}, packed(color));
}

namespace {
// One axis of a 9-slice. Lengths are in the units of the place where it is drawn.
struct SlicedAxis {
  float start, end;               // of the area that it fills
  float own;                      // the length of the picture at its own size
  float low, high;                // its borders, which aren't stretched
  float inkLow, inkHigh;          // the part of the picture that isn't clear, in shares of it
  float textureLow, textureHigh;  // where that part lies in the texture
};

// Where the four lines lie that bound the three parts of the axis, and where they lie in the texture.
struct Lines {
  std::array<float, 4> at;
  std::array<float, 4> inTexture;

  explicit Lines(const SlicedAxis& axis) {
    const auto& [start, end, own, low, high, inkLow, inkHigh, textureLow, textureHigh] = axis;
    // Too small for both corners: they share what there is.
    const float fit = low + high > end - start && low + high > 0 ? (end - start) / (low + high) : 1;
    // Takes a place in the picture to the texture, which holds only the ink. With a length of 20,
    // ink from 0.1 to 0.9 and a border of 6, the share is 0.3 and lies a quarter of the way
    // through the ink.
    const auto texture = [&axis](float place) {
      const float share = axis.own > 0 ? place / axis.own : 0;
      const float ofInk = (std::clamp(share, axis.inkLow, axis.inkHigh) - axis.inkLow) / (axis.inkHigh - axis.inkLow);
      return axis.textureLow + ofInk * (axis.textureHigh - axis.textureLow);
    };
    // The outer lines move in by the clear margins. When the borders had to shrink, the two inner
    // lines meet and the middle part vanishes.
    at = {start + inkLow * own * fit, start + low * fit, end - high * fit, end - (1 - inkHigh) * own * fit};
    inTexture = {textureLow, texture(low), texture(own - high), textureHigh};
  }
};
}

void Painter::sliced(const Picture& picture, const Matrix& place, Rect area, Color color, float borderScale) {
  use(picture.texture.get());
  const Matrix toPixels = toDevice_ * place;
  const std::uint32_t paint = packed(color);
  // `borderScale` multiplies the picture's length and its borders alike, so the shares in the
  // texture stay the same.
  const auto axis = [&](float Vec2::* way, float low, float high) {
    return SlicedAxis{.start = area.min.*way,
                      .end = area.max.*way,
                      .own = picture.size.*way * borderScale,
                      .low = low * borderScale,
                      .high = high * borderScale,
                      .inkLow = picture.ink.min.*way,
                      .inkHigh = picture.ink.max.*way,
                      .textureLow = picture.inTexture.min.*way,
                      .textureHigh = picture.inTexture.max.*way};
  };
  const Picture::Border& border = picture.border;
  const Lines x(axis(&Vec2::x, border.left, border.right)), y(axis(&Vec2::y, border.bottom, border.top));
  for (std::size_t row = 0; row < 3; ++row) {
    for (std::size_t column = 0; column < 3; ++column) {
      const Rect part{{x.at[column], y.at[row]}, {x.at[column + 1], y.at[row + 1]}};
      // Parts come out empty or reversed when the area is too small or a clear margin is wider
      // than its border.
      if (part.max.x <= part.min.x || part.max.y <= part.min.y) continue;
      quad(toPixels, part, {{x.inTexture[column], y.inTexture[row]}, {x.inTexture[column + 1], y.inTexture[row + 1]}},
           paint);
    }
  }
}

void Painter::pushClip(Rect area) {
  // Stored in pixels, so a later `setView` doesn't move it. Under a turned view it is the upright
  // box around the area.
  Rect clip = view_.around(area);
  if (!clips_.empty()) {
    const Rect& outer = clips_.back();
    clip.min = {std::max(clip.min.x, outer.min.x), std::max(clip.min.y, outer.min.y)};
    // Keeps the maximum from falling below the minimum: 20 to 30 inside 0 to 10 becomes an empty
    // clip at 20.
    clip.max = {std::max(clip.min.x, std::min(clip.max.x, outer.max.x)),
                std::max(clip.min.y, std::min(clip.max.y, outer.max.y))};
  }
  // What was collected belongs to the old clip, and `handOver` looks at `clips_`, so this must
  // come before the new one is added.
  flush();
  clips_.push_back(clip);
  applyClip();
}

void Painter::popClip() {
  flush();
  clips_.pop_back();
  applyClip();
}

void Painter::applyClip() {
  if (clips_.empty()) {
    SDL_RenderSetClipRect(device_->renderer, nullptr);
    return;
  }
  const Rect& clip = clips_.back();
  // Edges are rounded rather than lengths, so two clips that share an edge still meet on the same
  // pixel.
  const int left = static_cast<int>(std::lround(clip.min.x)), right = static_cast<int>(std::lround(clip.max.x));
  const int top = static_cast<int>(std::lround(size_.y - clip.max.y));
  const int bottom = static_cast<int>(std::lround(size_.y - clip.min.y));
  const SDL_Rect area{left, top, right - left, bottom - top};
  SDL_RenderSetClipRect(device_->renderer, &area);
}

void Painter::pushTint(Color tint) {
  // Holds the product of all tints so far, so `packed` needs only the last one.
  tints_.push_back(tints_.empty() ? tint : tint * tints_.back());
}
void Painter::popTint() {
  tints_.pop_back();
}

void Painter::flush() {
  // The last batch hasn't been tried against the earlier ones yet; `use` does that only when
  // another follows.
  if (open_ > 1) joinEarlier();
  for (std::size_t i = 0; i < open_; ++i) handOver(batches_[i]);
  open_ = 0;
}

void Painter::handOver(const Batch& batch) {
  // All its quads may have been out of sight; then its texture isn't asked for either.
  if (batch.indices.empty()) return;
  SDL_Texture* const texture = batch.texture ? batch.texture->onDevice(device_) : nullptr;
  const SDL_BlendMode mode = batch.blend == Blend::Shine ? SDL_BLENDMODE_ADD : SDL_BLENDMODE_BLEND;
  // SDL takes the blend mode from the texture if there is one, and from the renderer otherwise.
  if (texture) {
    SDL_SetTextureBlendMode(texture, mode);
  } else {
    SDL_SetRenderDrawBlendMode(device_->renderer, mode);
  }
  const Corner& first = batch.corners.front();
  // Place, colour and texture coordinates lie interleaved in the corners, so all three are read
  // with the same stride.
  constexpr int Stride = sizeof(Corner);
  static_assert(sizeof(SDL_Color) == sizeof first.color);
  // SDL takes an empty clip rectangle for no clipping, so that case is handled here.
  const bool hidden = !clips_.empty() && (clips_.back().size().x < 0.5f || clips_.back().size().y < 0.5f);
  if (!hidden && SDL_RenderGeometryRaw(device_->renderer, texture, &first.x, Stride,
                                       reinterpret_cast<const SDL_Color*>(&first.color), Stride, &first.u, Stride,
                                       static_cast<int>(batch.corners.size()), batch.indices.data(),
                                       static_cast<int>(batch.indices.size()), sizeof(int)) != 0) {
    Log::error(std::string("triangles were refused: ") + SDL_GetError());
  }
}

}
