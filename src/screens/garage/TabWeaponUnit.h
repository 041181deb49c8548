#pragma once

#include "records/enums/Equipment.h"
#include "screens/garage/TabUnit.h"

namespace engine {
class Button;
}
class ItemShelf;

// The page of equipment: the player's spare items, the quick ways to dress and strip the tank, and the way to crafting.
class TabWeaponUnit : public TabUnit {
  DESCRIBED(TabWeaponUnit)

  engine::Ref<ItemShelf> shelf;
  engine::Ref<engine::Button> btnAutoEquip, btnAutoUnequip, btnCraftItem;
  engine::Ref<engine::Object> notiEquip, notiCraft;

  void Open(const ShownUnit& shown) override;
  bool Waits(const ShownUnit& shown) const override;
  void ShowSlot(EItemPosition slot);

  void onCreated() override;

  // The collection offers these two as well. A tank that isn't the player's stays as it is.
  static void OnClickAutoEquip(const ShownUnit& shown);
  static void OnClickAutoUnequip(const ShownUnit& shown);

 private:
  ShownUnit shown;
};
