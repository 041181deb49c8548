/*
 * Fills a cell from one item and opens that item's card when its button is clicked. InitItem
 * stores a copy of the item first, because the lock, the upgrade mark and a later click read that
 * copy and not the argument.
 */
#include "widgets/items/ItemUi.h"

#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/Text.h"
#include "framework/ui/UIManager.h"
#include "progression/items/ItemManager.h"
#include "widgets/items/ItemScreen.h"
#include "widgets/resources/VisualResUI.h"

DESCRIBE(ItemUi, engine::Component, visual, txtLevel, btnShowInfor, notiUpgrade, objLock)

void ItemUi::onCreated() {
  if (btnShowInfor) btnShowInfor->clicked.add(this, &ItemUi::OnClickItem);
}

void ItemUi::InitItem(const DataItem& item) {
  data = item;
  visual->Init(item.type, item.star);
  if (txtLevel) txtLevel->setText(engine::format("Lv.{0}", item.level));
  // A locked item doesn't get the mark, even if its next level could be paid.
  if (notiUpgrade) notiUpgrade->setActive(!IsLock() && CanUpgrade());
  InitLock(IsLock());
}

void ItemUi::InitLock(bool isLocked) {
  if (objLock) objLock->setActive(isLocked);
}

bool ItemUi::IsLock() const {
  return !ItemManager::IsRankEnough(data);
}

bool ItemUi::CanUpgrade() const {
  return ItemManager::Instance()->CanUpgrade(data);
}

void ItemUi::OnClickItem() {
  UIBase::PlayClickBtnFx();
  UIManager::Instance()->ShowUI<ItemScreen>(UIName::ItemInforUpgrade)->Init(data);
}
