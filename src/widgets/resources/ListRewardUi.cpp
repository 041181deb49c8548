/*
 * Gives each reward a cell through MasterHelper::InitListObj. One isItemDone goes to every cell,
 * so the rewards are marked as taken together.
 */
#include "widgets/resources/ListRewardUi.h"

#include "framework/MasterHelper.h"
#include "widgets/resources/RewardUi.h"

DESCRIBE(ListRewardUi, engine::Component, itemPf, holdItem)

void ListRewardUi::Init(const std::vector<DataResource>& items, bool isItemDone) {
  MasterHelper::InitListObj(items.size(), itemPf, listItem, holdItem, [&](RewardUi& cell, std::size_t i) {
    cell.object().show();
    cell.Init(items[i], isItemDone);
  });
}
