/*
 * Lists the avatars or the frames in one set of items and saves a choice as soon as it is tapped.
 * RefreshUI takes both chosen ids from the player's data, and OpenTab fills the list. Selected()
 * refers to the id of the open tab, so the same click path serves both; an id is a place in its
 * list.
 */
#include "screens/profile/AvatarPopup.h"

#include "data/DataManager.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "framework/MasterHelper.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIManager.h"
#include "records/tables/DataAvatarSO.h"
#include "widgets/ButtonSprite.h"
#include "widgets/players/AvatarObj.h"

DESCRIBE(AvatarPopup, UIBase, avatarPf, holdAllAvatar, tickIcon, btnAvatar, btnFrame, btSpr)

void AvatarPopup::Setup() {
  UIBase::Setup();
  BindClick(btnAvatar, this, &AvatarPopup::OnClickAvatarTab);
  BindClick(btnFrame, this, &AvatarPopup::OnClickFrameTab);
}

void AvatarPopup::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  // OpenTab ignores the tab that is already open. With None, RefreshUI fills the list even if the
  // avatars were open last.
  tabId = Tab::None;
  RefreshUI();
}

void AvatarPopup::RefreshUI() {
  const DataUser& me = DataManager::Instance()->GetMyInfo();
  selectAvatarID = me.avaId;
  selectFrameID = me.frameId;
  OpenTab(Tab::Avatars);
}

void AvatarPopup::OpenTab(Tab tab) {
  if (std::exchange(tabId, tab) == tab) return;
  SetButtonSprite(btnAvatar, btSpr, tab != Tab::Avatars);
  SetButtonSprite(btnFrame, btSpr, tab != Tab::Frames);
  Initialized();
}

void AvatarPopup::Initialized() {
  const DataAvatarSO& table = *DataManager::Instance()->dbAvatar;
  const bool isAvatars = tabId == Tab::Avatars;
  const std::size_t count = (isAvatars ? table.avatars : table.frames).size();
  MasterHelper::InitListObj(count, avatarPf, allAvatars, holdAllAvatar, [&](AvatarObj& item, std::size_t place) {
    const int index = static_cast<int>(place);
    // The click is bound once per item, however often the list is filled; which list the index
    // belongs to is settled by the tab open at the click.
    if (!std::exchange(item.IsSetup, true)) BindClick(item.btn, this, [this, index] { OnSelectClick(index); });
    item.object().name = "Choice" + std::to_string(index);
    item.object().show();
    item.Init(isAvatars ? index : 0, isAvatars ? 0 : index);
    if (index == Selected()) UpdateTickIcon(item);
  });
}

void AvatarPopup::OnSelectClick(int index) {
  Selected() = index;
  OnClickSelectButton();
}

void AvatarPopup::OnClickSelectButton() {
  DataManager::Instance()->SetAvatar(selectAvatarID, selectFrameID);
  UpdateTickIcon(*engine::at(allAvatars, Selected()));
  UIManager::Instance()->RefreshUI();
}

void AvatarPopup::UpdateTickIcon(const AvatarObj& item) {
  // One tick serves the whole list: it moves under the chosen item and is then put at that item's
  // origin.
  tickIcon->setParent(&item.object(), engine::Place::KeepLocal);
  tickIcon->get<engine::Frame>()->setPosition({0, 0});
}
