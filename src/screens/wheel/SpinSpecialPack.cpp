/*
 * Works out what each option of the pack sells today: its store product, its gifts and its label.
 * All of them follow IsDoubled, so what is shown and what is ordered agree. A purchase moves the
 * doubling on, which is why its success redraws the screen.
 */
#include "screens/wheel/SpinSpecialPack.h"

#include "engine/At.h"
#include "framework/audio/AudioManager.h"
#include "screens/packs/GroupPack.h"
#include "sdk/analytics/LogBuyPack.h"

DESCRIBE(SpinSpecialPack, BasePack)
DESCRIBE(UiBuySpecialSpinTicket, SpinSpecialPack)

bool SpinSpecialPack::IsDoubled(int index) const {
  const auto isBoughtToday = [this](int option) { return iapManager->GetNumOfDailyPurchase(type, option) > 0; };
  // Option 0 is never doubled. On a new day option 1 is; once that is bought, option 2 is until it
  // is bought too, and then none is.
  return index == 1 ? !isBoughtToday(1) : index > 1 && isBoughtToday(1) && !isBoughtToday(2);
}

// An option that can be doubled is two products of the store.
std::string SpinSpecialPack::SkuOf(int index) const {
  const GroupPackData& option = engine::at(data->groupData, index);
  return index == 0 || IsDoubled(index) ? option.sku : option.oldPriceSku;
}

void SpinSpecialPack::InitContent() {
  AudioManager::Instance()->PlayPackageOfferFx();
  for (int index = 1; index < std::min(engine::countOf(packs), engine::countOf(data->groupData)); ++index) {
    const GroupPackData& option = data->groupData[index];
    packs[index]->InitGroupPack(
        {.sku = SkuOf(index), .xValue = IsDoubled(index) ? option.xValue : "", .saleValue = option.saleValue});
  }
}

PackOrder SpinSpecialPack::OrderOf(int index) const {
  PackOrder order = BasePack::OrderOf(index);
  order.sku = SkuOf(index);
  order.gifts = engine::at(data->groupData, index).gifts;
  // In a doubled option, ten tickets become twenty.
  for (DataResource& gift : order.gifts) gift.amount *= IsDoubled(index) ? 2 : 1;
  return order;
}

void SpinSpecialPack::OnBuySuccess(const PackOrder&) {
  RefreshUI();
}

void UiBuySpecialSpinTicket::Show(std::function<void()> onHideDone) {
  SpinSpecialPack::Show(std::move(onHideDone));
  Initialized(PackType::SpinSpecialPack, LogBuyPack::SpecialSpin);
}
