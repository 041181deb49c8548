/*
 * Fills shop entries that give a resource for a price or a watched ad, and hands out what was
 * bought. Init remembers the table row and sets the labels and the button from it; a gold entry
 * then lays its daily free claim and its ad limit over that. A click decides between free, paid
 * and ad by the same row. Each of these ways ends in Grant, which passes amount and reason to
 * DataManager.
 */
#include "screens/shop/PackGoldUi.h"

#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/RewardedAd.h"
#include "data/Wallet.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/audio/AudioManager.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "sdk/analytics/LogFirebase.h"
#include "sdk/analytics/LogServer.h"
#include "widgets/resources/AmountRange.h"

DESCRIBE(PackItemUi, engine::Component, btnBuy, txtName, txtValue, txtPrice, iconPreview, iconPrice, holdPrice, holdAds)
DESCRIBE(PackGoldUi, PackItemUi, txtLimitAds, holdFree, noti)

void PackItemUi::Init(const DB_PackItem& data) {
  // The old pointer is null only at the first Init, so repeated refreshes don't bind the click
  // twice. The call is virtual, so a gold entry still reaches its own OnClickBuy. Only the row's
  // address is kept, so the row must outlive the entry.
  if (!std::exchange(this->data, &data)) BindClick(btnBuy, this, &PackItemUi::OnClickBuy);
  const auto hub = DataManager::Instance();
  object().show();
  UIExtention::SetSprite(iconPreview, data.iconPreview);
  UIExtention::SetText(txtName, "shop_" + DataTypeResource::GetKeyRes(data.typeGift));
  txtValue->setText(AmountRange(data.minAmount, data.maxAmount));
  holdAds->setActive(data.isWatchAds);
  holdPrice->setActive(!data.isWatchAds);
  btnBuy->setUsable(data.isWatchAds || Wallet::CanPay(data.Price()));
  // The price holder is hidden for an ad, so its icon and text needn't be filled.
  if (data.isWatchAds) return;
  UIExtention::SetSprite(iconPrice, hub->GetSprite(data.typePrice));
  txtPrice->setText(std::to_string(data.priceAmount));
}

void PackItemUi::OnClickBuy() {
  if (data->isWatchAds) {
    RewardedAd::Watch(this, LogFirebase::ClickWatchAdsGold, [this] { Grant(LogServer::AdsGold, data->GetAmount()); });
  } else {
    Buy(LogServer::BuyItem(DataTypeResource::GetKeyRes(data->typeGift)));
  }
}

bool PackItemUi::Buy(const std::string& reason) {
  // The callback holds reason by reference and may only run while this call lasts.
  return Wallet::Pay(data->Price(), reason, [&] {
    Grant(reason, data->GetAmount());
    GameManager::OnAddProgressTask(ETaskName::BuyShop, 1, true);
  });
}

void PackItemUi::Grant(const std::string& reason, int amount) const {
  DataManager::Instance()->ReceiveRes(ETypeReceiveGiftt::popup, reason, {{.type = data->typeGift, .amount = amount}});
}

void PackGoldUi::Init(const DB_PackGold& data) {
  // The base treats the row as an ordinary offer and sets data, which IsFree and AdsLeft need.
  PackItemUi::Init(data);
  holdFree->setActive(IsFree());
  noti->setActive(IsFree() || (data.isWatchAds && AdsLeft() > 0 && !DataManager::HasViewAdsInTab(0)));
  if (IsFree()) {
    holdAds->hide();
    holdPrice->hide();
    // The base may have disabled the button for lack of funds, which doesn't matter for a free
    // claim.
    btnBuy->setUsable(true);
    txtValue->setText(std::to_string(data.dailyFree));
  } else if (data.isWatchAds) {
    // The base leaves every ad entry usable. With a limit of 5 and 2 watched the label gets 3/5;
    // at 5 watched the button is disabled.
    btnBuy->setUsable(AdsLeft() > 0);
    const std::string left = engine::format("{0}/{1}", AdsLeft(), data.limitAds);
    UIExtention::SetText(txtLimitAds, "watch_x", left);
  }
}

bool PackGoldUi::IsFree() const {
  return data->dailyFree > 0 && !DataManager::Instance()->IsClaimDailyGold(data->id);
}

int PackGoldUi::AdsLeft() const {
  // Never negative: a limit of 3 with a count of 4 gives 0.
  return std::max(0, data->limitAds - DataManager::Instance()->GetCountAdsGold(data->id));
}

void PackGoldUi::OnClickBuy() {
  // The free claim comes first, even on an entry that otherwise asks for an ad.
  if (IsFree()) {
    ClaimFree();
  } else if (!data->isWatchAds) {
    if (Buy(LogServer::BuyGold)) AudioManager::Instance()->PlaySFX(EAudioClip::receive);
  } else if (AdsLeft() > 0) {
    RewardedAd::Watch(this, LogFirebase::ClickWatchAdsGold, [this] {
      // The view is recorded before the grant, so anything the grant sets off already reads the
      // new count.
      DataManager::Instance()->SetCountAdsGold(data->id, 1, true);
      Grant(LogServer::AdsGold, data->GetAmount());
    });
  }
}

void PackGoldUi::ClaimFree() {
  // Marked as claimed first, so that IsFree is false when the redraw asks, and the entry returns
  // to its price or ad.
  DataManager::Instance()->SetClaimDailyGold(data->id, true);
  Grant(LogServer::FreeGold, data->dailyFree);
  UIManager::Instance()->RefreshUI();
}
