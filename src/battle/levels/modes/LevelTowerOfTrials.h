#pragma once

#include "battle/levels/modes/LevelOfWaves.h"

// One floor of a tower, fought with the tank that the player has chosen for that tower. The last wave is a single
// opponent: a boss, or a tank like those in the garage.
class LevelTowerOfTrials : public LevelOfWaves {
  DESCRIBED(LevelTowerOfTrials)

  ETowerType towerOfTrialsType = ETowerType::TowerAll;  // set before InitLevel
  DataUnitRef dataUnit;                                 // the player's tank

  static ETowerType CurrentTower();  // of the battle that is on; the open one outside the towers

  void InitLevel() override;
  void OnSecondChange() override;

 private:
  DataUnitRef PlayersTank() const override { return dataUnit; }
  void RespawnPlayer() override;
  bool IsBoss(const DataTypeResource& unit) const override;
  void OnBossSpawned(BaseCharacter& boss) override;
  UIName ResultOf(bool isWinGame) const override {
    return isWinGame ? UIName::WinTowerOfTrials : UIName::LoseTowerOfTrials;
  }

  engine::Ref<BaseCharacter> bossCharacter;
};
