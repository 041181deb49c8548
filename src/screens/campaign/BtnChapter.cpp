/*
 * Fills in a chapter's button, where either the dot or the progress is seen.
 */
#include "screens/campaign/BtnChapter.h"

#include "data/ConfigStats.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/ui/NumberText.h"
#include "framework/ui/UIExtention.h"

DESCRIBE(BtnChapter, engine::Component, btn, bg, txtChapter, txtProgress, notiClaimChest)

void BtnChapter::Init(std::string_view spBg, int id, int progress, bool isActive) {
  constexpr int Difficulties = 3;
  ChapterId = id;
  UIExtention::SetSprite(bg, spBg);
  // Ids count from 0, so id 0 reads as chapter 1.
  UIExtention::SetText(txtChapter, "chapter_x", id + 1);
  notiClaimChest->setActive(isActive);
  txtProgress->object().setActive(!isActive);
  // Each level counts once for every difficulty towards the full progress.
  txtProgress->setText(Reached(progress, ConfigStats::LEVEL_IN_CHAPTER * Difficulties));
}
