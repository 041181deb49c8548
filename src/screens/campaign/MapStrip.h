#pragma once

#include <string>
#include <vector>

#include "engine/animation/Tween.h"
#include "engine/Color.h"
#include "engine/Component.h"
#include "engine/Vector.h"

namespace engine {
class Frame;
class Group;
}
class LandUi;
class MapPiece;

// The painted journey through the lands, behind the levels. Each chapter is one piece of it, and its neighbours show at
// both sides of a wide screen. The hills behind slide less than the road.
class MapStrip : public engine::Component {
  DESCRIBED(MapStrip)

  std::vector<engine::Ref<engine::Frame>> sliding;  // the pieces, and the levels on them
  std::vector<engine::Ref<MapPiece>> pieces;        // of the chapter before, the shown one and the next
  engine::Ref<MapPiece> pieceBehind;                // leaves a wide screen when the strip begins to slide
  std::vector<engine::Ref<engine::Object>> mist;    // hides the seam to a piece of another land, on either side
  engine::Ref<engine::Group> ground;                // all of these, in one light
  engine::Ref<LandUi> land;
  engine::Ref<engine::Object> weather;  // before the pieces

  // From a neighbour it slides there, from anywhere else it is there at once.
  void Show(int chapter);
  // On the shown piece. Its marks reach as far.
  void TankIsAt(engine::Vec2 place);

 private:
  // `away`: how many pieces the shown one is from its place.
  void Slide(float away);

  void ChangeWeather(const std::string& landName);

  int shown = -1;
  engine::Color lightBefore;  // in which the strip begins to slide
  std::string weatherOf;      // a land
  engine::Tween slide;
};
