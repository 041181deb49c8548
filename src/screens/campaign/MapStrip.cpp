#include "screens/campaign/MapStrip.h"

#include <algorithm>
#include <cstdlib>

#include "data/DataChapterSO.h"
#include "data/DataManager.h"
#include "engine/At.h"
#include "engine/drawing/Material.h"
#include "engine/interface/Frame.h"
#include "engine/interface/Image.h"
#include "engine/Template.h"
#include "framework/ui/UIExtention.h"

DESCRIBE(MapStrip, engine::Component, sliding, pieces, mist, holdLand)

namespace {

const std::vector<ChapterData>& chapters() {
  return DataManager::Instance()->dbChapter->chapterDatas;
}

// "waterloo" for "maps/waterloo/waterloo-3".
std::string landOf(const std::string& chapterImage) {
  const std::size_t end = chapterImage.rfind('/');
  const std::size_t begin = chapterImage.rfind('/', end - 1) + 1;
  return chapterImage.substr(begin, end - begin);
}

}

void MapStrip::Show(int chapter) {
  constexpr float SlideTime = 0.45f;  // seconds
  const int from = std::exchange(shown, chapter);
  const int last = static_cast<int>(chapters().size()) - 1;
  // At either end of the journey the land simply goes on.
  const auto imageOf = [&](int place) { return engine::at(chapters(), std::clamp(place, 0, last)).chapterImage; };
  const std::string here = landOf(imageOf(chapter));
  for (const int side : {-1, 0, 1}) {
    const std::string image = imageOf(chapter + side);
    UIExtention::SetSprite(engine::at(pieces, side + 1), image);
    if (side != 0) engine::at(mist, (side + 1) / 2)->setActive(landOf(image) != here);
  }
  ShowLand(here);
  slide.stop();
  if (from < 0 || std::abs(chapter - from) != 1) return Slide(0);
  Slide(static_cast<float>(chapter - from));
  slide =
      engine::tween::value(*this, static_cast<float>(chapter - from), 0, SlideTime, [this](float away) { Slide(away); })
          .ease(engine::Easing::InOutQuad)
          .realTime();
}

void MapStrip::ShowLand(const std::string& name) {
  if (std::exchange(shownLand, name) == name) return;
  if (land) land->destroy();
  land = engine::instantiate(engine::Template::load("UI/Campaign/Lands/" + name), holdLand.get());
}

void MapStrip::Slide(float away) {
  constexpr float Piece = 1920, Hills = 2560;  // wide
  for (const auto& frame : sliding) frame->setX(away * Piece);
  const auto run = [&](std::string_view layer, float share) {
    const float way = (static_cast<float>(shown) - away) * share * Piece / Hills;
    land->child(layer)->get<engine::Image>()->ownMaterial().offset.x = way - std::floor(way);
  };
  run("Far", 0.3f);
  run("Near", 0.6f);
}
