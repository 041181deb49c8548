/*
 * Fills the info tab of a guild boss chest. The name and preview come from the given resource, and
 * the rows from the rewards of the chest that its type id finds in the database.
 */
#include "framework/TabChestGuildBossInfor.h"

#include "data/DataManager.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/HoldInfoItemChestGuildBoss.h"
#include "framework/MasterHelper.h"
#include "framework/UIExtention.h"
#include "framework/VisualResUI.h"
#include "shop/DB_ChestSO.h"

DESCRIBE(TabChestGuildBossInfor, TabResInforBase, txtName, preview, holdInforPf, holdAll)

void TabChestGuildBossInfor::Show(const DataResource& d) {
  const auto hub = DataManager::Instance();
  UIExtention::SetValue(txtName, hub->GetName(d.type));
  preview->Init(d.type, d.star, d._bg, d._icon);
  const DB_ChestGuildBoss* const chest = hub->dbChest->GetDbChestGuildBoss(d.type.id);
  // When no chest is found, the pointer is null and the count is 0, as there is no reward list to
  // read.
  MasterHelper::InitListObj(chest ? chest->reward.size() : 0, holdInforPf, listDes, holdAll,
                            [&](HoldInfoItemChestGuildBoss& row, std::size_t i) {
                              row.object().show();
                              row.Init(chest->reward[i]);
                            });
}
