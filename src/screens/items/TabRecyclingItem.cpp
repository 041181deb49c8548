/*
 * Previews an item with its refund, and on confirmation sets it back to level 1 and pays that
 * refund out. Init hands over the item, while Show and Hide only switch the panel. The preview and
 * the click both ask GetResRecycling, so they follow the same rule.
 */
#include "screens/items/TabRecyclingItem.h"

#include "data/DataManager.h"
#include "engine/interface/Button.h"
#include "framework/audio/AudioManager.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIManager.h"
#include "progression/items/ItemManager.h"
#include "sdk/analytics/LogServer.h"
#include "widgets/items/ItemUi.h"
#include "widgets/resources/ListResUi.h"

DESCRIBE(TabRecyclingItem, engine::Component, itemPrevew, listResRecycling, btnDisassemble, btnClose)

void TabRecyclingItem::onCreated() {
  BindClick(btnDisassemble, this, &TabRecyclingItem::onClickDisassemble);
  BindClick(btnClose, this, &TabRecyclingItem::Hide);
}

void TabRecyclingItem::Init(DataItemRef item) {
  data = std::move(item);
  itemPrevew->InitItem(*data);
  listResRecycling->Init(ItemManager::Instance()->GetResRecycling(*data));
}

void TabRecyclingItem::Show() {
  object().show();
}

void TabRecyclingItem::Hide() {
  object().hide();
}

void TabRecyclingItem::onClickDisassemble() {
  // Until Init has run there is no item to take back.
  if (!data) return;
  const auto items = ItemManager::Instance();
  // Read before the level drops to 1, since the refund depends on the levels the item still has.
  const std::vector<DataResource> refund = items->GetResRecycling(*data);
  items->UpgradeItem(data, 1);
  DataManager::Instance()->ReceiveRes(ETypeReceiveGiftt::popup, LogServer::RecyclingItem, refund);
  // Other screens are redrawn once both the level and the resources have changed.
  UIManager::Instance()->RefreshUI();
  AudioManager::Instance()->PlaySFX(EAudioClip::recyclingItem);
  Hide();
}
