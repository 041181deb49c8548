/*
 * Shows the player's spare items and dresses or strips the tank with one press. Open hands the
 * items to the shelf and sets the two notices, while Waits joins such conditions into the dot of
 * the page. Both quick actions go through dress, which differs only in the sound and in the
 * ItemManager method it is given.
 */
#include "screens/garage/TabWeaponUnit.h"

#include "data/GameManager.h"
#include "data/tanks/PowerToast.h"
#include "engine/interface/Button.h"
#include "engine/Text.h"
#include "framework/audio/AudioManager.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIManager.h"
#include "progression/items/ItemManager.h"
#include "sdk/analytics/LogEvent.h"
#include "widgets/items/ItemShelf.h"
#include "widgets/items/ItemUi.h"

DESCRIBE(TabWeaponUnit, TabUnit, shelf, btnAutoEquip, btnAutoUnequip, btnCraftItem, notiEquip, notiCraft)

namespace {

// The press sounds even for a tank that isn't owned; MayChange then tells the player why nothing
// happens. The refresh comes after the change, so that the pages are drawn with the new equipment.
void dress(const ShownUnit& shown, EAudioClip sound, void (ItemManager::*change)(const DataTypeResource&)) {
  AudioManager::Instance()->PlaySFX(sound);
  if (!shown.MayChange()) return;
  // The manager is dereferenced first, and the method that was passed in is then called on it.
  WithPowerToast([&] { (*ItemManager::Instance().*change)(shown.unit->type); });
  UIManager::Instance()->RefreshUI();
}

}

void TabWeaponUnit::onCreated() {
  // The lambdas read the member at the press, so they act on the tank of the latest Open, not on
  // the one at creation.
  BindClick(btnAutoEquip, this, [this] { OnClickAutoEquip(shown); });
  BindClick(btnAutoUnequip, this, [this] { OnClickAutoUnequip(shown); });
  // The cell's object must carry an ItemUi, as the result is used without a check.
  shelf->fillCell = [](engine::Object& cell, const DataItemRef& item) { cell.get<ItemUi>()->InitItem(*item); };
  shelf->onClickTab = [](int tab) {
    GameManager::LogEvent(LogEvent::ClickBtnInUiUpgrade(engine::format("sub_tab_weapon_{0}", tab)));
  };
}

void TabWeaponUnit::Open(const ShownUnit& shown) {
  this->shown = shown;
  const ItemManager& items = *ItemManager::Instance();
  shelf->InitScrollItem(items.ListItemOwn);
  notiEquip->setActive(shown.IsCurrent() && items.HasItemEquip(*shown.unit));
  notiCraft->setActive(items.HasCraftItem());
}

bool TabWeaponUnit::Waits(const ShownUnit& shown) const {
  const ItemManager& items = *ItemManager::Instance();
  // Upgrades and crafting count whichever tank is shown; items to put on count only for the one
  // that goes into battle.
  return items.HasNotiUpgradeItem() || items.HasCraftItem() || (shown.IsCurrent() && items.HasItemEquip(*shown.unit));
}

void TabWeaponUnit::ShowSlot(EItemPosition slot) {
  // The slot tabs start at FirstSlot, so the slot with value 2 is tab FirstSlot + 2.
  shelf->onSelectTabWeapon(ItemShelf::FirstSlot + static_cast<int>(slot));
}

void TabWeaponUnit::OnClickAutoEquip(const ShownUnit& shown) {
  dress(shown, EAudioClip::equipItem, &ItemManager::AutoEquipItem);
}

void TabWeaponUnit::OnClickAutoUnequip(const ShownUnit& shown) {
  dress(shown, EAudioClip::unequipItem, &ItemManager::AutoUnequip);
}
