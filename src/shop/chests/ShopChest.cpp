/*
 * Tells what the player holds of a chest and rolls its contents. RollCertain draws the sure gifts,
 * Roll adds the rare ones that luck grants, and RollOnCard builds on both to help beginners.
 * RollOnCard also marks the first common chest as opened and ends the tutorial step, so it belongs
 * to a real opening and not to a preview.
 */
#include "shop/chests/ShopChest.h"

#include "data/DataManager.h"
#include "engine/Random.h"
#include "progression/TutorialManager.h"
#include "records/saved/DataShop.h"

namespace {

void giveTutorialCards(std::vector<DataResource>& reward) {
  constexpr int Cards = 40;
  // Only the first such entry is replaced, by 40 cards; a reward without one stays unchanged.
  const auto cards = std::ranges::find(reward, DataTypeResource{RES_type::RandomEvolution, 0}, &DataResource::type);
  if (cards != reward.end()) *cards = DataResource::Init(RES_type::Evolution_Player, 0, Cards);
}

}

ShopChest::ShopChest(const DataTypeResource& type)
    : type(type), chestInfor(DataManager::Instance()->dbChest->GetChestInfor(type)) {}

bool ShopChest::HasAny() {
  for (std::int16_t id = 0; id < Kinds; ++id) {
    if (ShopChest({RES_type::Chest, id}).Held() > 0) return true;
  }
  return false;
}

void ShopChest::SetShouldAskBuyChest(bool shouldAsk) {
  DataManager::Instance()->dataShop->shouldAskBuyChest = shouldAsk;
  DataManager::Instance()->SaveDataShop();
}

int ShopChest::Held() const {
  return DataManager::Instance()->GetRes(type);
}

int ShopChest::AdsLeft() const {
  // CountAd doesn't check the limit, so the count can pass it; the result is then 0 and not
  // negative.
  return std::max(0, chestInfor.adsPerDay - DataManager::Instance()->GetIntValue(chestInfor.adsPerDayKey));
}

void ShopChest::CountAd() const {
  const auto hub = DataManager::Instance();
  hub->SetIntValue(chestInfor.adsPerDayKey, hub->GetIntValue(chestInfor.adsPerDayKey) + 1);
}

std::vector<DataResource> ShopChest::RollCertain() const {
  std::vector<DataResource> reward;
  // Each gift is copied, so the amount is rolled on the copy and not in the shared table.
  for (DataResourceRdAmount gift : chestInfor.actualReward) {
    gift.GetAmount(engine::Random::shared());
    reward.push_back(gift);
  }
  return reward;
}

std::vector<DataResource> ShopChest::Roll() const {
  std::vector<DataResource> reward = RollCertain();
  for (DataResourceRdAmountWithRate gift : chestInfor.actualRareReward) {
    // An amount of 0 means that luck gave nothing, and the gift is left out.
    if (gift.GetAmount(engine::Random::shared()) != 0) reward.push_back(gift);
  }
  return reward;
}

std::vector<DataResource> ShopChest::RollOnCard() const {
  const auto hub = DataManager::Instance();
  const bool isFirstCommon = type.id == Common && hub->GetIntValue(EKeyInt::count_chest_common_open) == 0;
  std::vector<DataResource> reward = isFirstCommon ? RollCertain() : Roll();
  if (isFirstCommon) {
    // Added without a roll, so no rare gift is missing.
    reward.insert(reward.end(), chestInfor.actualRareReward.begin(), chestInfor.actualRareReward.end());
    hub->SetIntValue(EKeyInt::count_chest_common_open, 1);
  }
  if (const auto tutorial = TutorialManager::Instance(); tutorial->IsTut(ETutorialStep::FirstTankDraw)) {
    giveTutorialCards(reward);
    tutorial->EndTut(ETutorialStep::FirstTankDraw);
  }
  return reward;
}
