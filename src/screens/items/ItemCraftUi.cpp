/*
 * Describes the cell parts that UiCraftItem::FillCell fills for each item.
 */
#include "screens/items/ItemCraftUi.h"

#include "engine/interface/Button.h"
#include "widgets/items/ItemUi.h"

DESCRIBE(ItemCraftUi, engine::Component, visual, btnSelect, objTick, objLockCraft)
