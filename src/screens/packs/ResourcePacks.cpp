/*
 * Holds the small differences between popups that mostly rely on BasePack: which lists are filled,
 * what replaces a sold option, and a screen refresh on closing.
 */
#include "screens/packs/ResourcePacks.h"

#include "framework/ui/UIManager.h"
#include "screens/packs/GroupPack.h"
#include "widgets/resources/ListResUi.h"

DESCRIBE(PackResource, BasePack)
DESCRIBE(PackMinigame, PackResource)
DESCRIBE(UIPackage, BasePack, listRes2, money)
DESCRIBE(PackRemoveAds, BasePack, objDone)
DESCRIBE(PackRemoveAdsFull, BasePack)

void PackMinigame::Hide(bool hasShowOutAnim) {
  BasePack::Hide(hasShowOutAnim);
  UIManager::Instance()->RefreshUI();
}

void UIPackage::InitContent() {
  ListGifts(listRes2);
  ListGifts(money);
}

void PackRemoveAds::InitContent() {
  // Option i uses the same index in objDone, packs and listRes; a held option swaps its price and
  // gifts for the done sign.
  for (std::size_t i = 0; i < std::min(objDone.size(), data->groupData.size()); ++i) {
    const bool isHeld = data->groupData[i].IsHeld();
    objDone[i]->setActive(isHeld);
    packs.at(i)->object().setActive(!isHeld);
    listRes.at(i)->object().setActive(!isHeld);
  }
}
