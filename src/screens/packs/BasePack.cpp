/*
 * Shows the options, gifts and remaining time of one pack, and starts its purchase. Show has to
 * find the pack manager before Initialized can load the data, and Initialized then fills the
 * common parts and calls InitContent for what a derived popup adds. onStep keeps the time up to
 * date and closes the pack when it runs out. Hide destroys the popup and passes the turn to the
 * next offer.
 */
#include "screens/packs/BasePack.h"

#include "engine/At.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/Owned.h"
#include "framework/MGTime.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Colored.h"
#include "framework/ui/TimeLeft.h"
#include "framework/ui/UIExtention.h"
#include "records/Const.h"
#include "screens/packs/GroupPack.h"
#include "widgets/resources/ListResUi.h"

DESCRIBE(GroupDesPack, void, txtDes, holdDes)
DESCRIBE(BasePack, UIBase, packs, listRes, bgRes, des, txtTitle, txtTime, holdTime, imgIcon, imgBg)

void BasePack::Setup() {
  UIBase::Setup();
  for (int i = 0; i < engine::countOf(packs); ++i) {
    BindClick(engine::at(packs, i)->buyButton, this, [this, i] { OnClickBuy(i); });
  }
}

void BasePack::Show(std::function<void()> onHideDone) {
  iapManager = AbsIAPManager::Find();
  if (!iapManager) return object().destroy();
  UIBase::Show(std::move(onHideDone));
}

void BasePack::Hide(bool) {
  // Hide can be reached more than once, for example from InitContent and then from onStep. Without
  // this check the next offer would be asked for twice.
  if (!alive()) return;
  object().destroy();
  ShowNextPromo();
}

void BasePack::ShowNextPromo() {
  iapManager->RemovePromoShow();
  iapManager->ShowPromo(where);
}

// ---- What is seen

void BasePack::Initialized(PackType tp, const std::string& where) {
  // Destroyed directly and not through Hide, because ShowNextPromo needs the manager.
  if (!iapManager) return object().destroy();
  this->where = where;
  type = tp;
  data = iapManager->GetPromoData(tp);
  if (!data || !IsOnOffer()) return Hide();

  for (std::size_t i = 0; i < packs.size(); ++i) {
    // Surplus buttons are hidden: with three buttons and two options the third goes.
    packs[i]->object().setActive(i < data->groupData.size());
    if (i < data->groupData.size()) packs[i]->InitGroupPack(data->groupData[i]);
  }
  ListGifts(listRes);
  InitDes(data->des);
  if (txtTitle) UIExtention::SetText(txtTitle, data->name);
  if (holdTime) holdTime->setActive(EndTime().has_value());
  UIExtention::SetSprite(imgIcon, data->icon);
  UIExtention::SetSprite(imgBg, data->bg);
  InitContent();
  // Called at once, so that the time is right from the start and an offer that has run out closes
  // now.
  onStep();
}

void BasePack::InitDes(const std::vector<std::string>& keys) {
  for (std::size_t i = 0; i < des.size(); ++i) {
    // Lines beyond the given keys get an empty key, which hides them.
    const std::string key = i < keys.size() ? keys[i] : "";
    des[i].holdDes->setActive(!key.empty());
    UIExtention::SetText(des[i].txtDes, key);
  }
}

void BasePack::ListGifts(const std::vector<engine::Ref<ListResUi>>& lists) const {
  for (std::size_t i = 0; i < lists.size(); ++i) {
    // A copy, so that the background set below does not change the pack's own data.
    auto gifts = i < data->groupData.size() ? data->groupData[i].gifts : std::vector<DataResource>();
    for (DataResource& gift : gifts) gift._bg = bgRes.empty() ? gift._bg : bgRes;
    lists[i]->Init(gifts);
  }
}

std::optional<std::int64_t> BasePack::EndTime() const {
  if (!data || data->showTime < 1) return std::nullopt;
  // showTime counts seconds and the result is in milliseconds: 3600 adds 3,600,000.
  return iapManager->GetTimeActive(type) + data->showTime * 1000;
}

void BasePack::onStep() {
  // Without a time label no end is looked up, so such a popup is not closed from here.
  const auto end = txtTime ? EndTime() : std::nullopt;
  if (!end) return;
  const std::int64_t left = *end - MGTime::GetUtcTime();
  if (left <= 0) return Hide();
  const std::string time = TimeLeft::Brief(left);
  if (TimeKey().empty()) return txtTime->setText(time);
  UIExtention::SetText(txtTime, TimeKey(), Colored(Const::COLOR_GREEN, time));
}

// ---- Buying

void BasePack::OnClickBuy(int index) {
  const PackOrder order = OrderOf(index);
  // The order is copied into the callback, so it still names what was bought if the popup's
  // choices change before the purchase completes.
  iapManager->Buy(order, where, engine::owned(this, [this, order] { OnBuySuccess(order); }));
}

PackOrder BasePack::OrderOf(int index) const {
  return PackOrder::Of(*data, index);
}

void BasePack::OnBuySuccess(const PackOrder&) {
  if (iapManager->IsMaxPurchase(type) || !IsOnOffer()) Hide();
}
