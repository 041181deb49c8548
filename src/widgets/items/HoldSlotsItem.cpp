/*
 * Shows a slot for each item position with what is worn there, and passes a click on through
 * onClickSlot with the position.
 */
#include "widgets/items/HoldSlotsItem.h"

#include "engine/interface/Button.h"
#include "framework/MasterHelper.h"
#include "progression/items/ItemManager.h"
#include "widgets/items/BtnSlotItem.h"
#include "widgets/items/ItemUi.h"

DESCRIBE(HoldSlotsItem, engine::Component, slotPf)

void HoldSlotsItem::InitItemEquip(const std::vector<DataItemRef>& items) {
  const auto positions = engine::allOf<EItemPosition>();
  MasterHelper::InitListObj(positions.size(), slotPf, btnSlotItem, &object(), [&](BtnSlotItem& slot, std::size_t i) {
    // A slot keeps its position and its action. Later calls change only the item, and a click
    // isn't reported twice.
    if (!std::exchange(slot.IsSetup, true)) {
      slot.Init(positions[i]);
      slot.btn->clicked.add(this, [this, &slot] { onClickSlot(slot.Position); });
    }
    const DataItemRef worn = ItemManager::Instance()->FindInSlot(items, slot.Position);
    slot.object().show();
    // In an empty slot the item is hidden, and whatever it showed before stays out of sight.
    slot.item->object().setActive(worn != nullptr);
    if (worn) slot.item->InitItem(*worn);
  });
}
