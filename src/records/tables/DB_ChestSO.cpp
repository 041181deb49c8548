/*
 * Finds a chest's settings and draws the contents of guild boss chests. GetDataChestGuildBoss
 * looks the chest up by id, then GetReward makes as many independent draws as the amount says.
 */
#include "records/tables/DB_ChestSO.h"

#include "engine/At.h"
#include "engine/Random.h"

DESCRIBE(ChestItemShopInfor, void, chestName, gemCost, background, isAdsOpen, adsPerDay, adsPerDayKey, actualReward,
         actualRareReward)
DESCRIBE(DB_ChestGuildBoss, void, name, id, reward)
DESCRIBE(DB_ChestSO, void, commonChestItemShopInfor, rareChestItemShopInfor, specialChestItemShopInfor,
         legendChestItemShopInfor, dbChestGuildBoss)

DataResource DB_ChestGuildBoss::GetRandomData() const {
  const float draw = engine::Random::shared().fraction(0, 1);
  // Rates act as rising thresholds: with 0.5, 0.8 and 1, a draw of 0.6 takes the second entry,
  // whose chance is 0.3. A draw above them all takes the first entry. The list needs at least one
  // entry, or at(0) throws.
  const auto hit = std::ranges::find_if(reward, [&](const auto& entry) { return draw <= entry.rate; });
  DataResourceRdAmountWithRate drawn = hit == reward.end() ? reward.at(0) : *hit;
  drawn.GetAmount(engine::Random::shared());
  return drawn;
}

std::vector<DataResource> DB_ChestGuildBoss::GetReward(int amount) const {
  std::vector<DataResource> contents;
  for (int i = 0; i < amount; ++i) contents.push_back(GetRandomData());
  return contents;
}

// Goes by the id alone; 0 and unknown ids give the common chest.
const ChestItemShopInfor& DB_ChestSO::GetChestInfor(const DataTypeResource& chest) const {
  switch (chest.id) {
    case 1:
      return rareChestItemShopInfor;
    case 2:
      return specialChestItemShopInfor;
    case 3:
      return legendChestItemShopInfor;
    default:
      return commonChestItemShopInfor;
  }
}

const DB_ChestGuildBoss* DB_ChestSO::GetDbChestGuildBoss(std::int16_t id) const {
  return engine::findBy(dbChestGuildBoss, id, &DB_ChestGuildBoss::id);
}

// An unknown id gives an empty list, as does an amount of 0 or less.
std::vector<DataResource> DB_ChestSO::GetDataChestGuildBoss(std::int16_t id, int amount) const {
  const DB_ChestGuildBoss* const chest = GetDbChestGuildBoss(id);
  return chest ? chest->GetReward(amount) : std::vector<DataResource>();
}
