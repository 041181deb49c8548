#pragma once

#include "battle/lane/LaneCrowd.h"
#include "battle/lane/Mana.h"
#include "battle/levels/LevelBase.h"
#include "commander/CommanderManager.h"
#include "commander/LevelCommanderTankInfor.h"
#include "engine/Signal.h"

class CommanderTower;
class GroundController;
class LevelCommanderBot;
class UiCommanderGameplay;

// The battle of the commander mode: one lane with a tower at each end. Both sides pay mana for cards, and each card
// sends a tank down the lane that fights by itself. It ends when a tower falls; when the time runs out, the one that is
// in worse shape does.
class LevelCommander : public LevelBase {
  DESCRIBED(LevelCommander)

  engine::Ref<engine::Object> cameraIdlePoint, cameraStartGamePoint;  // before and after the bases are introduced
  engine::Ref<engine::Object> allyBaseFocusPoint, enemyBaseFocusPoint;
  engine::Ref<engine::Object> allySpawnPoint, enemySpawnPoint;
  engine::Ref<CommanderTower> allyTower, enemyTower;
  engine::Ref<GroundController> groundController;
  int startMana = 10;

  engine::Ref<UiCommanderGameplay> uiGameplay;
  float matchTimeLeft = 0;  // seconds
  engine::Signal<int> OnManaUpdate;
  LaneCrowd crowd;

  // Begins a battle, from whichever mode was played last. `rematchId` names the logged battle that it repeats, or is 0.
  static void Start(const DataUser& enemyData, int rematchId);

  void InitLevel() override;
  // An opponent without `formationPvP` is a generated one.
  void InitPlayerData(const DataUser& opponent, int rematch);
  // `tankIdx` is the place of the card among the opponent's; the player's cards need none.
  void SpawnTank(bool isAlly, const LevelCommanderTankInfor& tankInfor, int tankIdx);
  void OnEndGame(bool isWinGame, const std::string& where) override;
  DataUnitRef PlayersTank() const override;  // the first of the formation
  BattleLog GetBattleLog(bool isWinGame) const;

  static std::vector<LevelCommanderTankInfor> CommanderTankListFromId(const std::vector<std::int16_t>& ids);
  static LevelCommanderTankInfor CommanderTankInforFromId(int id);

  const Mana& AllyMana() const { return _allyMana; }
  bool IsAgainstBot() const { return enemyData.formationPvP.empty(); }

  void onFrame() override;

 private:
  void RaiseTower(CommanderTower& tower, int elo, bool isAlly);
  void PlayCutScene();
  void StartGame();
  void PlayCard(const LevelCommanderTankInfor& card);
  DataUnitRef UnitOf(bool isAlly, const LevelCommanderTankInfor& card, int tankIdx) const;
  void TimeUp();
  void OnResult(bool isWinGame, CommanderManager::EStatusRequest status, const std::optional<BattleResult>& result);

  DataUser enemyData;
  int rematchId = 0;
  int _allyElo = 0;  // when the battle began
  std::vector<LevelCommanderTankInfor> _allyTankList;
  Mana _allyMana;
  engine::Ref<LevelCommanderBot> _bot;  // once play has begun
  bool endGame = false;
};
