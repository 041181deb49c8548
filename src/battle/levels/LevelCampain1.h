#pragma once

#include "battle/levels/LevelFromFile.h"

// A battle of the campaign. Every tenth ends with a boss, boosters count, and from the fourth on a clock runs.
class LevelCampain1 : public LevelFromFile {
  DESCRIBED(LevelCampain1)

  void InitLevel() override;

  // All that have to be beaten there, in the order of their coming; and each kind of them once. A boss comes last.
  static std::vector<DataTypeResource> EnemiesOf(int level);
  static std::vector<DataTypeResource> FoesOf(int level);
  static bool HasBoss(int level);

 private:
  static DB_Level LoadDbLevel(int level);
  static DataTypeResource BossOf(int level);
  void EndRoad() override;
  void InitEnemy(DB_EnemyWave& enemy, Role role) override;
  void InitPlayer() override;
  void RespawnPlayer() override;
  engine::Ref<CountDown> Clock() const override;
  Stats PlayersStats(const DataUnit& tank) const override;
  std::string WhereLost() const override { return BossOrWave(waveIdx); }
  UIName ResultOf(bool isWinGame) const override { return isWinGame ? UIName::WinCampain : UIName::LoseCampain; }
};
