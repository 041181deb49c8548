/*
 * Lists the skins of the shown tank and lets the player try on, buy and wear them. Open fills one
 * cell per skin and chooses the worn one itself, which goes the same way as a press: OnClickSkin
 * moves the frame, sets buttons and price, and passes the skin to the preview. The chosen cell
 * stays in curSkin, and both button handlers act on it and on the copy of the tank that the last
 * Open stored. Cells are reused between openings, so their clicks are bound just once.
 */
#include "screens/garage/TabSkinUnit.h"

#include "data/DataManager.h"
#include "data/Wallet.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/MasterHelper.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "records/tables/DataBaseCharacter.h"
#include "screens/garage/SkinObj.h"
#include "sdk/analytics/LogEvent.h"
#include "sdk/analytics/LogServer.h"
#include "widgets/ButtonSprite.h"
#include "widgets/resources/ShowPrice.h"
#include "widgets/tanks/ScrollUnitResource.h"

DESCRIBE(TabSkinUnit, TabUnit, scrollUnit, skinPf, holdSkin, spSelectSkin, txtDesSkin, btnUnlockSkin, spBtnUnlock,
         btnSelectSkin, spBtnSelect, txtSelectSkin, txtPriceSkin, imgPriceSkin)

void TabSkinUnit::onCreated() {
  BindClick(btnUnlockSkin, this, &TabSkinUnit::OnUnlockSkin, LogEvent::ClickBtnInUiUpgrade("unlock_skin"));
  BindClick(btnSelectSkin, this, &TabSkinUnit::OnSelectSkin, LogEvent::ClickBtnInUiUpgrade("select_skin"));
}

void TabSkinUnit::Open(const ShownUnit& shown) {
  this->shown = shown;
  const std::vector<DB_SkinUnit>& skins = shown.character->skin;
  MasterHelper::InitListObj(skins.size(), skinPf, listSkin, holdSkin, [&](SkinObj& cell, std::size_t i) {
    const bool isSelected = i == shown.unit->skin;
    // The unit lists its unlocked skins by index: with {0, 2} in the list, cell 1 is locked.
    const bool isUnlocked = std::ranges::count(shown.unit->listSkin, i) > 0;
    cell.object().show();
    cell.Init(static_cast<int>(i), skins[i], isSelected, !isUnlocked);
    // The plain frame comes before the choice below, or it would wipe the chosen frame off the
    // worn skin.
    UIExtention::SetSprite(cell.imgBtn, spSelectSkin.at(0));
    // Needs the cell filled, since OnClickSkin reads its lock, its tick and its data.
    if (isSelected) OnClickSkin(&cell);
    // The exchange returns the old flag: false on the first opening, so the click is bound, and
    // true later, so it is left alone. A second binding would handle each press twice.
    if (std::exchange(cell.IsSetup, true)) return;
    BindClick(cell.btn, this, [this, &cell] { OnClickSkin(&cell); });
  });
}

void TabSkinUnit::OnClickSkin(const engine::Ref<SkinObj>& cell) {
  // The old frame is reset before the new one is set, so pressing the chosen cell again still ends
  // with the chosen frame.
  if (curSkin) UIExtention::SetSprite(curSkin->imgBtn, spSelectSkin.at(0));
  curSkin = cell;
  UIExtention::SetSprite(cell->imgBtn, spSelectSkin.at(1));

  const bool isLocked = cell->IsLocked();
  const DataResource& price = cell->data->price;
  btnUnlockSkin->object().setActive(isLocked);
  btnSelectSkin->object().setActive(!isLocked);
  txtDesSkin->setText({});
  UIExtention::SetText(txtDesSkin, price.des);
  const bool isWorn = cell->objTick->active();
  UIExtention::SetText(txtSelectSkin, isWorn ? "selected" : "select", StateCapText::AllCap);
  SetButtonSprite(btnSelectSkin, spBtnSelect, shown.isOwned && !isWorn);
  // A skin with an amount below 1 has no price to pay, so its button keeps the idle look and the
  // label says that it is locked.
  SetButtonSprite(btnUnlockSkin, spBtnUnlock, price.amount >= 1 && Wallet::CanPay(price));
  imgPriceSkin->object().setActive(price.amount >= 1);
  if (price.amount >= 1) {
    UIExtention::SetSprite(imgPriceSkin, DataManager::Instance()->GetSprite(price));
    ShowPrice(txtPriceSkin, price);
  } else {
    UIExtention::SetText(txtPriceSkin, "locked", StateCapText::AllCap);
    txtPriceSkin->setColor({});
  }
  scrollUnit->IntroSkin(*cell->data, isLocked);
}

void TabSkinUnit::OnUnlockSkin() {
  // MayChange comes last because it shows a toast when the tank isn't owned, and the other two
  // cases should end silently.
  if (!curSkin || curSkin->idx == shown.unit->skin || !shown.MayChange()) return;
  const DataResource& price = curSkin->data->price;
  // Just gem prices are paid here; for any other kind of price the press does nothing.
  if (price.type.resType != RES_type::Gem || price.amount < 1) return;
  Wallet::Pay(price, LogServer::UnlockSkin, [this] {
    // The skin index goes on as a single byte, so it has to stay within 0 to 255.
    DataManager::Instance()->UnlockSkin(shown.unit->type, static_cast<std::uint8_t>(curSkin->idx));
  });
}

void TabSkinUnit::OnSelectSkin() {
  // OnClickSkin shows this button just for unlocked skins, so what is left to ask is whether the
  // tank is owned.
  if (!curSkin || !shown.MayChange()) return;
  DataManager::Instance()->SelectSkin(shown.unit->type, static_cast<std::uint8_t>(curSkin->idx));
  UIManager::Instance()->RefreshUI();
}
