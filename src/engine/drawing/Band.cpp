/*
 * Draws a band with a picture repeated along it. cutLine() turns a line of points into cuts across
 * it, each with two edges, a colour and a place along the picture; drawBand() fills the space
 * between neighbouring cuts and splits it wherever the picture begins again.
 */
#include "engine/drawing/Band.h"

namespace engine {

namespace {
BandCut between(const BandCut& a, const BandCut& b, float t) {
  return {lerp(a.bottom, b.bottom, t), lerp(a.top, b.top, t), lerp(a.along, b.along, t), lerp(a.color, b.color, t)};
}

class BandPainter {
 public:
  BandPainter(Painter& painter, const Picture* picture, bool turned, const Matrix& place)
      : painter_(painter), picture_(picture), turned_(turned), place_(place) {}

  // Draws what lies between two cuts within one repetition of the picture, which begins at `start`.
  void piece(const BandCut& a, const BandCut& b, float start) {
    constexpr std::array Indices{0, 1, 2, 0, 2, 3};
    const float from = a.along - start, to = b.along - start;
    const std::array vertices{Vertex{a.bottom, at(from, 0), a.color}, Vertex{b.bottom, at(to, 0), b.color},
                              Vertex{b.top, at(to, 1), b.color}, Vertex{a.top, at(from, 1), a.color}};
    painter_.triangles(picture_ ? picture_->texture.get() : nullptr, vertices, Indices, place_);
  }

 private:
  // The picture may be only a part of its texture, so repeating is done by splitting the band. The
  // clamp keeps rounding from reaching beyond the picture's edge.
  Vec2 at(float along, float up) const {
    if (!picture_) return {};
    const Vec2 share{clamp01(along), turned_ ? 1 - up : up};
    return picture_->inTexture.min + picture_->inTexture.size() * share;
  }

  Painter& painter_;
  const Picture* picture_;
  bool turned_;
  const Matrix& place_;
};
}

void drawBand(Painter& painter, const Picture* picture, const Material* material, std::span<const BandCut> cuts,
              const Matrix& place) {
  const Vec2 scale = material ? material->scale : Vec2{1, 1};
  // Whole repetitions look the same, so only the fraction counts: 2.25 becomes 0.25, and -0.25
  // becomes 0.75.
  const float offset = material ? material->offset.x - std::floor(material->offset.x) : 0;
  BandPainter pieces(painter, picture, scale.y < 0, place);
  for (std::size_t i = 1; i < cuts.size(); ++i) {
    BandCut from = cuts[i - 1], end = cuts[i];
    from.along = from.along * scale.x + offset;
    end.along = end.along * scale.x + offset;
    const float length = end.along - from.along;
    // Nothing to split here, and the length is divided by further down.
    if (!picture || length <= 0) {
      pieces.piece(from, end, from.along);
      continue;
    }
    const BandCut begin = from;
    // One piece for each repetition touched: from 0.5 to 2.25 these are 0.5 to 1, 1 to 2 and 2 to
    // 2.25.
    for (float start = std::floor(from.along);; ++start) {
      if (start + 1 >= end.along) {
        pieces.piece(from, end, start);
        break;
      }
      // Blends from the untouched beginning, since `length` is that of the whole stretch and
      // `from` moves on.
      BandCut cut = between(begin, end, (start + 1 - begin.along) / length);
      cut.along = start + 1;
      if (cut.along > from.along) pieces.piece(from, cut, start);
      from = cut;
    }
  }
}

// Makes one cut for each point, and for a closed line one more at the first point to join the
// ends. Fewer than two points, or points all in one place, leave `cuts` empty.
void cutLine(std::span<const Vec2> points, bool closed, float pictureLength, const std::function<float(float)>& width,
             const std::function<Color(float)>& color, std::vector<BandCut>& cuts) {
  cuts.clear();
  const std::size_t count = points.size();
  if (count < 2) return;
  float length = closed ? points.back().distance(points.front()) : 0;
  for (std::size_t i = 1; i < count; ++i) length += points[i].distance(points[i - 1]);
  if (length <= 0) return;

  const auto point = [&](std::size_t i) { return points[i % count]; };
  const std::size_t last = closed ? count : count - 1;
  float travelled = 0;
  for (std::size_t i = 0; i <= last; ++i) {
    if (i > 0) travelled += point(i).distance(point(i - 1));
    const bool atStart = i == 0 && !closed, atEnd = i == last && !closed;
    const Vec2 before = (point(i) - point(atStart ? 0 : i + count - 1)).normalized();
    const Vec2 after = (point(atEnd ? i : i + 1) - point(i)).normalized();
    const Vec2 along = (before + after).normalized();
    // Where the line turns straight back, the two directions cancel out, and the one ahead is
    // taken.
    const Vec2 direction = along == Vec2{} ? after : along;
    // A mitre grows with the corner; beyond this it would be a spike.
    constexpr float SharpestMitre = 0.5f;
    const Vec2 straight = after == Vec2{} ? before : after;
    // Slanted cuts must be longer to keep the band's width: at a right angle the divisor is about
    // 0.71, so half a width of 1 becomes 1.41. The limit allows at most twice the half width.
    const float mitre = std::max(SharpestMitre, direction.dot(straight));
    const float share = travelled / length;
    const Vec2 side = Vec2{-direction.y, direction.x} * (width(share) / 2 / mitre);
    cuts.push_back(
        {point(i) - side, point(i) + side, pictureLength > 0 ? travelled / pictureLength : share, color(share)});
  }
}

}
