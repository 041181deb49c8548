#pragma once

#include <array>

#include "battle/levels/modes/LevelOfWaves.h"

class UiDungeonGameplay;

// A descent over four floors with no healing between them. A portal leads from each to the next; on the last one a boss
// waits, and leaves a chest.
class LevelDungeon : public LevelOfWaves {
  DESCRIBED(LevelDungeon)

  static constexpr int Floors = 4;

  int currentStep = 1;  // the floor
  bool isChangeingStep = false;

  void InitLevel() override;
  int EnemiesOnAllFloors() const;

 private:
  void InitPlayer() override;
  bool IsRunning() const override { return LevelOfWaves::IsRunning() && !isChangeingStep; }
  bool HasMoreWaves() const override { return currentStep < Floors; }
  void OnWavesBeaten() override;
  int BossLevel() const override;
  UIName ResultOf(bool isWinGame) const override { return isWinGame ? UIName::WinDungeon : UIName::LoseDungeon; }

  void GenBackgroundDungeonLevel(int step);
  void OpenPortal();
  void GenerateNextStep();
  void AnnounceFloor() const;
  void DropChest();
  UiDungeonGameplay& display() const;

  std::array<DataWaveLevel, Floors> _dataWaves;
  std::vector<std::int16_t> backgroundId;  // by floor
  int curIdBg = -1;
};
