#pragma once

#include "engine/drawing/Band.h"
#include "engine/drawing/Graphic.h"
#include "engine/drawing/GroundProfile.h"

namespace engine {

// A piece of ground: a surface that runs smoothly through points from left to right, and the earth below it. The first
// and the last point only lead the surface in and out, so that two pieces join without a kink where the second to last
// of one meets the second of the next. A point named twice is a corner.
class Ground : public Graphic {
  DESCRIBED(Ground)

  std::vector<Vec2> points;

  const std::shared_ptr<GroundProfile>& profile() const { return profile_; }
  void setProfile(std::shared_ptr<GroundProfile> profile);
  // After the points have changed.
  void rebuild();
  // Gives the ground collider of its object this surface; makes one if there is none.
  void rebuildCollider();
  // The line that is walked on, from the left, in the object's own units.
  const std::vector<Vec2>& surface() const;

  void draw(Painter& painter) override;
  std::optional<Rect> bounds() const override;

 private:
  void layEarth();
  void layEdge();
  void buryThings();
  Color shadeAt(Vec2 place) const;

  std::shared_ptr<GroundProfile> profile_;
  mutable std::vector<Vec2> surface_;
  std::uint32_t builtFor_ = 0;  // the version of its place, 0 for none
  std::vector<Vertex> earth_;
  std::vector<int> earthIndices_;
  std::vector<BandCut> edge_;
  struct Buried {
    const Picture* picture;
    Vec2 place;
    Color color;
  };
  std::vector<Buried> buried_;
};

}
