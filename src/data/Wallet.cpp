/*
 * Checks a price against what the player holds, runs the grant and then books the price as
 * negative amounts. Both forms of Pay end in the one for lists, where parts of the same resource
 * are added up before the check and the charge.
 */
#include "data/Wallet.h"

#include "data/DataManager.h"
#include "data/GiftReceiver.h"
#include "engine/Time.h"
#include "framework/ui/Toast.h"
#include "framework/ui/UIManager.h"

namespace {

engine::PerRun<std::optional<std::uint64_t>> frameOfLastPayment;

// A resource that stands in a price twice must be held twice.
std::vector<DataResource> summed(const std::vector<DataResource>& price) {
  std::vector<DataResource> sums;
  // Parts of 30 and 20 gems become one of 50, so holding 40 isn't enough.
  for (const DataResource& part : price) GiftReceiver::addSameGift(sums, part);
  return sums;
}

}

DataResource Wallet::Gems(int amount) {
  return DataResource::Init(RES_type::Gem, 0, amount);
}
DataResource Wallet::Gold(int amount) {
  return DataResource::Init(RES_type::Gold, 0, amount);
}

bool Wallet::CanPay(const DataResource& price) {
  return DataManager::Instance()->GetRes(price.type) >= price.amount;
}
bool Wallet::CanPay(const std::vector<DataResource>& price) {
  return std::ranges::all_of(summed(price), [](const DataResource& part) { return CanPay(part); });
}

bool Wallet::Pay(const DataResource& price, std::string_view where, const std::function<void()>& grant) {
  return Pay(std::vector{price}, where, grant);
}

bool Wallet::Pay(const std::vector<DataResource>& price, std::string_view where, const std::function<void()>& grant) {
  // Since the frame is noted before the grant runs, this also turns down a payment made inside a
  // grant. A failed attempt isn't noted and may be repeated at once.
  if (*frameOfLastPayment == engine::Time::frames()) return false;
  if (!CanPay(price)) {
    ShowToast("not_enought_resources");
    return false;
  }
  *frameOfLastPayment = engine::Time::frames();
  // Copies, because the grant may refill the screen that holds the price.
  std::vector<DataResource> charge = summed(price);
  const std::string reason(where);
  // A price of 300 is booked as -300.
  for (DataResource& part : charge) part.amount = -part.amount;

  grant();
  DataManager::Instance()->AddRes(reason, charge);
  if (const auto screens = UIManager::Instance()) screens->RefreshUI();
  return true;
}
