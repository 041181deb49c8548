/*
 * Fills the shop's cells from currentPacks and carries out purchases against counts that
 * CommanderDataManager keeps for the week. Left decides whether an offer can still be bought, and
 * both the cells and OnClickBuy ask it. Init redraws the cells on opening and on each RefreshUI,
 * while onFrame starts a new week once resetTime has passed.
 */
#include "screens/commander/UiShopCommander.h"

#include "data/DataManager.h"
#include "data/modes/CommanderDataManager.h"
#include "data/Wallet.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/MasterHelper.h"
#include "framework/MGTime.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Colored.h"
#include "framework/ui/Localized.h"
#include "framework/ui/TimeLeft.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "sdk/analytics/LogServer.h"
#include "widgets/ButtonSprite.h"
#include "widgets/resources/ResName.h"
#include "widgets/resources/ShowPrice.h"

DESCRIBE(ItemCommanderPack, void, price, value, dailyLimit, icon)
DESCRIBE(ItemInCommanderShopPopup, engine::Component, btnBuy, spBuy, imgIconPreview, imgIconPrice, txtName, txtValue,
         txtPrice, txtItemLeft)
DESCRIBE(UiShopCommander, UIBase, ticketPack, hold, currencyLeft, timeTillResetTxt, currentPacks)

namespace {

// Price and amount are not part of the key, so a pack of 1 and a pack of 5 of the same thing raise
// the same count.
ItemExchangePurchased keyOf(const ItemCommanderPack& pack) {
  return {pack.value.type.resType, pack.value.type.id};
}

}

int ItemCommanderPack::Left() const {
  if (DataManager::Instance()->IsOwned(value.type)) return 0;
  // With a limit of 5 and 2 bought, 3 are left.
  return dailyLimit - CommanderDataManager::Current().GetItemExchangePurchased(keyOf(*this));
}

void ItemInCommanderShopPopup::Init(const ItemCommanderPack& data) {
  this->data = data;
  const DataManager& hub = *DataManager::Instance();
  UIExtention::SetSprite(imgIconPreview, data.icon.empty() ? hub.GetSprite(data.value) : data.icon);
  UIExtention::SetSprite(imgIconPrice, hub.GetSprite(data.price));
  txtName->setText(ResName(data.value.type));
  txtValue->setText(std::to_string(data.value.amount));
  ShowPrice(txtPrice, data.price);
  txtItemLeft->setText(Localized("pvp_item_left", data.Left(), data.dailyLimit));
  txtItemLeft->setColor(RedUnless(data.Left() >= 1));
  SetButtonSprite(btnBuy, spBuy, data.Left() >= 1 && Wallet::CanPay(data.price));
}

// ---- The shop

// The week may have ended while the game ran and the shop was closed.
void UiShopCommander::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  // The counts have to be reset before Init draws them, or the cells would show those of the old
  // week.
  InitTimeTillReset();
  Init();
}

void UiShopCommander::InitTimeTillReset() {
  constexpr std::int64_t Grace = 3'000;  // milliseconds
  CommanderDataManager::Current().ResetItemExchangedPurchased();
  // The 3 seconds put the reset clearly behind the end of the week, so that EndOfShopWeek is asked
  // again when the new week has begun.
  resetTime = CommanderDataManager::EndOfShopWeek() + Grace;
}

void UiShopCommander::Init() {
  currencyLeft->setText(std::to_string(DataManager::Instance()->GetRes(RES_type::CommanderCurrency)));
  const auto fill = [this](ItemInCommanderShopPopup& cell, std::size_t index) {
    cell.object().show();
    cell.Init(currentPacks[index]);
    // A redraw can fill the same cell again, and a second binding would make one press buy twice.
    // The handler refers to the cell and so reads the data of its latest Init.
    if (!std::exchange(cell.IsSetup, true)) BindClick(cell.btnBuy, this, [this, &cell] { OnClickBuy(cell); });
  };
  MasterHelper::InitListObj(currentPacks.size(), ticketPack, listObj, hold, fill);
}

void UiShopCommander::OnClickBuy(const ItemInCommanderShopPopup& cell) {
  // A copy, because a redraw during the purchase would overwrite the cell's data. The callback
  // below refers to it, so it has to run before this method returns.
  const ItemCommanderPack pack = cell.data;
  if (pack.Left() < 1) return;
  Wallet::Pay(pack.price, LogServer::BuyItemShopPVP(), [&] {
    // Counted before the goods are handed out, so a redraw that they cause already shows one less.
    CommanderDataManager::Current().UpdateItemExchangePurchased(keyOf(pack), 1);
    DataManager::Instance()->ReceiveRes(ETypeReceiveGiftt::popup, LogServer::BuyItemShopPVP(), {pack.value});
  });
}

void UiShopCommander::onFrame() {
  if (MGTime::GetUtcTime() > resetTime) {
    // Moves resetTime on to the next week, which keeps this branch from running in every frame.
    InitTimeTillReset();
    UIManager::Instance()->RefreshUI();
  }
  timeTillResetTxt->setText(TimeLeft::Tournament(resetTime - MGTime::GetUtcTime()));
}
