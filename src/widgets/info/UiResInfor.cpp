/*
 * Chooses one of three tabs by the sort of resource and lets it explain the resource. Setup hides
 * them all, and curTab remembers the open one so that it can be hidden before the next is shown.
 */
#include "widgets/info/UiResInfor.h"

#include "data/DataManager.h"
#include "framework/ui/MutilLanguage.h"
#include "records/tables/DataResSO.h"
#include "widgets/info/TabResInforBase.h"

DESCRIBE(UiResInfor, UIBase, tabChestGuildBoss, tabResInfor, tabItemInfor)

bool UiResInfor::HasInfor(const DataResource& data) {
  // An item needs no description to be worth showing. Anything else needs a table entry whose text
  // isn't empty.
  if (data.IsItem()) return true;
  const DB_Res* const res = DataManager::Instance()->dbRes->GetDbRes(data.type);
  return res && !MutilLanguage::getStringWithKeyNormal(res->keyDes).empty();
}

void UiResInfor::Setup() {
  UIBase::Setup();
  for (const auto& tab : {tabChestGuildBoss, tabResInfor, tabItemInfor}) tab->object().hide();
}

void UiResInfor::Init(const DataResource& data) {
  const auto& tab = data.type.resType == RES_type::ChestGuildBoss ? tabChestGuildBoss
                    : data.IsItem()                               ? tabItemInfor
                                                                  : tabResInfor;
  ShowTab(*tab, data);
}

void UiResInfor::ShowTab(TabResInforBase& tab, const DataResource& data) {
  // Before the first showing there is no open tab to hide.
  if (curTab) curTab->object().hide();
  curTab = &tab;
  tab.object().show();
  tab.Show(data);
}
