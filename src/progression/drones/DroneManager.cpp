/*
 * Keeps one shared record for each drone of the player, and lets the tanks' lists point at those
 * same records, so that a change of level shows in both places. Loading sets up those links. After
 * that, fitting goes through Carry, which changes both sides, and a try to upgrade goes through
 * the must-fail bands before the chance itself is drawn. Changes to the drone records are written
 * as one whole file. The part for the ship mode keeps its flags in DataManager and draws the
 * stones that ShipTrips pays out.
 */
#include "progression/drones/DroneManager.h"

#include "data/account/AccountPart.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/ListenToSync.h"
#include "data/Wallet.h"
#include "engine/animation/SkeletonData.h"
#include "engine/At.h"
#include "engine/Random.h"
#include "framework/store/LoadOrNew.h"
#include "progression/drones/ShipTrips.h"
#include "progression/TutorialManager.h"
#include "records/Clamped.h"
#include "records/saved/DataOther.h"
#include "records/saved/DataUser.h"

DESCRIBE(DroneManager, engine::Component, dbDrone, configDrone)

namespace {

// Hands over the live record, not a copy. The instance is looked up when the function runs, since
// this object is built before main, when no manager exists yet.
const AccountPart Drones([](DataOther& account) { account.dataDrone = DroneManager::Instance()->dataSystemDrone; });

// Saving and loading share this name. Under another one the drones saved so far would not be
// found.
constexpr char FILE_DATA_SYSTEM_DRONE[] = "data_drone";

int drawPercent() {
  return engine::Random::shared().whole(0, 100);
}

// Returns null for an unknown id. It reads the id of each record on its way, so the lists must not
// hold null places.
template <class Record>
std::shared_ptr<Record> byId(const std::vector<std::shared_ptr<Record>>& records, std::int16_t id) {
  for (const auto& record : records) {
    if (record->id == id) return record;
  }
  return nullptr;
}

}

void DroneManager::onCreated() {
  Singleton::onCreated();
  LoadAllDataDrone();
  GameManager::OnNewDay->add(this, &DroneManager::OnNewDay);
  GameManager::OnReceiveGifts->add(this, &DroneManager::OnReceiveGifts);
  ListenToSync(this, &DroneManager::SyncData, "CheckErr SyncData Drone = {0}");
}

// Needs the tanks of DataManager to be there already, because it links their drones to the records
// loaded here.
void DroneManager::LoadAllDataDrone() {
  dataSystemDrone = LoadOrNew<DataDroneSystem>(FILE_DATA_SYSTEM_DRONE);
  // Has to come before the loop below, as byId would dereference the empty places.
  std::erase(dataSystemDrone->droneOwner, nullptr);  // an old file may have places without a drone
  std::erase(dataSystemDrone->unlock, nullptr);
  // A tank's file has only a copy of its drone, as it was when it was fitted.
  for (const auto& [key, tank] : DataManager::Instance()->AllDataTankOwn) {
    for (DataDroneRef& drone : tank->drones) {
      // From here on the tank and the list share one record, so an upgrade reaches the tank
      // without being copied. A drone that the list doesn't know keeps the tank's own copy.
      if (const DataDroneRef own = ReturnDataDrone(drone->id)) drone = own;
    }
  }
}

DataDroneRef DroneManager::ReturnDataDrone(std::int16_t id) const {
  return byId(dataSystemDrone->droneOwner, id);
}
DataUnlockDroneRef DroneManager::ReturnDataUnlockDrone(std::int16_t id) const {
  return byId(dataSystemDrone->unlock, id);
}

std::vector<DataResource> DroneManager::ReturnResourceIfHas(std::int16_t id) const {
  const DB_Drone* const drone = ReturnDBDrone(id);
  return drone ? drone->listResourceIfHas : std::vector<DataResource>{};
}

std::shared_ptr<engine::SkeletonData> DroneManager::SkeletonAsset(std::int16_t id) const {
  const DB_Drone* const drone = ReturnDBDrone(id);
  return drone ? engine::SkeletonData::load("Rig/Drone/" + drone->pathLoadSke) : nullptr;
}

// Looks for exactly this level and throws when the table has no step for it. Callers that may hold
// a fully grown drone compare with MaxLevelDrone first.
const ConfigDrone& DroneManager::GetConfigDrone(int level) const {
  const auto found = std::ranges::find(configDrone->configDrones, level, &ConfigDrone::level);
  if (found == configDrone->configDrones.end())
    throw std::out_of_range("no drone step from level " + std::to_string(level));
  return *found;
}

// Both ends belong to a band, and the first band that fits wins. The pointer leads into the table
// itself, so UpgradeDrone can compare two results to see whether the band has changed.
const ConfigDroneMustFailed* DroneManager::ReturnConfigDroneMustFailed(int level) const {
  for (const ConfigDroneMustFailed& band : configDrone->configUpgradeFailed) {
    if (band.minLevel <= level && level <= band.maxLevel) return &band;
  }
  return nullptr;
}

// Goes through all steps, so the table needs no order. With steps for levels 0 to 9 it returns 9.
// A drone of level 9 can still rise to 10, where ReturnPercent gives 0.
int DroneManager::MaxLevelDrone() const {
  int highest = 0;
  for (const ConfigDrone& step : configDrone->configDrones) highest = std::max<int>(highest, step.level);
  return highest;
}

void DroneManager::AddDroneOwner(const DataDrone& drone) {
  if (!IsHasDroneOwner(drone.id)) dataSystemDrone->droneOwner.push_back(std::make_shared<DataDrone>(drone));
}

void DroneManager::BuyDrone(std::int16_t id) {
  AddDroneOwner({.id = id});
  SaveDataDroneOwner();
}

// Reads only the id of the drone passed in; the change goes to the stored record. Adding it first
// means that the lookup below can't come back null. The tank's side is not touched here, which is
// why Carry does both.
void DroneManager::ChangeDroneEquip(const DataDrone& drone, std::optional<DataTypeResource> tank) {
  AddDroneOwner({.id = drone.id});
  ReturnDataDrone(drone.id)->equip = tank;
  SaveDataDroneOwner();
}

void DroneManager::FitDrone(std::int16_t id, const DataTypeResource& tank) {
  const auto hub = DataManager::Instance();
  const DataDroneRef drone = ReturnDataDrone(id);
  // Nothing happens if the player lacks the drone or the tank, or if the drone is on that tank
  // already.
  if (!drone || !hub->IsOwned(tank) || drone->equip == tank) return;
  // Must run before Carry, which overwrites both things it reads: where the new drone comes from
  // and what the tank carries now. Say drone 1 is on tank A and drone 2 on tank B, and drone 1 is
  // to go to B. First 2 goes to A, then 1 goes to B, and each pair names each other again.
  ChangeIFHaveTank(*drone, tank);
  Carry(drone, tank);
}

// The drone that the tank carries now goes to where the new one comes from: to another tank, or to none.
void DroneManager::ChangeIFHaveTank(const DataDrone& coming, const DataTypeResource& tank) {
  const std::vector<DataDroneRef>& carried = DataManager::Instance()->GetOwned(tank)->drones;
  // With an empty tank this passes null, which clears the tank that the new drone leaves. If the
  // new drone was on no tank, only the old drone's record changes.
  Carry(carried.empty() ? nullptr : carried.front(), coming.equip);
}

void DroneManager::UnSelectDrone(const DataTypeResource& tank) {
  const auto hub = DataManager::Instance();
  if (!hub->IsOwned(tank)) return;
  // Passing no tank changes the drones' records alone, so the list isn't altered while the loop
  // walks through it. The tank's side follows in one go below.
  for (const DataDroneRef& drone : hub->GetOwned(tank)->drones) Carry(drone, std::nullopt);
  Carry(nullptr, tank);
}

// A drone and its tank each name the other. Either may be missing, which leaves the other one alone.
void DroneManager::Carry(const DataDroneRef& drone, const std::optional<DataTypeResource>& tank) {
  if (drone) ChangeDroneEquip(*drone, tank);
  if (tank) DataManager::Instance()->SetDroneToDataUnit(*tank, drone);
}

void DroneManager::AddUnlockDrone(const DataUnlockDrone& progress) {
  if (!IsHasDataUnlock(progress.id)) dataSystemDrone->unlock.push_back(std::make_shared<DataUnlockDrone>(progress));
}

void DroneManager::ChangeDataUnlock(std::int16_t id, const DataUnlockDrone& data) {
  // Makes sure there is a record to overwrite. The whole record is replaced, its id too, so the id
  // in `data` has to be the same as `id`.
  AddUnlockDrone({.id = id});
  *ReturnDataUnlockDrone(id) = data;
  SaveDataDroneOwner();
}

// In a must-fail band some tries fail whatever their chance, and at its last level all do, until enough have failed.
bool DroneManager::IsNeedCheckUpgrade(const DataDrone& drone) const {
  // True means that the try may go on to its chance, false that it fails outright. Take a band
  // from 3 to 5 that still needs failures. At level 3 a draw of 3 fails the try and a draw of 4
  // lets it go on. At level 5 nothing is drawn and the try fails.
  const ConfigDroneMustFailed* const band = ReturnConfigDroneMustFailed(drone.lv);
  if (!band || drone.countFail >= band->valueFailed) return true;
  return drone.lv < band->maxLevel && engine::Random::shared().within(band->minLevel, band->maxLevel) != drone.lv;
}

bool DroneManager::IsUpgradeSuccess(std::int16_t id) const {
  return ReturnPercent(id) > static_cast<float>(drawPercent());
}

void DroneManager::UpgradeSuccess(DataDrone& drone) {
  ++drone.lv;
  // The bonus for failed tries starts over with the new level. countFail stays, as it belongs to
  // the band and not to the level.
  drone.count = 0;
}

// The two counts serve different ends: `count` raises the next chance in ReturnPercent, while
// countFail works off the failures that a band demands.
void DroneManager::UpgradeFailed(DataDrone& drone) {
  ++drone.count;
  ++drone.countFail;
}

bool DroneManager::UpgradeDrone(std::int16_t id) {
  if (!IsHasDroneOwner(id)) throw std::out_of_range("the player has no drone " + std::to_string(id));
  DataDrone& drone = *ReturnDataDrone(id);
  // Has to be read before the level can change, for the comparison after the try.
  const auto* const bandBefore = ReturnConfigDroneMustFailed(drone.lv);
  // A try that the band fails never gets as far as drawing its chance.
  const bool rises = IsNeedCheckUpgrade(drone) && IsUpgradeSuccess(id);
  rises ? UpgradeSuccess(drone) : UpgradeFailed(drone);
  // Failures count for one band only. If a drone rises from the last level of one band into the
  // next, or out of all bands, the count starts again at 0.
  if (ReturnConfigDroneMustFailed(drone.lv) != bandBefore) drone.countFail = 0;
  SaveDataDroneOwner();
  return rises;
}

void DroneManager::SaveDataDroneOwner() const {
  SaveLoadUtil::SaveData(*dataSystemDrone, FILE_DATA_SYSTEM_DRONE);
}

float DroneManager::ReturnPercent(std::int16_t id) const {
  const DataDroneRef drone = ReturnDataDrone(id);
  // Also keeps GetConfigDrone from throwing for a drone that has no further step.
  if (!drone || drone->lv > MaxLevelDrone()) return 0;
  const ConfigDrone& step = GetConfigDrone(drone->lv);
  // Each failure at this level adds percentAdd, up to maxPercentAdd in all. With a default of 40,
  // 5 for each failure and at most 20, three failures give 55 and ten give 60.
  return static_cast<float>(step.percentDefault + std::min<int>(drone->count * step.percentAdd, step.maxPercentAdd));
}

std::vector<DataResource> DroneManager::GetPriceUpgrade(int level) const {
  std::vector<DataResource> price;
  for (const RequireLevelDrone& part : GetConfigDrone(level).require) {
    price.push_back({.type = part.type, .amount = part.amount});
  }
  return price;
}

bool DroneManager::CheckUpgradeDrone(std::int16_t id) const {
  const DataDroneRef drone = ReturnDataDrone(id);
  // The level is compared before the price is asked for, since GetPriceUpgrade throws when there
  // is no step. This only looks; it takes nothing.
  return drone && drone->lv <= MaxLevelDrone() && Wallet::CanPay(GetPriceUpgrade(drone->lv));
}

int DroneManager::ReturnDamageDrone(const DB_Drone& drone, int level) {
  int damage = drone.baseDamage;
  // Adds one entry for each level gained. A base of 10 with additions of 3 and 4 gives 10 at level
  // 0 and 17 at level 2. An empty list ends the loop at once, so Clamped is never given one.
  for (int i = 0; i < level && !drone.damageAddLv.empty(); ++i) damage += Clamped(drone.damageAddLv, i);
  return damage;
}

Stats DroneManager::GetConfigStatsDrone(const DataDrone& drone) const {
  const DB_Drone* const db = ReturnDBDrone(drone.id);
  return {.damage = db ? ReturnDamageDrone(*db, drone.lv) : 0};
}

float DroneManager::ReturnValueHiddenStats(std::int16_t id, int level, std::size_t index) const {
  const DB_Drone* const drone = ReturnDBDrone(id);
  return drone ? drone->ReturnValueHiddenStats(level, index) : 0;
}

HiddenStatsList DroneManager::ReturnHiddenStats(const DataDrone& drone) const {
  const DB_Drone* const db = ReturnDBDrone(drone.id);
  return db ? db->ReturnHiddenStats(drone.lv) : HiddenStatsList{};
}

std::string DroneManager::ReturnColor(std::int16_t id) const {
  static constexpr std::array Colors{"#FFFFFF", "#46FF00", "#46FEFE", "#FE47F3", "#FFE944"};
  const DB_Drone* const drone = ReturnDBDrone(id);
  // The size of the table stands for "no colour", so an unknown drone and a rarity beyond the
  // table end in the same fallback below.
  const auto rarity = drone ? static_cast<std::size_t>(drone->rarity) : Colors.size();
  return rarity < Colors.size() ? Colors[rarity] : "#38FFF1";
}

// The stored value is the other way round: 0 while the free trip is left, 1 once it has been used.
bool DroneManager::IsFreePlayBattleship() const {
  return DataManager::Instance()->GetIntValue(EKeyInt::has_play_free_battleship) == 0;
}
void DroneManager::SetFreePlayBattleship(bool isFree) {
  DataManager::Instance()->SetIntValue(EKeyInt::has_play_free_battleship, isFree ? 0 : 1);
}
int DroneManager::MaxStageBattleShip() const {
  return DataManager::Instance()->GetIntValue(EKeyInt::stage_battleship);
}
void DroneManager::SetMaxStageBattleShip(int stage) {
  DataManager::Instance()->SetIntValue(EKeyInt::stage_battleship, stage);
}

bool DroneManager::HasNotiBattleship() const {
  return TutorialManager::Instance()->IsTutBattleship(DataManager::Instance()->DbCampain->Level) &&
         (IsFreePlayBattleship() || ShipTrips::Tickets() > 0);
}

std::vector<DataResource> DroneManager::GetRewardEndGame(int totalStone) const {
  const auto& rocks = configDrone->PercentRockInMode;
  // Without this, size() - 1 below would wrap round to a huge index.
  if (rocks.empty()) return {};
  std::vector<int> left;  // of each kind, in this battle
  // The limits are drawn once for the battle, before the first stone, and all stones then share
  // them.
  for (const auto& rock : rocks) left.push_back(RandomRockInMode(rock.type));

  std::vector<DataResource> stones;
  for (int stone = 0; stone < totalStone; ++stone) {
    // Starts at the last kind and steps down past each that is used up or fails its draw. The
    // first kind is taken without a test, so every stage yields a stone, and its count may fall
    // below zero. If the last of two kinds has a limit of 1, it can come once, and all other
    // stones are of the first kind.
    std::size_t kind = rocks.size() - 1;
    while (kind > 0 && (left[kind] <= 0 || !IsSpawnRock(rocks[kind].type))) --kind;
    --left[kind];
    stones.push_back({.type = rocks[kind].type, .amount = 1});
  }
  return stones;
}

const ConfigSpawnRockInMode* DroneManager::ReturnConfigSpawnRockInMode(const DataTypeResource& type) const {
  return engine::findBy(configDrone->PercentRockInMode, type, &ConfigSpawnRockInMode::type);
}

int DroneManager::RandomRockInMode(const DataTypeResource& type, int max) const {
  const ConfigSpawnRockInMode* const rock = ReturnConfigSpawnRockInMode(type);
  if (!rock) return 0;
  return engine::Random::shared().within(rock->minAmount, max == -1 ? rock->maxAmount : std::min(max, rock->maxAmount));
}

bool DroneManager::IsSpawnRock(const DataTypeResource& type) const {
  const ConfigSpawnRockInMode* const rock = ReturnConfigSpawnRockInMode(type);
  // The comparison is strict, so a draw equal to percentSpawn gives no stone.
  return rock && rock->percentSpawn > static_cast<float>(drawPercent());
}

bool DroneManager::IsSecond(const DataResource& gift) const {
  return gift.type.resType == RES_type::Drone && IsHasDroneOwner(gift.type.id);
}

void DroneManager::OnReceiveGifts(std::vector<DataResource>& gifts) {
  // Works on the caller's list. If a new drone is in it twice, the first is bought and stays, and
  // by then the second counts as owned and is taken out.
  std::erase_if(gifts, [this](const DataResource& gift) {
    if (IsSecond(gift)) return true;
    if (gift.type.resType == RES_type::Drone) BuyDrone(gift.type.id);
    return false;
  });
}

void DroneManager::OnNewDay() {
  // Sets the flag and adds nothing, so a free trip left over from the day before doesn't pile up.
  SetFreePlayBattleship(true);
}

void DroneManager::SyncData(DataUser& newData) {
  dataSystemDrone = OrNew(newData.OtherData->dataDrone);
  // The new drones must be in the file before the load below, which reads that file back. Loading
  // then drops empty places and links the tanks to the new records.
  SaveDataDroneOwner();
  LoadAllDataDrone();
}
