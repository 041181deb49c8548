/*
 * Gives each item a cell through MasterHelper::InitListObj and lets the cell fill itself. Each
 * entry must refer to an item.
 */
#include "widgets/items/ListItemUi.h"

#include "framework/MasterHelper.h"
#include "widgets/items/ItemUi.h"

DESCRIBE(ListItemUi, engine::Component, itemPf, holdItem)

void ListItemUi::Init(const std::vector<DataItemRef>& items) {
  MasterHelper::InitListObj(items.size(), itemPf, listItem, holdItem, [&](ItemUi& cell, std::size_t i) {
    cell.object().show();
    cell.InitItem(*items[i]);
  });
}
