#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "battle/levels/LevelBase.h"
#include "engine/Template.h"
#include "framework/Singleton.h"
#include "records/enums/Battle.h"
#include "records/enums/Events.h"
#include "records/enums/Screens.h"
#include "records/saved/DataUnit.h"

class Module;
struct DataThemeDungeonLevel;
struct DataThemeLevel;
struct DataWaveLevel;
struct DB_LevelSO;
struct LevelSO;
class UIBase;

namespace engine {
class GroundProfile;
}
using GroundProfileRef = std::shared_ptr<engine::GroundProfile>;

// The director of battles. Screens tell it to start one; it makes the mode's level object, which then runs the battle
// and reports its end here. It holds no rules of a battle, but answers what all modes ask: which level, how hard, how
// many enemies, which ground.
class LevelManager : public Singleton<LevelManager> {
  DESCRIBED(LevelManager)

  // ---- Authored
  std::shared_ptr<DB_LevelSO> _db;             // paths of backgrounds, ground profiles and modules
  std::shared_ptr<LevelSO> _dataLevel;         // themes and waves of all modes
  std::vector<std::int16_t> _dataBossCampain;  // in turn, every tenth level
  int MaxLevelData = 1;                        // number of campaign level files; later levels repeat them
  int MaxLevelDataStart = 1;                   // up to this level the campaign uses the files in the folder Start
  int LevelModify = 32;                        // up to this level sub enemies are weaker
  engine::TemplateRef warningPref;
  engine::TemplateRef quakePref;  // under the player's tank while a boss comes
  engine::TemplateRef roarPref;   // about the boss itself
  engine::TemplateRef goAheadPref;
  std::vector<int> rightCheckSpawnModules{300, 300};  // how far ahead ground is laid: all modes, the campaign
  std::vector<int> leftCheckSpawnModules{300, 300};

  engine::Ref<LevelBase> currentLevel;  // everything of the battle stands under its object
  engine::Ref<UIBase> display;          // what the player sees over it; empty without an interface
  int Level = 0;
  int TotalEnemy = 0;
  int TotalEnemyKill = 0;
  ELevelDiff LevelDiff = ELevelDiff::Easy;
  float MoveForwardRate = 0;
  float MoveBackwardRate = 0;
  bool CfShowBanner = true;
  int CfLevelShowAdsFull = 4;
  bool IsIntroTut = false;

  void onStarted() override;

  // ---- Starting. The screen that does so has set the game mode.
  void StartLevel(int level, ELevelDiff eLevelDiff);
  void StartCommanderLevel();
  void StartBattleship();
  void StartGuildBossLevel(std::int16_t bossId, int level, ELevelDiff eLevelDiff);
  void StartTowerOfTrialsLevel(int level, ETowerType towerOfTrialsType);
  void StartEventBossSecret(EEventName eventLevel, const std::string& idEvent);
  bool IsLevelIntroTut() const;

  // ---- During and after a battle
  void OnEndGame(std::string where, LevelPassStatus typeEnd);
  // ContinueGame restores the state from before the pause, so a battle that is over stays over.
  void PauseGame();
  void ContinueGame(GameState state);
  void ClearCurrentLevel();
  DataUnitRef PlayersTank() const;  // also where a screen of battles is shown without one
  void GetMoveRate(const DataUnit& unit, float& backward, float& forward) const;
  void SpawnWarning();                 // something strong has come
  void GoAhead(float height = 0.25f);  // of the way from the middle of the screen to its top
  void SpawnBackground(int id);
  void SpawnSyncBackground(int id);  // loaded in the background
  engine::Color MistColor() const;   // of mist and steam, in the land and at the hour of the battle
  GroundProfileRef GetGroundProfile(int id) const;
  void SetDbLevelCampain(std::shared_ptr<LevelSO> levels);

  // ---- Themes and waves of the level that is played. A mode without a theme throws.
  const DataThemeLevel& GetThemeData() const;
  const DataThemeLevel& GetTowerOfTrialsThemeData(ETowerType type) const;
  const DataThemeLevel& GetCommanderThemeData() const;
  DataWaveLevel GenDungeonWaveData(int step, const DataThemeDungeonLevel& currentTheme) const;
  DataWaveLevel GenSecretTreasureWaveData(const DataThemeLevel& currentTheme) const;
  DataWaveLevel GenTowerOfTrialsWaveData(const DataThemeLevel& currentTheme) const;
  DataWaveLevel GenGuildBossWaveData(std::int16_t bossId) const;

  // ---- Ground that goes on for ever, for the modes that fight in waves
  void SetOffsetSpawnModule();
  void GenerateModule(const GroundProfileRef& profile, const DataThemeLevel& theme);
  void CheckSpawnModule(engine::Vec2 posPlayer, const GroundProfileRef& profile);
  void SpawnLastModule(const GroundProfileRef& profile);
  std::pair<engine::Vec2, engine::Vec2> GroundEnds() const;  // left and right

  // ---- Numbers of ground modules, for the levels that lay their ground by a file
  std::string GetPathModule(int id) const;
  int GetIdModuleCheckPoint() const;
  int GetIdModuleBoss() const;
  int GetIdModuleLimitRight() const;

  // ---- Pieces of ground for every battle. Nothing comes of a template that is missing.
  engine::Ref<Module> MakeModule(const engine::TemplateRef& original, const GroundProfileRef& profile,
                                 engine::Vec2 place = {}) const;
  // The left end of the battlefield, with its right joint at `point`.
  engine::Ref<Module> SpawnModuleLimitBack(engine::Vec2 point, const GroundProfileRef& profile) const;

 private:
  void Begin();
  void InitLevelIntroTutorial();
  void InitLevelCampain1();
  void InitLevelBossGuild(std::int16_t bossId);
  const DataUnit& InitLevelTowerOfTrials(ETowerType type);  // answers the tank that climbs
  void InitLevelEventBossSecret(EEventName eventLevel, const std::string& idEvent);
  engine::Ref<LevelBase> GenLevel();
  engine::Ref<LevelBase> GenLevel(UIName screen, std::string_view path);
  void TellStart(const DataUnit& tank, ELevelDiff difficulty) const;
  // A level of the campaign is fought at the hour of its chapter.
  void ShowHour(const engine::Object& scenery) const;
  void Announce(const engine::TemplateRef& original, engine::Vec2 spot, float scale, float seconds);
  // A piece of the theme that leads on from `point`, to the right (1) or to the left (-1).
  engine::Ref<Module> SpawnModule(engine::Vec2 point, int dir, const GroundProfileRef& profile) const;

  engine::Ref<engine::Object> background;
  std::optional<GameState> stateBeforePause;

  std::vector<engine::TemplateRef> themeModules;
  std::vector<engine::TemplateRef> ModuleShort;
  std::vector<engine::Ref<Module>> activeModule;  // from left to right
  int rightCheckSpawnModule = 300;
  int leftCheckSpawnModule = 300;
  double lastMoveCheck = 0;
};
