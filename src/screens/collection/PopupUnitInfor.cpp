/*
 * Shows one tank with its items and lets the player equip it, select it or go to it in the
 * workshop. Everything is drawn from shown, which RefreshUI reads anew from the character, so a
 * change made elsewhere appears at the next refresh. The buttons act on shown as it is at the
 * click. Selecting and equipping are left to UiUpgrade and TabWeaponUnit.
 */
#include "screens/collection/PopupUnitInfor.h"

#include "data/DataManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "screens/garage/TabWeaponUnit.h"
#include "screens/garage/UiUpgrade.h"
#include "widgets/ButtonSprite.h"
#include "widgets/items/HoldSlotsItem.h"
#include "widgets/tanks/FigureUi.h"
#include "widgets/tanks/HoldTopInforUnit.h"

DESCRIBE(PopupUnitInfor, UIBase, infor, txtPower, iconRarity, ske, slotItem, objLock, btnAutoEquip, btnAutoUnequip,
         btnSelect, btnUnlock, btnGotoView, txtSelect, spBtnSelect)

void PopupUnitInfor::Setup() {
  UIBase::Setup();
  BindClick(btnAutoEquip, this, [this] { TabWeaponUnit::OnClickAutoEquip(shown); });
  BindClick(btnAutoUnequip, this, &PopupUnitInfor::OnClickAutoUnequip);
  BindClick(btnSelect, this, &PopupUnitInfor::OnSelectUnit);
  BindClick(btnUnlock, this, &PopupUnitInfor::OnClickGoToView);
  BindClick(btnGotoView, this, &PopupUnitInfor::OnClickGoToView);
}

void PopupUnitInfor::Init(const DataBaseCharacter& db) {
  // The character is enough here, as RefreshUI works out the rest. The pointer is kept, so it must
  // be to a record of the database and not to a copy.
  shown.character = &db;
  // Showing comes first, because RefreshUI does nothing while the popup is inactive.
  Show();
  RefreshUI();
}

void PopupUnitInfor::RefreshUI() {
  // The collection refreshes this popup along with itself, even when it is closed or has had no
  // tank yet.
  if (!shown.character || !object().active()) return;
  shown = ShownUnit::Of(*shown.character);
  slotItem->InitItemEquip(shown.unit->ListItem);
  initUnit();
}

void PopupUnitInfor::initUnit() {
  const DatabaseCharacterSO& units = DataManager::Instance()->dbCharacter();
  infor->Init(*shown.character, *shown.unit);
  txtPower->setText(std::to_string(shown.Power()));
  UIExtention::SetSprite(iconRarity, units.GetTankCardSpriteForRarity(shown.character->rarity).iconRarity);
  ske->ShowTank(shown.unit->type, shown.unit->skin);

  objLock->setActive(!shown.isOwned);
  btnUnlock->object().setActive(!shown.isOwned);
  // A tank that isn't owned has the unlock button in place of these three.
  for (const auto& button : {btnSelect, btnAutoEquip, btnAutoUnequip}) button->object().setActive(shown.isOwned);
  SetButtonSprite(btnSelect, spBtnSelect, shown.IsCurrent());
  UIExtention::SetText(txtSelect, shown.IsCurrent() ? "selected" : "select");
}

void PopupUnitInfor::OnClickAutoUnequip() {
  // With nothing equipped there is nothing to take off, and the click is passed over.
  if (!shown.unit->ListItem.empty()) TabWeaponUnit::OnClickAutoUnequip(shown);
}

void PopupUnitInfor::OnSelectUnit() {
  if (!shown.IsCurrent()) UiUpgrade::SelectUnit(shown.unit->type);
}

void PopupUnitInfor::OnClickGoToView() {
  const auto workshop = UIManager::Instance()->GetUiActive<UiUpgrade>(UIName::Upgrade);
  // Without an open workshop the click does nothing, and the collection stays.
  if (!workshop) return;
  UIManager::Instance()->HideUiActive(UIName::AllTank);
  // For an owned tank the workshop keeps the tab it was on.
  if (!shown.isOwned) workshop->SelectTab(UiUpgrade::Upgrade);  // where it is unlocked
  // The workshop counts tanks by their place in dataPlayer, which is the distance from its first
  // record: the fourth tank gives 3. This holds just for a pointer into that array.
  workshop->GotoUnit(static_cast<int>(shown.character - DataManager::Instance()->dbCharacter().dataPlayer.data()));
}
