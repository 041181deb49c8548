/*
 * Writes what identifies a tank into the parts that the layout has. Name, faction and rarity come
 * from the tank's record, level and evolution from the unit, and the power from the caller.
 */
#include "widgets/tanks/HoldTopInforUnit.h"

#include "data/DataManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/ui/Localized.h"
#include "framework/ui/UIExtention.h"
#include "widgets/shell/UITop.h"
#include "widgets/stats/HoldStarUi.h"

DESCRIBE(HoldTopInforUnit, engine::Component, txtNameUnit, txtLevel, txtFaction, txtPower, txtRarity, imgFaction,
         holdStar, objLock)

void HoldTopInforUnit::Init(const DataBaseCharacter& character, const DataUnit& unit, int power, bool isAnimStar) {
  const DatabaseCharacterSO& units = DataManager::Instance()->dbCharacter();
  const DB_FactionUnit& faction = units.GetDbFaction(character.faction);
  const DB_RarityUnit& rarity = units.GetDbRarity(character.rarity);
  if (txtNameUnit) txtNameUnit->setText(LocalizedName(character.name));
  if (txtLevel) UIExtention::SetText(txtLevel, "lv_x", unit.level);
  if (txtFaction) UIExtention::SetText(txtFaction, faction.name);
  // The power isn't worked out here. A caller that leaves it out gets the text for 0 wherever the
  // layout has this label.
  if (txtPower) txtPower->setText(UITop::ConvertMoneyToString(power));
  if (txtRarity) {
    UIExtention::SetText(txtRarity, rarity.name);
    txtRarity->setColor(rarity.color);
  }
  UIExtention::SetSprite(imgFaction, faction.icon);
  // Ownership is looked up by type, because a unit is passed in for every tank and can't tell by
  // itself whether it is the player's.
  if (objLock) objLock->setActive(!DataManager::Instance()->IsOwned(character.resType));
  // The evolution belongs to the unit, the mix to the record, so units of one tank differ in the
  // first only.
  if (holdStar) holdStar->InitStar(unit.levelEvolution, true, character.mix, isAnimStar);
}
