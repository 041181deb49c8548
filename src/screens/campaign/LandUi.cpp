/*
 * Puts the scenery of a chapter's land under this object and fades it in over the one before. Pass
 * then scrolls its layers at different speeds to give depth.
 */
#include "screens/campaign/LandUi.h"

#include <cmath>
#include <utility>

#include "data/DataChapterSO.h"
#include "data/DataManager.h"
#include "engine/animation/Tween.h"
#include "engine/drawing/Material.h"
#include "engine/interface/Image.h"
#include "engine/Template.h"
#include "widgets/LightUp.h"

DESCRIBE(LandUi, engine::Component, hasField)

void LandUi::Show(const ChapterData& chapter, float seconds) {
  // Whole picture paths are compared, so another chapter of the same land still gets a new copy
  // with its own light.
  if (std::exchange(shown, chapter.chapterImage) == chapter.chapterImage) return;
  const auto next = engine::instantiate(engine::Template::load("UI/Campaign/Lands/" + NameOf(shown)), &object());
  next->child("Field")->setActive(hasField);
  LightUp(*next, chapter.light);
  // The old land is kept in `before`, so that Pass can move both alike during the fade.
  before = std::exchange(land, next);
  if (!before) return;
  before->destroyAfter(seconds);
  if (seconds <= 0) return;
  const auto dawn = land->get<engine::Group>();
  dawn->setAlpha(0);
  engine::tween::fade(*dawn, 1, seconds);
}

void LandUi::ShowLevel(int level) {
  Show(DataManager::Instance()->dbChapter->ChapterOf(level));
}

void LandUi::Pass(float way) {
  constexpr float Wide = 2560;  // one picture of hills
  const auto run = [&](std::string_view layer, float share) {
    // Only the fraction counts, as the picture repeats: 9600 * 0.6 / 2560 is 2.25, an offset of
    // 0.25.
    const float pictures = way * share / Wide;
    for (const auto& one : {before, land}) {
      if (one) one->child(layer)->get<engine::Image>()->ownMaterial().offset.x = pictures - std::floor(pictures);
    }
  };
  run("Far", 0.3f);
  run("Near", 0.6f);
  run("Roof", 0.8f);
}

std::string LandUi::NameOf(const std::string& chapterImage) {
  const std::size_t end = chapterImage.rfind('/');
  // Without an earlier slash rfind gives npos, and adding 1 wraps it to 0, the start of the
  // string.
  const std::size_t begin = chapterImage.rfind('/', end - 1) + 1;
  return chapterImage.substr(begin, end - begin);
}
