/*
 * Shows what the subscription gives and starts its purchase through InappHelper. The purchase date
 * reported there is the only sign of a running subscription: IsHeld reads it both to swap the
 * price for the running sign and to refuse a second purchase. A successful answer refreshes the
 * screens and closes the popup, without granting anything here.
 */
#include "screens/packs/SubPack.h"

#include "data/DataManager.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/Owned.h"
#include "framework/audio/AudioManager.h"
#include "framework/MasterHelper.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "progression/drones/DroneManager.h"
#include "screens/packs/GroupPack.h"
#include "sdk/store/InappHelper.h"

DESCRIBE(SubPackGift, engine::Component, imgIcon, txtDes)
DESCRIBE(SubPack, BasePack, giftPf, holdDailyGift, btnPolicy, btnTermOfUs, objRunning)

void SubPackGift::Init(const DataResource& d) {
  object().show();
  UIExtention::SetSprite(imgIcon, DataManager::Instance()->GetSprite(d));
  UIExtention::SetText(txtDes, d.des, d.amount);
}

void SubPack::Setup() {
  BasePack::Setup();
  BindClick(btnPolicy, this, InappHelper::onclickPolicy);
  BindClick(btnTermOfUs, this, InappHelper::onclickTermsofuse);
  // A button without a link to open is hidden.
  btnPolicy->object().setActive(!InappHelper::linkPolicy().empty());
  btnTermOfUs->object().setActive(!InappHelper::linkTermsofuse().empty());
}

void SubPack::InitContent() {
  // A copy, because the gifts that DroneManager reports as second are left out of the list but
  // must remain in the pack's data.
  std::vector<DataResource> gifts = data->groupData.at(0).gifts;
  std::erase_if(gifts, [](const DataResource& gift) { return DroneManager::Instance()->IsSecond(gift); });
  MasterHelper::InitListObj(gifts.size(), giftPf, listDailyGift, holdDailyGift,
                            [&](SubPackGift& row, std::size_t i) { row.Init(gifts[i]); });
  objRunning->setActive(IsHeld(0));
  packs.at(0)->object().setActive(!IsHeld(0));
}

bool SubPack::IsHeld(int index) const {
  // A date of 0 means not subscribed.
  return InappHelper::Instance()->GetPurchaseDate(engine::at(data->groupData, index).sku) > 0;
}

void SubPack::OnClickBuy(int index) {
  if (IsHeld(index)) return;
  const auto onAnswer = [this](const PurchaseCallback& answer) {
    // With a status other than 1 the popup stays open, so the player can try again.
    if (answer.status != 1) return;
    AudioManager::Instance()->PlaySFX(EAudioClip::receive);
    UIManager::Instance()->RefreshUI();
    Hide();
  };
  InappHelper::Instance()->BuySubscription(engine::at(data->groupData, index).sku, where,
                                           engine::owned(this, onAnswer));
}
