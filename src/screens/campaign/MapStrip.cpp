#include "screens/campaign/MapStrip.h"

#include <algorithm>
#include <cstdlib>
#include <nlohmann/json.hpp>

#include "data/ConfigStats.h"
#include "data/DataChapterSO.h"
#include "data/DataManager.h"
#include "engine/At.h"
#include "engine/Content.h"
#include "engine/interface/Frame.h"
#include "engine/interface/Image.h"
#include "framework/ui/UIExtention.h"
#include "screens/campaign/LandUi.h"
#include "screens/campaign/TrackMarks.h"

DESCRIBE(MapStrip, engine::Component, sliding, pieces, mist, tracks, land)

namespace {

const std::vector<ChapterData>& chapters() {
  return DataManager::Instance()->dbChapter->chapterDatas;
}

}

MapPlaces PlacesOn(const std::string& chapterImage) {
  MapPlaces places;
  const auto drawing = engine::Content::json("pictures/" + chapterImage);
  if (!drawing) return places;
  for (const auto& [what, points] : drawing->items()) {
    for (const auto& point : points) places[what].push_back({point[0], point[1]});
  }
  return places;
}

void MapStrip::Show(int chapter) {
  constexpr float SlideTime = 0.45f;  // seconds
  const int from = std::exchange(shown, chapter);
  const int last = static_cast<int>(chapters().size()) - 1;
  // At either end of the journey the land simply goes on.
  const auto imageOf = [&](int place) { return engine::at(chapters(), std::clamp(place, 0, last)).chapterImage; };
  const std::string here = LandUi::NameOf(imageOf(chapter));
  for (const int side : {-1, 0, 1}) {
    const std::string image = imageOf(chapter + side);
    UIExtention::SetSprite(engine::at(pieces, side + 1), image);
    engine::at(tracks, side + 1)
        ->Show(PlacesOn(image)["road"],
               DataManager::Instance()->DbCampain->Level > (chapter + side + 1) * ConfigStats::LEVEL_IN_CHAPTER);
    if (side != 0) engine::at(mist, (side + 1) / 2)->setActive(LandUi::NameOf(image) != here);
  }
  land->Show(imageOf(chapter));
  slide.stop();
  if (from < 0 || std::abs(chapter - from) != 1) return Slide(0);
  Slide(static_cast<float>(chapter - from));
  slide =
      engine::tween::value(*this, static_cast<float>(chapter - from), 0, SlideTime, [this](float away) { Slide(away); })
          .ease(engine::Easing::InOutQuad)
          .realTime();
}

void MapStrip::TankIsAt(engine::Vec2 place) {
  engine::at(tracks, 1)->EndAt(place);
}

void MapStrip::Slide(float away) {
  constexpr float Piece = 1920;  // wide
  for (const auto& frame : sliding) frame->setX(away * Piece);
  land->Pass((static_cast<float>(shown) - away) * Piece);
}
