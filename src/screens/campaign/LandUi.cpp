#include "screens/campaign/LandUi.h"

#include <cmath>
#include <utility>

#include "data/ConfigStats.h"
#include "data/DataChapterSO.h"
#include "data/DataManager.h"
#include "engine/At.h"
#include "engine/drawing/Material.h"
#include "engine/interface/Image.h"
#include "engine/Template.h"

DESCRIBE(LandUi, engine::Component, hasField)

void LandUi::Show(const std::string& chapterImage) {
  const std::string name = NameOf(chapterImage);
  if (std::exchange(shown, name) == name) return;
  if (land) land->destroy();
  land = engine::instantiate(engine::Template::load("UI/Campaign/Lands/" + name), &object());
  land->child("Field")->setActive(hasField);
}

void LandUi::ShowLevel(int level) {
  const int chapter = (level - 1) / ConfigStats::LEVEL_IN_CHAPTER;
  Show(engine::at(DataManager::Instance()->dbChapter->chapterDatas, chapter).chapterImage);
}

void LandUi::Pass(float way) {
  constexpr float Wide = 2560;  // one picture of hills
  const auto run = [&](std::string_view layer, float share) {
    const float pictures = way * share / Wide;
    land->child(layer)->get<engine::Image>()->ownMaterial().offset.x = pictures - std::floor(pictures);
  };
  run("Far", 0.3f);
  run("Near", 0.6f);
  run("Roof", 0.8f);
}

std::string LandUi::NameOf(const std::string& chapterImage) {
  const std::size_t end = chapterImage.rfind('/');
  const std::size_t begin = chapterImage.rfind('/', end - 1) + 1;
  return chapterImage.substr(begin, end - begin);
}
