/*
 * Dresses a difficulty's button in the pictures its caller has chosen.
 */
#include "screens/campaign/BtnSelectLevelDiff.h"

#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "framework/ui/UIExtention.h"

DESCRIBE(BtnSelectLevelDiff, engine::Component, btn, imgBg, imgIcon, imgStar, objSelect, objLock)

void BtnSelectLevelDiff::Init(std::string_view spbg, std::string_view icon, std::string_view star, bool isLocked) {
  UIExtention::SetSprite(imgBg, spbg);
  UIExtention::SetSprite(imgIcon, icon);
  UIExtention::SetSprite(imgStar, star);
  objLock->setActive(isLocked);
  // Every Init clears the mark, so the caller has to select a button after it.
  Select(false);
}
