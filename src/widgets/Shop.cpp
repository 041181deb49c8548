/*
 * Hides the active screens before it opens the shop, as the other order would hide the shop too.
 */
#include "widgets/Shop.h"

#include "framework/ui/HasTabs.h"
#include "framework/ui/UIManager.h"

void Shop::Visit(Section section) {
  UIManager::Instance()->HideAllUiActive();
  UIManager::Instance()->ShowUI<HasTabs>(UIName::Shop)->SelectTab(section);
}
