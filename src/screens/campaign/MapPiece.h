#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/Component.h"
#include "engine/Vector.h"

namespace engine {
class Image;
}
class TrackMarks;

// Where the signs and everything else stand on a chapter's map, by what they are, in units from its middle. Its drawing
// says so. What moves is called by its motion and its picture: "Bob sardine-submarine".
using MapPlaces = std::map<std::string, std::vector<engine::Vec2>, std::less<>>;
MapPlaces PlacesOn(const std::string& chapterImage);

// The map of one chapter, as a piece of the strip.
class MapPiece : public engine::Component {
  DESCRIBED(MapPiece)

  engine::Ref<engine::Image> picture;
  engine::Ref<TrackMarks> tracks;
  engine::Ref<engine::Object> moving;

  // With tracks all along the road if the chapter is won.
  void Show(const std::string& chapterImage, bool isWon);

  // How large a thing of full size is at this height: the road runs towards the horizon.
  static float SizeAt(float y);

 private:
  void AddMoving(const std::string& motion, const std::string& thing, engine::Vec2 place);
};
