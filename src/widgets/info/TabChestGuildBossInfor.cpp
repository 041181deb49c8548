/*
 * Shows a chest's name and picture and below them a row for each reward that its table entry
 * lists. The rows are kept in listDes from one showing to the next, so each is filled anew.
 */
#include "widgets/info/TabChestGuildBossInfor.h"

#include "data/DataManager.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/MasterHelper.h"
#include "framework/ui/UIExtention.h"
#include "records/tables/DB_ChestSO.h"
#include "widgets/info/HoldInfoItemChestGuildBoss.h"
#include "widgets/resources/ResName.h"
#include "widgets/resources/VisualResUI.h"

DESCRIBE(TabChestGuildBossInfor, TabResInforBase, txtName, preview, holdInforPf, holdAll)

void TabChestGuildBossInfor::Show(const DataResource& d) {
  const auto hub = DataManager::Instance();
  UIExtention::SetValue(txtName, ResName(d.type));
  preview->Init(d.type, d.star, d._bg, d._icon);
  const DB_ChestGuildBoss* const chest = hub->dbChest->GetDbChestGuildBoss(d.type.id);
  // A chest without an entry gives no rows, and so the callback, which reads the entry, has
  // nothing to run for.
  MasterHelper::InitListObj(chest ? chest->reward.size() : 0, holdInforPf, listDes, holdAll,
                            [&](HoldInfoItemChestGuildBoss& row, std::size_t i) {
                              row.object().show();
                              row.Init(chest->reward[i]);
                            });
}
