#pragma once

#include <memory>
#include <vector>

#include "engine/Describe.h"
#include "engine/drawing/Picture.h"

namespace engine {

// What the ground is made of: the earth, and what grows along its surface.
class GroundProfile {
  DESCRIBED(GroundProfile)

  std::shared_ptr<Picture> fill;  // laid side by side
  Color topColor;                 // of the earth at the surface
  Color deepColor;                // and from `fade` units below it
  float fade = 12;
  std::shared_ptr<Picture> edge;  // runs along the surface, its pivot on the line that is walked on
  float edgeScale = 1;
  float thickness = 40;                           // units from the surface down to where the earth ends
  std::vector<std::shared_ptr<Picture>> buried;   // small things that lie in the earth, in turn along the world
  std::vector<std::shared_ptr<Picture>> wonders;  // what would tire if it came as often

  // The same ground with its things in another order. One wonder lies somewhere in every second round of them.
  std::shared_ptr<GroundProfile> stirred(std::uint64_t seed) const;
};

}
