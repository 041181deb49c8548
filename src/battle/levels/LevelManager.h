#pragma once

#include <memory>
#include <string>
#include <vector>

#include "battle/levels/LevelBase.h"
#include "engine/Template.h"
#include "framework/Singleton.h"
#include "records/Battle.h"
#include "records/DataUnit.h"

struct DB_LevelSO;
struct LevelSO;

// The director of battles. Screens tell it to start one; it makes the mode's level object, which then runs the battle
// and reports its end here. It holds no rules of a battle, but answers what all modes ask: which level, how hard, how
// many enemies, which ground.
class LevelManager : public Singleton<LevelManager> {
  DESCRIBED(LevelManager)

  // ---- Authored
  std::shared_ptr<DB_LevelSO> _db;      // paths of backgrounds, ground profiles and modules
  std::shared_ptr<LevelSO> _dataLevel;  // themes and waves of all modes
  std::vector<int> _dataBossCampain;    // in turn, every tenth level
  int MaxLevelData = 1;                 // campaign files after which they repeat
  int MaxLevelDataStart = 1;            // the last campaign level with a file of its own for the first time
  int LevelModify = 32;                 // up to this level sub enemies are weaker
  engine::TemplateRef warningPref;
  engine::TemplateRef goAheadPref;
  std::vector<int> rightCheckSpawnModules;  // how far ahead ground is laid: all modes, the campaign
  std::vector<int> leftCheckSpawnModules;

  engine::Ref<LevelBase> currentLevel;  // everything of the battle stands under its object
  int Level = 0;
  int TotalEnemy = 0;
  int TotalEnemyKill = 0;
  ELevelDiff LevelDiff = ELevelDiff::Easy;
  float MoveForwardRate = 0;
  float MoveBackwardRate = 0;
  bool IsIntroTut = false;

  // ---- Starting
  void StartLevel(int level, ELevelDiff difficulty);
  bool IsLevelIntroTut() const;

  // ---- During and after a battle
  void OnEndGame(std::string where, LevelPassStatus status);
  void PauseGame();
  void ContinueGame(GameState state);
  void ClearCurrentLevel();
  void GetMoveRate(const DataUnit& unit, float& backward, float& forward) const;
  void SpawnWarning();
  void GoAhead();
  void SpawnBackground(int id);
  void SpawnSyncBackground(int id);  // loaded in the background
  void SetDbLevelCampain(std::shared_ptr<LevelSO> levels);
};
