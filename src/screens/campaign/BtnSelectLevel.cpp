/*
 * Fills in a level's button with its number, background and stars.
 */
#include "screens/campaign/BtnSelectLevel.h"

#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/ui/UIExtention.h"

DESCRIBE(BtnSelectLevel, engine::Component, btn, imgStars, imgBg, txtLevel, objSelect)

void BtnSelectLevel::Init(const std::vector<std::string>& star, const std::vector<std::string>& bg, int amount,
                          int level, bool isUnlock, bool isSelect) {
  Level = level;
  txtLevel->setText(std::to_string(level));
  UIExtention::SetSprite(imgBg, bg.at(isUnlock ? 1 : 0));
  for (std::size_t i = 0; i < imgStars.size(); ++i) {
    // With an amount of 2 the first two stars are earned; a locked level shows none. cmp_less
    // keeps a negative amount from turning into a huge unsigned one.
    UIExtention::SetSprite(imgStars[i], star.at(isUnlock && std::cmp_less(i, amount) ? 1 : 0));
  }
  objSelect->setActive(isSelect);
}
