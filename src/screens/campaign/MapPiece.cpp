#include "screens/campaign/MapPiece.h"

#include <nlohmann/json.hpp>

#include "engine/animation/ClipPlayer.h"
#include "engine/Content.h"
#include "engine/interface/Frame.h"
#include "engine/interface/Image.h"
#include "engine/Template.h"
#include "framework/ui/UIExtention.h"
#include "screens/campaign/TrackMarks.h"

DESCRIBE(MapPiece, engine::Component, picture, tracks, moving)

MapPlaces PlacesOn(const std::string& chapterImage) {
  MapPlaces places;
  const auto drawing = engine::Content::json("pictures/" + chapterImage);
  if (!drawing) return places;
  for (const auto& [what, points] : drawing->items()) {
    for (const auto& point : points) places[what].push_back({point[0], point[1]});
  }
  return places;
}

void MapPiece::Show(const std::string& chapterImage, bool isWon) {
  UIExtention::SetSprite(picture, chapterImage);
  MapPlaces places = PlacesOn(chapterImage);
  tracks->Show(places["road"], isWon);
  for (engine::Object* const old : std::vector(moving->children())) old->destroy();
  const std::string land = chapterImage.substr(0, chapterImage.rfind('/') + 1);
  for (const auto& [what, where] : places) {
    const std::size_t space = what.find(' ');
    if (space != std::string::npos) AddMoving(what.substr(0, space), land + what.substr(space + 1), where);
  }
}

void MapPiece::AddMoving(const std::string& motion, const std::string& thing, const std::vector<engine::Vec2>& places) {
  const auto drawn = engine::Picture::load(thing);
  for (const engine::Vec2 place : places) {
    const auto holder = engine::instantiate(engine::Template::load("UI/Campaign/Moving/" + motion), moving.get());
    holder->get<engine::Frame>()->setPosition(place);
    holder->setLocalScale(engine::Vec2{1, 1} * SizeAt(place.y));
    holder->get<engine::ClipPlayer>()->speed =
        1 + 0.03f * static_cast<float>(moving->children().size() % 7);  // out of step
    const auto image = holder->child("Thing")->get<engine::Image>();
    image->setPicture(drawn);
    image->frame().setPivot(drawn->pivot);
    image->frame().setSize(drawn->size * engine::InterfaceUnits);
  }
}

float MapPiece::SizeAt(float y) {
  constexpr float Horizon = 730;
  return 1 - y / Horizon;
}
