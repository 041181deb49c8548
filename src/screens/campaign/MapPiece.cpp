/*
 * Builds one chapter's map from its picture and a JSON drawing of places. PlacesOn reads the
 * drawing, movingOn picks out and sorts the things that move, and AddMoving makes each of them
 * from a template for its motion and a picture from the land's folder. A piece can be shown again
 * for another chapter, since Show clears the old things first.
 */
#include "screens/campaign/MapPiece.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <nlohmann/json.hpp>

#include "engine/animation/ClipPlayer.h"
#include "engine/Content.h"
#include "engine/interface/Frame.h"
#include "engine/interface/Image.h"
#include "engine/Template.h"
#include "framework/ui/UIExtention.h"
#include "screens/campaign/TrackMarks.h"

DESCRIBE(MapPiece, engine::Component, picture, tracks, moving)

namespace {

struct Moving {
  std::string motion, thing;
  engine::Vec2 place;
};

// In the order of drawing: what stands lower is nearer, and covers the others.
std::vector<Moving> movingOn(const MapPlaces& places) {
  std::vector<Moving> all;
  for (const auto& [what, where] : places) {
    const std::size_t space = what.find(' ');
    // Names without a space, such as "road", are places and not moving things.
    if (space == std::string::npos) continue;
    for (const engine::Vec2 place : where) all.push_back({what.substr(0, space), what.substr(space + 1), place});
  }
  // Higher places come first and are covered by later ones; the stable sort keeps the order of
  // equals.
  std::ranges::stable_sort(all, std::greater(), [](const Moving& one) { return one.place.y; });
  return all;
}

}

MapPlaces PlacesOn(const std::string& chapterImage) {
  MapPlaces places;
  const auto drawing = engine::Content::json("pictures/" + chapterImage);
  // Without a drawing the map is simply empty, and Show still sets the picture.
  if (!drawing) return places;
  for (const auto& [what, points] : drawing->items()) {
    for (const auto& point : points) places[what].push_back({point[0], point[1]});
  }
  return places;
}

void MapPiece::Show(const std::string& chapterImage, bool isWon) {
  UIExtention::SetSprite(picture, chapterImage);
  MapPlaces places = PlacesOn(chapterImage);
  // A missing "road" is added here as an empty list, which movingOn skips.
  tracks->Show(places["road"], isWon);
  moving->destroyChildren();
  // Keeps the last slash: "maps/waterloo/waterloo-3" gives "maps/waterloo/".
  const std::string land = chapterImage.substr(0, chapterImage.rfind('/') + 1);
  for (const auto& [motion, thing, place] : movingOn(places)) AddMoving(motion, land + thing, place);
}

void MapPiece::AddMoving(const std::string& motion, const std::string& thing, engine::Vec2 place) {
  constexpr float Apart = 250, Longest = 2;  // things are a second apart at this distance, so that they aren't in step
  const auto drawn = engine::Picture::load(thing);
  const auto holder = engine::instantiate(engine::Template::load("UI/Campaign/Moving/" + motion), moving.get());
  holder->get<engine::Frame>()->setPosition(place);
  holder->setLocalScale(engine::Vec2{1, 1} * SizeAt(place.y));
  // At x = 600 the clip starts at 2.4 modulo 2, so 0.4 seconds in. A motion without a clip stands
  // still.
  if (const auto clip = holder->get<engine::ClipPlayer>()) clip->skip(std::fmod(std::abs(place.x) / Apart, Longest));
  const auto image = holder->getBelow<engine::Image>(engine::Inactive::Include);
  image->setPicture(drawn);
  image->frame().setPivot(drawn->pivot);
  image->frame().setSize(drawn->size * engine::InterfaceUnits);
}

float MapPiece::SizeAt(float y) {
  constexpr float Horizon = 730;
  // Full size at y = 0, half at 365, nothing at 730, and larger than full below the middle.
  return 1 - y / Horizon;
}
