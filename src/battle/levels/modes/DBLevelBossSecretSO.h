#pragma once

#include <string>
#include <vector>

#include "records/DataTypeResource.h"
#include "records/tables/ByEvent.h"

// The battle of an event at one level of its progress.
struct DataWaveTheme {
  DESCRIBED(DataWaveTheme)

  std::string pathLoadDB_Level;         // a file like those of the campaign
  RES_type type = RES_type::Char_Boss;  // its boss may be a tank of the player's kind too
  std::int16_t id = 0;
};

struct DataThemeLevelEvent {
  DESCRIBED(DataThemeLevelEvent)

  std::string nameEvent;
  EEventName eventLevel = EEventName::Halloween;
  std::vector<DataWaveTheme> waveThemes;  // by progress; the last one serves all beyond it
};

// Where the events that have a boss are fought, and against whom.
struct DBLevelBossSecretSO {
  DESCRIBED(DBLevelBossSecretSO)

  std::vector<DataThemeLevelEvent> listDataThemeLevelEvent;

  bool IsHaveDataEvent(EEventName eventLevel);
  const DataThemeLevelEvent* GetDataThemeEvent(EEventName eventLevel);  // nothing for an event without a boss

 private:
  ByEvent<DataThemeLevelEvent> dictThemeLevel;
};
