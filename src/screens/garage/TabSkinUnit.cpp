#include "screens/garage/TabSkinUnit.h"

#include "data/DataManager.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/GameManager.h"
#include "framework/MasterHelper.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "framework/ui/UIToast.h"
#include "records/tables/DataBaseCharacter.h"
#include "screens/garage/SkinObj.h"
#include "sdk/analytics/LogEvent.h"
#include "sdk/analytics/LogServer.h"
#include "widgets/tanks/ScrollUnitResource.h"

DESCRIBE(TabSkinUnit, TabUnit, scrollUnit, skinPf, holdSkin, spSelectSkin, txtDesSkin, btnUnlockSkin, btnSelectSkin,
         txtSelectSkin, txtPriceSkin, imgPriceSkin)

void TabSkinUnit::onCreated() {
  btnUnlockSkin->clicked.add(this, &TabSkinUnit::OnUnlockSkin);
  btnSelectSkin->clicked.add(this, &TabSkinUnit::OnSelectSkin);
}

void TabSkinUnit::Open(const ShownUnit& shown) {
  this->shown = shown;
  const std::vector<DB_SkinUnit>& skins = shown.character->skin;
  MasterHelper::InitListObj(skins.size(), skinPf, listSkin, holdSkin, [&](SkinObj& cell, std::size_t i) {
    const bool isSelected = i == shown.unit->skin;
    const bool isUnlocked = std::ranges::count(shown.unit->listSkin, i) > 0;
    cell.object().show();
    cell.Init(static_cast<int>(i), skins[i], isSelected, !isUnlocked);
    UIExtention::SetSprite(cell.imgBtn, spSelectSkin.at(0));
    if (isSelected) OnClickSkin(&cell);
    if (std::exchange(cell.IsSetup, true)) return;
    cell.btn->clicked.add(this, [this, &cell] {
      UIBase::PlayClickBtnFx();
      OnClickSkin(&cell);
    });
  });
}

void TabSkinUnit::OnClickSkin(const engine::Ref<SkinObj>& cell) {
  if (curSkin) UIExtention::SetSprite(curSkin->imgBtn, spSelectSkin.at(0));
  curSkin = cell;
  UIExtention::SetSprite(cell->imgBtn, spSelectSkin.at(1));

  const bool isLocked = cell->IsLocked();
  const DataResource& price = cell->data->price;
  btnUnlockSkin->object().setActive(isLocked);
  btnSelectSkin->object().setActive(!isLocked && shown.isOwned);
  txtDesSkin->setText({});
  UIExtention::SetText(txtDesSkin, cell->data->des);
  UIExtention::SetText(txtSelectSkin, cell->objTick->active() ? "selected" : "select", StateCapText::AllCap);
  imgPriceSkin->object().setActive(price.amount >= 1);
  if (price.amount >= 1) {
    UIExtention::SetSprite(imgPriceSkin, DataManager::Instance()->GetSprite(price));
    txtPriceSkin->setText(std::to_string(price.amount));
  } else {
    UIExtention::SetText(txtPriceSkin, "locked", StateCapText::AllCap);
  }
  scrollUnit->IntroSkin(*cell->data, isLocked);
}

void TabSkinUnit::OnUnlockSkin() {
  GameManager::LogEvent(LogEvent::ClickBtnInUiUpgrade("unlock_skin"));
  UIBase::PlayClickBtnFx();
  if (!curSkin || curSkin->idx == shown.unit->skin) return;
  const auto toasts = UIManager::Instance()->toastUI;
  if (!shown.isOwned) {
    return toasts->GetToastNoti("need_unlock_x_first", 1, true, StateCapText::None, FormatText::F_String,
                                shown.character->name);
  }
  const DataResource& price = curSkin->data->price;
  if (price.type.resType != RES_type::Gem || price.amount < 1) return toasts->GetToastNoti(curSkin->data->des);
  const auto hub = DataManager::Instance();
  if (hub->GetRes(RES_type::Gem) < price.amount) return toasts->GetToastNoti("not_enought_resources");
  hub->UnlockSkin(shown.unit->type, static_cast<std::uint8_t>(curSkin->idx));
  hub->AddRes({RES_type::Gem, 0}, -price.amount, LogServer::UnlockSkin);
  UIManager::Instance()->RefreshUI();
}

void TabSkinUnit::OnSelectSkin() {
  GameManager::LogEvent(LogEvent::ClickBtnInUiUpgrade("select_skin"));
  UIBase::PlayClickBtnFx();
  if (!curSkin) return;
  DataManager::Instance()->SelectSkin(shown.unit->type, static_cast<std::uint8_t>(curSkin->idx));
  UIManager::Instance()->RefreshUI();
}
