#pragma once

#include "framework/Singleton.h"
#include "records/saved/DataDrone.h"
#include "records/Stats.h"
#include "records/tables/DB_Drone.h"

namespace engine {
class SkeletonData;
}
struct DataUser;

// The drones: who has them, how they grow, and what the ship mode gives for it.
class DroneManager : public Singleton<DroneManager> {
  DESCRIBED(DroneManager)
 public:
  static constexpr std::int16_t LevelOpenTut = 36;  // of the campaign, from which on drones are there

  std::shared_ptr<DB_Drone_SO> dbDrone;
  std::shared_ptr<ConfigDroneSO> configDrone;
  std::shared_ptr<DataDroneSystem> dataSystemDrone;

  void onCreated() override;

  // Nothing for what the catalogue or the player doesn't have.
  const DB_Drone* ReturnDBDrone(std::int16_t id) const { return dbDrone->ReturnDBDrone(id); }
  DataDroneRef ReturnDataDrone(std::int16_t id) const;
  DataUnlockDroneRef ReturnDataUnlockDrone(std::int16_t id) const;
  bool IsHasDroneOwner(std::int16_t id) const { return ReturnDataDrone(id) != nullptr; }
  bool IsSecond(const DataResource& gift) const;  // a drone that the player has: each comes only once
  bool IsHasDataUnlock(std::int16_t id) const { return ReturnDataUnlockDrone(id) != nullptr; }
  std::vector<DataResource> ReturnResourceIfHas(std::int16_t id) const;
  std::shared_ptr<engine::SkeletonData> SkeletonAsset(std::int16_t id) const;
  const ConfigDrone& GetConfigDrone(int level) const;
  const ConfigDroneMustFailed* ReturnConfigDroneMustFailed(int level) const;
  int MaxLevelDrone() const;  // the highest level that has a step up

  // Each of these saves at once.
  void BuyDrone(std::int16_t id);
  void ChangeDroneEquip(const DataDrone& drone, std::optional<DataTypeResource> tank);
  // The drone that the tank carried goes to where this one comes from: to another tank, or to none.
  void FitDrone(std::int16_t id, const DataTypeResource& tank);
  void UnSelectDrone(const DataTypeResource& tank);
  void ChangeDataUnlock(std::int16_t id, const DataUnlockDrone& data);
  // One try. Whoever calls it has taken the price.
  bool UpgradeDrone(std::int16_t id);
  void SaveDataDroneOwner() const;

  // The steps of those changes, which don't save. A record that is there already stays as it is.
  void AddDroneOwner(const DataDrone& drone);
  void AddUnlockDrone(const DataUnlockDrone& progress);
  bool IsUpgradeSuccess(std::int16_t id) const;  // draws against the chance of the next try
  static void UpgradeSuccess(DataDrone& drone);
  static void UpgradeFailed(DataDrone& drone);

  float ReturnPercent(std::int16_t id) const;                  // the chance of the next try
  std::vector<DataResource> GetPriceUpgrade(int level) const;  // of one try
  bool CheckUpgradeDrone(std::int16_t id) const;
  static int ReturnDamageDrone(const DB_Drone& drone, int level);
  Stats GetConfigStatsDrone(const DataDrone& drone) const;
  float ReturnValueHiddenStats(std::int16_t id, int level, std::size_t index) const;
  HiddenStatsList ReturnHiddenStats(const DataDrone& drone) const;  // for its tank
  std::string ReturnColor(std::int16_t id) const;                   // of its rarity, for texts

  // The ship mode.
  bool IsFreePlayBattleship() const;
  void SetFreePlayBattleship(bool isFree);
  int MaxStageBattleShip() const;
  void SetMaxStageBattleShip(int stage);
  bool HasNotiBattleship() const;  // it has just opened, and can be played
  // Draws one stone for each stage that was cleared.
  std::vector<DataResource> GetRewardEndGame(int totalStone) const;
  const ConfigSpawnRockInMode* ReturnConfigSpawnRockInMode(const DataTypeResource& type) const;
  // How many stones of a kind one battle gives at most; `max` lowers the table's limit unless it is -1.
  int RandomRockInMode(const DataTypeResource& type, int max = -1) const;
  bool IsSpawnRock(const DataTypeResource& type) const;

 private:
  void LoadAllDataDrone();
  void OnNewDay();
  void OnReceiveGifts(std::vector<DataResource>& gifts);
  void SyncData(DataUser& newData);
  void ChangeIFHaveTank(const DataDrone& coming, const DataTypeResource& tank);
  void Carry(const DataDroneRef& drone, const std::optional<DataTypeResource>& tank);
  bool IsNeedCheckUpgrade(const DataDrone& drone) const;
};
