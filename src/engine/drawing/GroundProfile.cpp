/*
 * Copies a profile, shuffles its buried things by the seed and lists that order twice, with one
 * wonder put into the first pass; without any wonders the copy keeps the old order.
 */
#include "engine/drawing/GroundProfile.h"

#include "engine/Random.h"

namespace engine {

DESCRIBE(GroundProfile, void, fill, topColor, deepColor, fade, edge, edgeScale, thickness, buried, wonders)

std::shared_ptr<GroundProfile> GroundProfile::stirred(std::uint64_t seed) const {
  auto other = std::make_shared<GroundProfile>(*this);
  if (wonders.empty()) return other;
  Random luck(seed);
  luck.shuffle(other->buried);
  const auto round = other->buried;
  const auto place = other->buried.begin() + luck.whole(0, countOf(round));
  other->buried.insert(place, luck.oneOf(wonders));
  other->buried.insert(other->buried.end(), round.begin(), round.end());
  return other;
}

}
