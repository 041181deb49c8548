/*
 * Fills a small cell for one tank from its record and from the unit that stands for it, whether
 * the player owns it or not.
 */
#include "widgets/tanks/AllTankBtn.h"

#include "data/DataManager.h"
#include "data/tanks/CharacterManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "data/tanks/Portrait.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/ui/UIExtention.h"

DESCRIBE(AllTankBtn, engine::Component, btn, icon, imgBtn, imgStar, txtStar, objTick, objLock, objSelected)

void AllTankBtn::Init(const DataBaseCharacter& character) {
  const auto hub = DataManager::Instance();
  tank = character.resType;
  object().name = character.name;
  UIExtention::SetSprite(imgBtn, hub->dbCharacter().GetTankCardSpriteForRarity(character.rarity).background1);
  // The unit is used below without a null check, so this call has to return one for a tank that
  // isn't owned as well.
  const DataUnitRef unit = CharacterManager::GetOwnedOrNew(tank);
  UIExtention::SetSprite(icon, PortraitOf(*unit));
  UIExtention::SetSprite(imgStar, hub->GetIconStar(character.mix));
  // The number is the evolution of this unit, while the star's icon above follows the mix in the
  // tank's record.
  txtStar->setText(std::to_string(unit->levelEvolution));
  objLock->setActive(!hub->IsOwned(tank));
}
