#pragma once

#include <vector>

#include "battle/levels/LevelWithTank.h"
#include "records/enums/Units.h"
#include "records/Stats.h"

class BaseController;
class BossShip;
class UiBattleshipGameplay;

// The ship's health and damage in one stage.
struct GroupHP_ATK {
  DESCRIBED(GroupHP_ATK)

  int HP = 0;
  int ATK = 0;
};

// The player on a quay against a ship that can't be sunk. Her health is a stage: whenever it has been dealt, she comes
// back stronger. The battle ends with the clock or with the tank, and pays for the stages that were cleared.
class LevelBattleship : public LevelWithTank {
  DESCRIBED(LevelBattleship)

  std::vector<GroupHP_ATK> bossStats;                   // from stage 0; beyond the last they keep growing
  std::vector<engine::Ref<engine::Object>> limitPoint;  // the camera settles between these two
  engine::Ref<engine::Object> posBoss;
  std::int16_t bgId = 0, groundId = 0, bossId = 0;
  std::uint8_t musicIdx = 0;
  std::vector<std::int16_t> modulId;  // the whole ground, from left to right
  // The camera while the ship comes in.
  float size = 120;  // the width of the view, which stays
  float smoothTime = 1;
  engine::Vec2 offset;

  engine::Ref<BossShip> bossShip;
  int stateBoss = 0;  // stages cleared
  int dameDeal = 0;   // in the stage that runs

  void InitLevel() override;
  Stats getBossStats() const;

 private:
  void LoadAllModuleInResource();
  bool LayModules(const std::vector<std::int16_t>& ids) const;  // whether there was any
  engine::Routine Enter();
  void OnPlayerSpawned() override;
  engine::Ref<CountDown> Clock() const override;
  DataUnitRef BossData() const;
  void spawnBoss(const engine::TemplateRef& original);
  void initStatsBoss();
  void OnBossTakeDame(ETeam team, RES_type rES, int dmg);
  void loopCheckNextBossStats();
  void ShowStage() const;

  void introIn();
  void SettleCamera(float usualSmoothTime);
  void BeginFight();
  std::string WhereLost() const override;
  void CloseBattle(bool) override { introOut(); }
  void introOut();
  UIName ResultOf(bool) const override { return UIName::BattleShipEndGame; }
  void ShowResult(bool isWinGame) override;
  UiBattleshipGameplay& display() const;

  engine::Ref<BaseController> aiBoss;
};
