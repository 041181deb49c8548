/*
 * Fills the card of one tank with its portrait, the look of its rarity, its lock, its numbers and
 * its stars. Init stores the unit first, because the stats and the stars are worked out from it.
 * SetTxtLevel and setTxtCD take their values as arguments, so they can change a label without a
 * new Init.
 */
#include "widgets/tanks/TankCardUI.h"

#include "data/DataManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "data/tanks/Portrait.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/MasterHelper.h"
#include "framework/ui/UIExtention.h"

DESCRIBE(TankCardUI, engine::Component, tankImage, lockOb, tankCdTxt, txtLevel, txtMana, frameCard, bgCard, imgStarPf,
         holdStar)
DESCRIBE(SlotCardUI, engine::Component)

void TankCardUI::Init(const DataUnit& tankData, bool isUnlock, const std::vector<std::string>& spriteStart) {
  data = tankData;
  stat = LevelCommanderTankInfor::Of(data);
  // A card that is filled again starts out as not chosen.
  isChooseTank = false;
  this->isUnlock = isUnlock;

  const DatabaseCharacterSO& tanks = DataManager::Instance()->dbCharacter();
  const auto& look = tanks.GetTankCardSpriteForRarity(tanks.GetDatabaseCharacter(data.type).rarity);
  UIExtention::SetSprite(tankImage, PortraitOf(data));
  UIExtention::SetSprite(frameCard, look.resPfFrame);
  UIExtention::SetSprite(bgCard, look.resPfBackground);
  lockOb->setActive(!isUnlock);
  if (txtMana) txtMana->setText(std::to_string(stat.tankManaCost));
  SetTxtLevel(data.levelEvolution);
  setStarTank(spriteStart);
  setTxtCD(stat.tankCd);
}

void TankCardUI::SetTxtLevel(int evolution) {
  if (txtLevel) txtLevel->setText(std::to_string(evolution));
}

void TankCardUI::setTxtCD(float seconds) {
  if (tankCdTxt) tankCdTxt->setText(engine::format("{0}s", seconds));
}

// From the sixth evolution on, the five stars turn into higher ones.
void TankCardUI::setStarTank(const std::vector<std::string>& sprites) {
  constexpr std::size_t Most = 5;
  // Without sprites, a star to copy or an evolution of at least 1, the stars stay as they are.
  // This also keeps a negative number from the unsigned cast below.
  if (sprites.empty() || !imgStarPf || data.levelEvolution < 1) return;
  const auto evolution = static_cast<std::size_t>(data.levelEvolution);
  const auto show = [&](engine::Image& star, std::size_t place) {
    star.object().show();
    // With places counted from 0, evolution 7 gives places 0 and 1 sprite 2, since 5 and 6 are
    // below 7, and the other three sprite 1. A list that isn't empty therefore needs three sprites
    // once the evolution passes 5.
    UIExtention::SetSprite(&star, sprites.at(place + Most < evolution ? 2 : 1));
  };
  // Evolution 3 shows three stars and evolution 7 shows five, as the higher ones replace stars and
  // don't add to them.
  MasterHelper::InitListObj(std::min(evolution, Most), imgStarPf, listStar, holdStar, show);
}
