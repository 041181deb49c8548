/*
 * Shows a chapter's map between its two neighbours and slides over from the chapter shown before.
 * Show loads the pieces for their final places, shifts the strip back by one piece so that the old
 * chapter is still in the middle, and lets a tween bring the shift to 0. Slide is the one place
 * that turns this shift into positions, light and hills, and it reads `shown`, which must be set
 * first.
 */
#include "screens/campaign/MapStrip.h"

#include <algorithm>
#include <cstdlib>

#include "data/ConfigStats.h"
#include "data/DataChapterSO.h"
#include "data/DataManager.h"
#include "engine/At.h"
#include "engine/drawing/Graphic.h"
#include "engine/interface/Frame.h"
#include "engine/interface/Image.h"
#include "engine/Template.h"
#include "screens/campaign/LandUi.h"
#include "screens/campaign/MapPiece.h"
#include "screens/campaign/TrackMarks.h"

DESCRIBE(MapStrip, engine::Component, sliding, pieces, pieceBehind, mist, ground, land, weather)

namespace {

constexpr float PieceWidth = 1920;

const std::vector<ChapterData>& chapters() {
  return DataManager::Instance()->dbChapter->chapterDatas;
}

}

void MapStrip::Show(int chapter) {
  constexpr float SlideTime = 0.45f;  // seconds
  const int from = std::exchange(shown, chapter);
  const int last = engine::countOf(chapters()) - 1;
  // At either end of the journey the land simply goes on.
  const auto imageOf = [&](int place) { return engine::at(chapters(), std::clamp(place, 0, last)).chapterImage; };
  const std::string here = LandUi::NameOf(imageOf(chapter));
  const auto show = [&](MapPiece& piece, int place) {
    // Won once the newest level lies beyond the chapter: with 10 levels in each, chapter 0 is won
    // from level 11 on.
    piece.Show(imageOf(place), DataManager::Instance()->DbCampain->Level > (place + 1) * ConfigStats::LEVEL_IN_CHAPTER);
  };
  for (const int side : {-1, 0, 1}) {
    show(*engine::at(pieces, side + 1), chapter + side);
    // Sides -1 and 1 become indices 0 and 1.
    if (side != 0) engine::at(mist, (side + 1) / 2)->setActive(LandUi::NameOf(imageOf(chapter + side)) != here);
  }
  // The first Show has from = -1 and so never slides.
  const bool slides = from >= 0 && std::abs(chapter - from) == 1;
  land->Show(engine::at(chapters(), chapter), slides ? SlideTime : 0);
  ChangeWeather(here);
  // A slide still running would go on shifting the new pieces.
  slide.stop();
  if (!slides) return Slide(0);
  lightBefore = engine::at(chapters(), from).light.ground;
  // From 3 to 4 this is chapter 2, placed at (2 - 4) * 1920 = -3840, next to chapter 3.
  const int behind = from + from - chapter;
  show(*pieceBehind, behind);
  pieceBehind->object().get<engine::Frame>()->setX(static_cast<float>(behind - chapter) * PieceWidth);
  // Applied at once, so the new chapter isn't seen in the middle before the tween's first step.
  Slide(static_cast<float>(chapter - from));
  slide =
      engine::tween::value(*this, static_cast<float>(chapter - from), 0, SlideTime, [this](float away) { Slide(away); })
          .ease(engine::Easing::InOutQuad)
          .realTime();
}

void MapStrip::ChangeWeather(const std::string& landName) {
  if (std::exchange(weatherOf, landName) == landName) return;
  weather->destroyChildren();
  // A land may have no weather; the old one is gone by then.
  const auto particles = engine::Template::load("UI/Campaign/Weather/" + landName, engine::Missing::IsFine);
  if (particles) engine::instantiate(particles, weather.get());
}

void MapStrip::TankIsAt(engine::Vec2 place) {
  engine::at(pieces, 1)->tracks->EndAt(place);
}

void MapStrip::Slide(float away) {
  pieceBehind->object().setActive(away != 0);
  if (away == 0) pieceBehind->picture->setPicture(nullptr);  // and free its memory
  for (const auto& frame : sliding) frame->setX(away * PieceWidth);
  // A whole piece away gives the old light, 0 the new one.
  ground->setColor(engine::lerp(engine::at(chapters(), shown).light.ground, lightBefore, std::abs(away)));
  // From 3 to 4 this runs from 3 to 4 pieces without a jump, although `shown` is already 4.
  land->Pass((static_cast<float>(shown) - away) * PieceWidth);
}
