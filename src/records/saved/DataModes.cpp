/*
 * Registers the progress records of four game modes and gives some of them their starting values.
 * The Init methods fill in only what is still unset, so calling them again keeps the progress
 * made.
 */
#include "records/saved/DataModes.h"

#include "engine/Numbers.h"

DESCRIBE(DataDungeon, void, level, currentRedGemDropRate, freeEntrance, hasCompletedTutorial,
         hasCompletedRedirectToMode)
DESCRIBE(DataSecretTreasure, void, level, freeEntrance, hasCompletedTutorial, hasCompletedRedirectToMode)
DESCRIBE(DataTowerOfTrials, void, allTowerLevel, neutralTowerLevel, darkTowerLevel, lightTowerLevel,
         hasCompletedTutorial, selectedTankAllTower, selectedTankAllTowerRemembered, selectedTankNeutralTower,
         selectedTankNeutralTowerRemembered, selectedTankDarkTower, selectedTankDarkTowerRemembered,
         selectedTankLightTower, selectedTankLightTowerRemembered)
DESCRIBE(DataBossSecret, void, idEvent, level, freeEntrance, freeEntranceAds, damage, lastTime, ticketHas,
         countReceiveDailyTicket, isReceive7DayToday, giftIndex)

void DataSecretTreasure::Init() {
  // Levels count from 1, so 0 means not started.
  if (level == 0) level = 1;
}

void DataTowerOfTrials::Init() {
  // Pointers let one loop correct the four tower levels in place.
  for (int* const level : {&allTowerLevel, &neutralTowerLevel, &darkTowerLevel, &lightTowerLevel}) {
    if (*level == 0) *level = 1;
  }
  // Only the all-tower selection gets a default tank, id 0; the faction towers' selections are
  // left alone.
  if (!selectedTankAllTower) selectedTankAllTower = DataTypeResource{RES_type::Char_Player, 0};
}

void DataBossSecret::UpdateDamage(int dealt) {
  // Saturates, so a huge total can't wrap to a negative one.
  damage = engine::addSaturated(damage, dealt);
}
