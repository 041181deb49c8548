/*
 * Finds the entry of an event in the authored list, and answers whether there is one by the same
 * lookup.
 */
#include "battle/levels/modes/DBLevelBossSecretSO.h"

DESCRIBE(DataWaveTheme, void, pathLoadDB_Level, type, id)
DESCRIBE(DataThemeLevelEvent, void, nameEvent, eventLevel, waveThemes)
DESCRIBE(DBLevelBossSecretSO, void, listDataThemeLevelEvent)

bool DBLevelBossSecretSO::IsHaveDataEvent(EEventName eventLevel) {
  return GetDataThemeEvent(eventLevel) != nullptr;
}

const DataThemeLevelEvent* DBLevelBossSecretSO::GetDataThemeEvent(EEventName eventLevel) {
  // IsHaveDataEvent relies on null for an event without an entry.
  return dictThemeLevel.Find(listDataThemeLevelEvent, eventLevel, " Have Key In Level BossSecret {0}");
}
