/*
 * Gives a slot its position, names its object after it and sets the picture of the empty slot.
 */
#include "widgets/items/BtnSlotItem.h"

#include "engine/interface/Button.h"
#include "framework/ui/UIExtention.h"
#include "progression/items/ItemManager.h"
#include "widgets/items/ItemUi.h"

DESCRIBE(BtnSlotItem, engine::Component, btn, item)

void BtnSlotItem::Init(EItemPosition pos) {
  Position = pos;
  object().name = engine::nameOf(pos);
  // Looked up by number, so the pictures must stand in the order of EItemPosition.
  const std::string& empty = ItemManager::Instance()->dbItem->bgSlotItem.at(static_cast<std::size_t>(pos));
  UIExtention::SetSprite(btn->object().get<engine::Image>(), empty);
}
