#pragma once

#include "records/DataTypeResource.h"

// The player's progress in the modes beside the campaign.

struct DataDungeon {
  DESCRIBED(DataDungeon)
  int level = 1;                    // to be played next
  float currentRedGemDropRate = 0;  // 0 to 1
  int freeEntrance = 0;             // left today
  bool hasCompletedTutorial = false;
  bool hasCompletedRedirectToMode = false;  // the player was led to the mode when it opened
};

struct DataSecretTreasure {
  DESCRIBED(DataSecretTreasure)
  int level = 1;
  int freeEntrance = 0;
  bool hasCompletedTutorial = false;
  bool hasCompletedRedirectToMode = false;

  // Gives start values to what a file or the server left empty.
  void Init();
};

// Four towers, each with its next level, the tank chosen last and whether to keep that choice.
struct DataTowerOfTrials {
  DESCRIBED(DataTowerOfTrials)
  int allTowerLevel = 1;
  int neutralTowerLevel = 1;
  int darkTowerLevel = 1;
  int lightTowerLevel = 1;
  bool hasCompletedTutorial = false;
  std::optional<DataTypeResource> selectedTankAllTower = DataTypeResource{};
  bool selectedTankAllTowerRemembered = false;
  std::optional<DataTypeResource> selectedTankNeutralTower;
  bool selectedTankNeutralTowerRemembered = false;
  std::optional<DataTypeResource> selectedTankDarkTower;
  bool selectedTankDarkTowerRemembered = false;
  std::optional<DataTypeResource> selectedTankLightTower;
  bool selectedTankLightTowerRemembered = false;

  // Gives start values to what a file or the server left empty.
  void Init();
};

// One for each event with a boss.
struct DataBossSecret {
  DESCRIBED(DataBossSecret)
  std::string idEvent;
  std::uint8_t level = 0;
  std::uint8_t freeEntrance = 0;     // used today
  std::uint8_t freeEntranceAds = 0;  // used today
  int damage = 0;                    // over the whole event
  std::int64_t lastTime = 0;         // of the last new day that it saw, Unix ms
  std::uint8_t ticketHas = 0;
  std::uint8_t countReceiveDailyTicket = 0;
  bool isReceive7DayToday = false;
  std::uint8_t giftIndex = 0;

  void UpdateDamage(int dealt);
};
