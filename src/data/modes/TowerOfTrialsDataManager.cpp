/*
 * Keeps one saved record for the four towers, with a level, a chosen tank and a remember flag for
 * each. The methods that take a tower ask find for pointers to that tower's members, so that the
 * same code serves all four. For a value that is no tower find gives null: the readers then answer
 * with a default, and the writers leave the tower's fields alone but still save. The record has to
 * be loaded or synced before anything else is called.
 */
#include "data/modes/TowerOfTrialsDataManager.h"

#include "framework/store/LoadOrNew.h"
#include "records/saved/DataOther.h"
#include "records/saved/DataUser.h"
#include "sdk/app/GameRes.h"

namespace {

constexpr char FILE_DATA_TOWER_OF_TRIALS[] = "data_tower_of_trials.eddaa";

// What the record keeps for one tower.
struct Tower {
  int DataTowerOfTrials::* level;
  std::optional<DataTypeResource> DataTowerOfTrials::* tank;
  bool DataTowerOfTrials::* isRemembered;
};

const Tower* find(ETowerType tower) {
  using Data = DataTowerOfTrials;
  // A row is picked by its distance from TowerAll, so the rows have to stand in the order of the
  // enum.
  static constexpr std::array Towers{
      Tower{&Data::allTowerLevel, &Data::selectedTankAllTower, &Data::selectedTankAllTowerRemembered},
      Tower{&Data::neutralTowerLevel, &Data::selectedTankNeutralTower, &Data::selectedTankNeutralTowerRemembered},
      Tower{&Data::darkTowerLevel, &Data::selectedTankDarkTower, &Data::selectedTankDarkTowerRemembered},
      Tower{&Data::lightTowerLevel, &Data::selectedTankLightTower, &Data::selectedTankLightTowerRemembered}};
  // The subtraction is unsigned, so a value below TowerAll wraps round to a huge index. The single
  // comparison below therefore turns away values on both sides of the range: one below TowerAll
  // gives the largest size_t, which isn't less than 4.
  const auto index = static_cast<std::size_t>(tower) - static_cast<std::size_t>(ETowerType::TowerAll);
  return index < Towers.size() ? &Towers[index] : nullptr;
}

}

void TowerOfTrialsDataManager::LoadDataTowerOfTrials() {
  DbTowerOfTrials = LoadOrNew<DataTowerOfTrials>(FILE_DATA_TOWER_OF_TRIALS);
  DbTowerOfTrials->Init();
}

void TowerOfTrialsDataManager::SaveDataTowerOfTrials() const {
  SaveLoadUtil::SaveData(*DbTowerOfTrials, FILE_DATA_TOWER_OF_TRIALS);
}

void TowerOfTrialsDataManager::SynchData(const DataUser& newData) {
  DbTowerOfTrials = OrNew(newData.OtherData->towerOfTrials);
  DbTowerOfTrials->Init();
  SaveDataTowerOfTrials();
}

int TowerOfTrialsDataManager::CurrentTowerOfTrialsLevel(ETowerType tower) const {
  const Tower* const kept = find(tower);
  // The arrow binds tighter than .*, so kept->level is read first and gives the member pointer,
  // which is then applied to the record.
  return kept ? (*DbTowerOfTrials).*kept->level : 1;
}

void TowerOfTrialsDataManager::NextTowerOfTrialsLevel(ETowerType tower) {
  GameRes::IncreaseLevel(Level_type::Normal);
  if (const Tower* const kept = find(tower)) ++((*DbTowerOfTrials).*kept->level);
  SaveDataTowerOfTrials();
}

std::optional<DataTypeResource> TowerOfTrialsDataManager::SelectedTank(ETowerType tower) const {
  const Tower* const kept = find(tower);
  // Empty has two meanings here: no tank is stored for the tower, or the value is no tower.
  return kept ? (*DbTowerOfTrials).*kept->tank : std::nullopt;
}

bool TowerOfTrialsDataManager::IsRemembered(ETowerType tower) const {
  const Tower* const kept = find(tower);
  return kept && (*DbTowerOfTrials).*kept->isRemembered;
}

void TowerOfTrialsDataManager::SelectTowerTank(const DataTypeResource& tank, ETowerType tower, bool isRemembered) {
  if (const Tower* const kept = find(tower)) {
    (*DbTowerOfTrials).*kept->tank = tank;
    (*DbTowerOfTrials).*kept->isRemembered = isRemembered;
  }
  SaveDataTowerOfTrials();
}

void TowerOfTrialsDataManager::CompleteTutorial() {
  DbTowerOfTrials->hasCompletedTutorial = true;
  SaveDataTowerOfTrials();
}
