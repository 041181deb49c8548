/*
 * Supplies what a tower adds to the common win screen: its terms, its progress and the gifts its
 * table lists for the floor. The base class calls WinStage at the win and does the booking,
 * doubling and handing over.
 */
#include "screens/results/UiWinTowerOfTrials.h"

#include "battle/levels/modes/LevelTowerOfTrials.h"
#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/GiftReceiver.h"
#include "data/modes/ModeConfigs.h"
#include "data/modes/TowerOfTrialsDataManager.h"
#include "sdk/analytics/LogFirebase.h"
#include "sdk/analytics/LogServer.h"

DESCRIBE(UiWinTowerOfTrials, UiWinSideMode)

UiWinSideMode::Terms UiWinTowerOfTrials::GetTerms() const {
  const std::string reason = LogServer::WinTowerOfTrials(LevelTowerOfTrials::CurrentTower());
  // Both reasons are the same, so a doubled prize is logged like a plain one. The last term is the
  // campaign's level, not the floor.
  return {EKeyInt::count_ads_x2_toweroftrials, LogFirebase::Clickx2OnWinTowerOfTrial, reason, reason,
          DataManager::Instance()->DbCampain->Level};
}

void UiWinTowerOfTrials::WinStage(int level, std::vector<DataResource>& reward) {
  const DataManager& hub = *DataManager::Instance();
  const ETowerType tower = LevelTowerOfTrials::CurrentTower();
  TowerOfTrialsDataManager& progress = *hub.towerOfTrialsDataManager;
  // Only the floor the player has got to moves the tower on: at floor 12, winning 12 opens the
  // next, while winning 7 again just pays.
  if (level == progress.CurrentTowerOfTrialsLevel(tower)) progress.NextTowerOfTrialsLevel(tower);
  const TowerOfTrialsLevelConfig& table = *ConfigStats::Instance()->towerOfTrialsLevelConfig;
  for (const DataResource& gift : table.PossibleDropResourceList(level, tower)) {
    // A random evolution gift is turned into a specific one before it joins the list, so the
    // screen shows what is really won.
    const bool isRandom = gift.type.resType == RES_type::RandomEvolution;
    GiftReceiver::addSameGift(reward, isRandom ? GiftReceiver::ConvertToSpecificEvolution(hub, gift) : gift);
  }
}
