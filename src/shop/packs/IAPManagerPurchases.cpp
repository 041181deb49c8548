// The way from an order to its gifts, and the counters of what was bought.
#include "data/account/AccountPart.h"
#include "data/DataManager.h"
#include "engine/At.h"
#include "engine/Files.h"
#include "engine/Owned.h"
#include "framework/store/LoadOrNew.h"
#include "framework/ui/Toast.h"
#include "framework/ui/UIManager.h"
#include "quests/events/EventManager.h"
#include "quests/events/EventMinigame.h"
#include "records/saved/DataOther.h"
#include "sdk/analytics/LogServer.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/store/InappHelper.h"
#include "shop/packs/IAPManager.h"

namespace {

// Carries a purchase through the store and counts it afterwards. Buy saves the order before it
// asks the store, so Deliver can look up by product what to grant, in this run or a later one.
// Deliver takes the order off the list, grants the gifts, raises the counters and only then tells
// the listeners. The counters live in the preferences under keys made of pack type, option
// position and sku. GetDataPackage copies them into the account, and SynchPurchases writes such a
// copy back.
constexpr char FILE_DATA_PACK_ORDERS[] = "data_pack_orders.pppa";

// The counters are found by this exact text on the device, so a changed spelling would make each
// of them read as 0.
std::string countKey(PackType type) {
  return engine::format("num_of_puschase_{0}", engine::nameOf(type));
}
std::string countKey(const std::string& sku) {
  return "num_of_puschase_sku_" + sku;
}
// The id is the position of the option in the pack's groupData. AddPurchase takes it from the
// order's idx, which must use the same numbering, or the daily reset would miss the counter.
std::string dailyKey(PackType type, int id) {
  return engine::format("num_of_daily_puschase_{0}_{1}", engine::nameOf(type), id);
}

// The pack of a minigame completes a daily quest of its event and then leaves the offer.
bool recordMinigamePack(PackType type) {
  for (const EventMinigame* const game : {&EventMinigame::RollDice, &EventMinigame::SlotMachine}) {
    if (game->pack != type) continue;
    game->RecordPackBought();
    return true;
  }
  return false;
}

// The pack of an event is recorded in that event, if it still runs, and then leaves the offer.
bool recordEventPack(const PackOrder& order) {
  if (order.idEvent.empty()) return false;
  const auto events = EventManager::Instance();
  // True is returned even when the event is gone, because the pack has to leave the offer either
  // way.
  if (const DB_Event* const event = events->GetEventData(order.idEvent))
    events->SetBuyEventPack(*event, order.type, 1, true);
  return true;
}

std::vector<DataPackage> GetDataPackage(const AbsIAPManager& packs) {
  std::vector<DataPackage> purchases;
  for (const PackData& pack : packs.GetAllPackData()) {
    DataPackage bought{.type = pack.type, .numPurchase = packs.GetNumOfPurchase(pack.type)};
    for (int group = 0; group < engine::countOf(pack.groupData); ++group) {
      const std::string& sku = engine::at(pack.groupData, group).sku;
      // The total is looked up by sku but the daily count by position, so reordering the options
      // of a pack moves their daily counts to other products.
      bought.dataSku.push_back({sku, packs.GetNumOfPurchase(sku), packs.GetNumOfDailyPurchase(pack.type, group)});
    }
    purchases.push_back(std::move(bought));
  }
  return purchases;
}

const AccountPart Purchases([](DataOther& account) {
  if (const auto packs = AbsIAPManager::Find()) account.package = GetDataPackage(*packs);
});

}

void IAPManager::LoadOrders() {
  // Has to run before the store reports products: with an empty list, Deliver would take a paid
  // product for one already paid out.
  listOrder = *LoadOrNew<std::vector<PackOrder>>(FILE_DATA_PACK_ORDERS);
}

void IAPManager::Buy(PackOrder order, const std::string& where, std::function<void()> onGranted) {
  const auto store = InappHelper::Instance();
  if (store->IsBuying()) return;
  // Copied first, because the order is moved into the list below and the sku is still needed
  // afterwards.
  const std::string sku = order.sku;
  // Drops an order left from an earlier attempt, so that a product has at most one open order.
  TakeOrder(sku);
  listOrder.push_back(std::move(order));
  SaveLoadUtil::SaveData(listOrder, FILE_DATA_PACK_ORDERS);
  if (!engine::Files::flush()) {  // he would pay, and the next start wouldn't know for what
    TakeOrder(sku);
    return ShowToast("buying_needs_saves");
  }

  store->BuyPackage(sku, where, engine::owned(this, [this, sku, onGranted](const PurchaseCallback& answer) {
                      // Any status but 1 closes the order without gifts. If no answer comes in
                      // this run, the order stays in the file for a later Deliver.
                      if (answer.status != 1) return void(TakeOrder(sku));
                      Deliver(sku);
                      if (onGranted) onGranted();
                    }));
}

std::optional<PackOrder> IAPManager::TakeOrder(const std::string& sku) {
  const auto found = std::ranges::find(listOrder, sku, &PackOrder::sku);
  if (found == listOrder.end()) return std::nullopt;
  // Copied before the erase, which invalidates the iterator.
  const PackOrder order = *found;
  listOrder.erase(found);
  SaveLoadUtil::SaveData(listOrder, FILE_DATA_PACK_ORDERS);
  return order;
}

// A product without an open order has been paid out before: the store reports what is kept for ever at every start.
void IAPManager::Deliver(const std::string& sku) {
  // The order is closed before anything is granted, so a second report of the same product finds
  // none and grants nothing.
  const auto taken = TakeOrder(sku);
  if (!taken) return;
  const PackOrder& order = *taken;
  DataManager::Instance()->ReceiveRes(order.typePopup, order.reason, order.gifts);
  // Counted before the limit is checked and the listeners are called: BattlePassManager reads this
  // counter to decide whether its premium gifts are open.
  AddPurchase(order.type, order.idx, sku);
  // The first true answer ends the chain, so a pack with an event id is not looked up among the
  // minigames.
  if (recordEventPack(order) || recordMinigamePack(order.type) || IsMaxPurchase(order.type)) RemovePack(order.type);
  if (order.isFromShop) GameManager::OnAddProgressTask(ETaskName::BuyShop, 1, true);
  OnBuyPack(order);
  UIManager::Instance()->RefreshUI();
}

void IAPManager::OnReceiveSub(const std::string& skuId, int) {
  const PackData* const pack = GetPromoData(PackType::SubPack);
  if (!pack) return;
  // Subscription gifts need no order and raise no counter here. An unknown product grants nothing.
  const auto option = std::ranges::find(pack->groupData, skuId, &GroupPackData::sku);
  if (option == pack->groupData.end()) return;
  DataManager::Instance()->ReceiveRes(ETypeReceiveGiftt::subpack, LogServer::SubPack, option->gifts);
}

// ---- Counters

void IAPManager::AddPurchase(PackType type, int id, const std::string& sku) {
  // One purchase raises three counters by one: that of the pack, that of the option for the day,
  // and that of the product.
  for (const std::string& key : {countKey(type), dailyKey(type, id), countKey(sku)}) {
    PrefsBase::setInt(key, PrefsBase::getInt(key, 0) + 1);
  }
}

int IAPManager::GetNumOfPurchase(PackType type) const {
  return PrefsBase::getInt(countKey(type), 0);
}

int IAPManager::GetNumOfPurchase(const std::string& sku) const {
  return PrefsBase::getInt(countKey(sku), 0);
}

int IAPManager::GetNumOfDailyPurchase(PackType type, int id) const {
  return PrefsBase::getInt(dailyKey(type, id), 0);
}

void IAPManager::ResetDailyPurchases() {
  for (const PackData& pack : GetAllPackData()) {
    for (int id = 0; id < std::ssize(pack.groupData); ++id) {
      // Only daily counters go back to 0, the totals stay. Counters already at 0 are not written
      // again.
      if (GetNumOfDailyPurchase(pack.type, id) != 0) PrefsBase::setInt(dailyKey(pack.type, id), 0);
    }
  }
}

// A pack that the server's copy doesn't list was never bought.
void IAPManager::SynchPurchases(const std::vector<DataPackage>& package) {
  // Goes through the packs known here, not those in the copy, so an entry for an unknown pack is
  // ignored, and a local count is replaced even when it is higher.
  for (const PackData& pack : GetAllPackData()) {
    const auto listed = std::ranges::find(package, pack.type, &DataPackage::type);
    const DataPackage bought = listed == package.end() ? DataPackage() : *listed;
    PrefsBase::setInt(countKey(pack.type), bought.numPurchase);
    for (int id = 0; const GroupPackData& option : pack.groupData) {
      const auto product = std::ranges::find(bought.dataSku, option.sku, &DataSkuPackage::sku);
      const DataSkuPackage counts = product == bought.dataSku.end() ? DataSkuPackage() : *product;
      PrefsBase::setInt(countKey(option.sku), counts.numPurchase);
      // The id moves on after its use, so the first option writes the daily key 0, the same
      // position that GetDataPackage read.
      PrefsBase::setInt(dailyKey(pack.type, id++), counts.numDailyPurchase);
    }
  }
}
