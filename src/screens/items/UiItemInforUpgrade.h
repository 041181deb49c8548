#pragma once

#include <vector>

#include "engine/animation/Tween.h"
#include "framework/ui/UIBase.h"
#include "records/DataResource.h"
#include "records/saved/DataItem.h"
#include "widgets/items/ItemScreen.h"

namespace engine {
class Group;
class Image;
class Label;
class Particles;
}
class TabItemInfo;
class TabRecyclingItem;

// The card of one of the player's items. He upgrades and recycles it here, and puts it on the tank that the workshop
// shows, or takes it off.
class UiItemInforUpgrade : public UIBase, public ItemScreen {
  DESCRIBED(UiItemInforUpgrade)

  engine::Ref<TabItemInfo> infor;
  engine::Ref<engine::Group> groupRank;  // blinks when the player's rank is too low
  engine::Ref<engine::Button> btnEquipItem, btnUnEquipItem, btnUpgrade, btnQuickUpgrade, btnRecycling;
  engine::Ref<engine::Object> notiUpgrade;
  std::vector<std::string> spBtnEquip, spUpgrade, spQuickUpgrade;  // what can't be done, and what can
  engine::Ref<engine::Label> txtGoldUpgrade;
  engine::Ref<engine::Object> objBook;
  engine::Ref<engine::Object> objMaxLevel;  // in place of the price
  engine::Ref<engine::Image> imgBook;
  engine::Ref<engine::Label> txtBookName, txtBookConsume;
  std::vector<engine::Ref<engine::Particles>> fx_Upgrade;
  engine::Ref<TabRecyclingItem> tabRecyclingItem;

  void Setup() override;
  void RefreshUI() override;
  void Hide(bool hasShowOutAnim = false) override;
  void Init(const DataItem& item) override;

 private:
  void ShowItem();
  void InitUpgrade();
  void ShowBooks(const DataResource& books);
  void ShowTutorial();
  void onClickUpgrade(bool isQuick);
  void onClickEquipItem();
  void onClickUnEquipItem();
  void onClickRecycling();
  void AnimUpgrade();
  void WarningRank();

  DataItemRef data;
  engine::Tween ie_warningRank, hop;
};
