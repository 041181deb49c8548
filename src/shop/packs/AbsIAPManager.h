#pragma once

#include "framework/GameManager.h"
#include "records/DataResource.h"
#include "records/saved/DataPacks.h"

// One thing to buy within a pack.
struct GroupPackData {
  DESCRIBED(GroupPackData)
  std::string sku;          // in the store's catalogue
  std::string oldPriceSku;  // whose price is shown as the old one
  std::string xValue, saleValue;
  std::vector<DataResource> gifts;
};

struct PackData {
  DESCRIBED(PackData)
  std::string name;
  std::vector<std::string> des;
  std::string icon, bg;
  PackType type = PackType::StarterPack;
  PositionPack position = PositionPack::LEFT;
  int priority = 0;
  int maxNumOfPurchases = 1;  // below 1: any number
  std::int64_t showTime = 0;  // seconds on offer; 0: for ever
  std::string templateDir;
  std::vector<GroupPackData> groupData;
};

// The packs, as the rest of the game sees them. Reached through the game manager, and missing where nothing is sold.
class AbsIAPManager : public IManager {
 public:
  EManager GetManagerType() const override { return EManager::IAP; }

  virtual const std::vector<PackData>& GetAllPackData() const = 0;
  virtual int GetNumOfPurchase(PackType pack) const = 0;
  virtual int GetNumOfPurchase(const std::string& sku) const = 0;
  virtual int GetNumOfDailyPurchase(PackType pack, int group) const = 0;
  virtual int GetNumOfLevelDailyPass(GameMode mode) const = 0;
  virtual const std::vector<std::shared_ptr<DataBossPack>>& GetDataBossPack() const = 0;
  virtual const std::shared_ptr<DataEvolutionPack>& GetDataEvolutionPack() const = 0;
  virtual const std::shared_ptr<DataPackChapter>& GetDataPackChapter() const = 0;
};
