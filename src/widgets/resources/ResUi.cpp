/*
 * Fills a cell from a resource and answers its touches. OnClickRes first opens the explanation,
 * unless the cell is there to be claimed or has nothing to explain, and then runs the callback if
 * there is one.
 */
#include "widgets/resources/ResUi.h"

#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/Text.h"
#include "framework/ui/UIManager.h"
#include "widgets/info/UiResInfor.h"
#include "widgets/items/ItemUi.h"
#include "widgets/resources/VisualResUI.h"
#include "widgets/shell/UITop.h"

DESCRIBE(ResUi, engine::Component, visual, txtValue, txtDesc, btnShowInfor, itemUI, xValue, isConvertValue)

void ResUi::Init(const DataResource& data, std::function<void()> onClickRes) {
  this->data = data;
  isClaimable = false;
  _cb = data.IsItem() || data.IsTankCard() ? nullptr : std::move(onClickRes);
  // The exchange yields false only the first time, so filling the cell again doesn't bind the
  // click again.
  if (!std::exchange(isSetup, true) && btnShowInfor) btnShowInfor->clicked.add(this, &ResUi::OnClickRes);
  visual->Init(data.type, data.star, data._bg, data._icon);
  if (itemUI) InitItem();
  if (txtValue) txtValue->setText(ValueText());
  if (txtDesc) txtDesc->setText(data.des);
}

void ResUi::InitClaim(const DataResource& data, std::function<void()> claim) {
  Init(data);
  // Both fields are set after Init, which resets isClaimable and drops the callback of items and
  // tank cards.
  _cb = std::move(claim);
  isClaimable = true;
}

void ResUi::InitItem() {
  // The cell may have shown a locked item before.
  if (!data.IsItem()) return itemUI->InitLock(false);
  // A level below 1 counts as 1, as it does in ValueText.
  const auto level = std::max<std::int16_t>(data.level, 1);
  itemUI->InitItem({.type = data.type, .level = level, .star = data.star, .lvRequire = data.lvRequire});
}

std::string ResUi::ValueText() const {
  if (data.IsItem()) return engine::format("Lv.{0}", std::max<int>(data.level, 1));
  // Nothing is written for an amount of 0, not even xValue.
  if (data.amount == 0) return {};
  return xValue + (isConvertValue ? UITop::ConvertValue(data.amount) : std::to_string(data.amount));
}

void ResUi::OnClickRes() {
  if (!isClaimable && UiResInfor::HasInfor(data))
    UIManager::Instance()->ShowUI<UiResInfor>(UIName::ResInfor)->Init(data);
  if (const auto heard = _cb) heard();  // a copy, because it may fill this cell anew
}
