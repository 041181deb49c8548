/*
 * Decides by stock, ads and gems which of three buttons a chest shows, and carries out the way of
 * paying behind it. All three ways end in OpenChest, which rolls the reward and hands it to the
 * opening screen. The buttons are chosen in Init and stay as they are afterwards, so the owner has
 * to call Init again once the stock or the ads left have changed. The chest's data is built anew
 * from chestType at each step.
 */
#include "screens/chests/ChestButtons.h"

#include "data/DataManager.h"
#include "data/RewardedAd.h"
#include "data/Wallet.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/Owned.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/DataUIBase.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "screens/chests/UiOpenChest.h"
#include "sdk/analytics/LogServer.h"
#include "shop/chests/ShopChest.h"
#include "widgets/UiConfirmation.h"

DESCRIBE(ChestButtons, engine::Component, openChestFreeButton, openChestAdsButton, openChestGemButton, chestFreeLeft,
         adsLeft, gemCost, isPreview)

namespace {
constexpr char Reason[] = "open_chest";
}

void ChestButtons::Init(const DataTypeResource& chestType) {
  this->chestType = chestType;
  // Init also serves as the refresh, so the clicks are bound the first time alone; bound again,
  // one click would pay more than once.
  if (!std::exchange(isSetup, true)) {
    BindClick(openChestFreeButton, this, &ChestButtons::OnClickOpenChestFree);
    BindClick(openChestAdsButton, this, &ChestButtons::OnClickOpenChestAds);
    BindClick(openChestGemButton, this, &ChestButtons::OnClickOpenChestGem);
  }
  ValidateOpenButton();
}

void ChestButtons::ValidateOpenButton() {
  const ShopChest chest(chestType);
  const bool isFree = chest.Held() > 0;
  // With no stock and no ads left today, a chest that opens for ads shows a greyed ad button in
  // the preview, but the gem button in the shop.
  const bool isForAd = !isFree && (isPreview ? chest.chestInfor.isAdsOpen : chest.AdsLeft() > 0);

  openChestFreeButton->object().setActive(isFree);
  UIExtention::SetText(chestFreeLeft, "free_chest_left_x", chest.Held());
  openChestAdsButton->object().setActive(isForAd);
  openChestAdsButton->setUsable(chest.AdsLeft() > 0);
  UIExtention::SetValue(adsLeft, engine::format("{0}/{1}", chest.AdsLeft(), chest.chestInfor.adsPerDay));
  openChestGemButton->object().setActive(!isFree && !isForAd);
  openChestGemButton->setUsable(Wallet::CanPay(Wallet::Gems(chest.chestInfor.gemCost)));
  UIExtention::SetValue(gemCost, chest.chestInfor.gemCost);
}

void ChestButtons::OnClickOpenChestFree() {
  Wallet::Pay(DataResource{.type = chestType, .amount = 1}, Reason, [this] { OpenChest(); });
}

void ChestButtons::OnClickOpenChestAds() {
  // The ad is counted in the callback and before the opening, so leaving the ad button unwatched
  // costs nothing of the day's allowance.
  RewardedAd::Watch(this, LogServer::AdsBonusEvent, [this] {
    ShopChest(chestType).CountAd();
    OpenChest();
  });
}

void ChestButtons::OnClickOpenChestGem() {
  // With the question switched off the gems are asked for at once. Otherwise OpenGemChest waits
  // for the answer, and the price is looked up again there.
  if (!DataManager::Instance()->dataShop->shouldAskBuyChest) return OpenGemChest();
  const auto question = UIManager::Instance()->ShowUI<UiConfirmation>(UIName::Confirmation);
  question->SetDescription("open_chest_for_x", ShopChest(chestType).chestInfor.gemCost);
  question->Init(engine::owned(this, &ChestButtons::OpenGemChest), {}, ShopChest::SetShouldAskBuyChest);
}

void ChestButtons::OpenGemChest() {
  Wallet::Pay(Wallet::Gems(ShopChest(chestType).chestInfor.gemCost), Reason, [this] { OpenChest(); });
}

// The opening hides the balances, and the preview has none of its own to bring back.
void ChestButtons::OpenChest() {
  const auto screens = UIManager::Instance();
  const ShopChest chest(chestType);
  const std::vector<DataResource> reward = isPreview ? chest.Roll() : chest.RollOnCard();
  screens->HideUiActive(UIName::Tutorial);
  // The closing callback captures the manager and not this component, so it doesn't need these
  // buttons to be there still.
  screens->ShowUI<UiOpenChest>(UIName::ChestOpen, [screens] { screens->ShowTop(DataUIBase::MainPages); })
      ->Init(chestType, reward);
}
