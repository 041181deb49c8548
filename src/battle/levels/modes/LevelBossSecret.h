#pragma once

#include "battle/levels/LevelFromFile.h"
#include "battle/levels/modes/DBLevelBossSecretSO.h"
#include "battle/units/ITicketTaker.h"
#include "records/enums/Units.h"

class UILevelBossSecret;

// The battle of an event: a road like those of the campaign, on which helpers carry tickets, and at its end a boss and
// a clock. There is no revive. However it ends, the damage to the boss counts toward the event's progress.
class LevelBossSecret : public LevelFromFile, public ITicketTaker {
  DESCRIBED(LevelBossSecret)

  int dameDeal = 0;
  int DropTicket = 0;  // found in this battle
  EEventName eventLevel = EEventName::Halloween;
  int levelBoss = 0;           // the event's progress when the battle began
  std::int64_t timeStart = 0;  // Unix milliseconds

  void SetLevelEvent(EEventName eventLevel, std::string idEvent, int levelBoss);  // before InitLevel
  void InitLevel() override;
  void OnSecondChange() override;

  int OnreciveTicket(const DataResource& ticketDrop) override;
  void FlyTicket(engine::Vec2 worldPlace, int count) override;

 private:
  const DataWaveTheme& WaveTheme() const;
  void EndRoad() override;
  void InitEnemy(DB_EnemyWave& enemy, Role role) override;
  Stats CheckEventToSpawnEnemy(int hs, bool isBoss);
  void InitPlayer() override;
  void OnSubEnemySpawned(BaseCharacter& unit) override { CheckSpawnGift(unit); }
  void CheckSpawnGift(BaseCharacter& unit) const;

  bool IsBoss(const DataTypeResource& unit) const override { return unit.resType != RES_type::Char_Enemy; }
  void OnBossSpawned(BaseCharacter& boss) override;
  engine::Ref<CountDown> Clock() const override;
  void OnBossComes() override;
  void OnBossShown() override;
  void OnBossTakeDame(ETeam team, RES_type rES, int dmg);

  void LogResult(std::string_view result) const;
  void OnAllBeaten() override;
  std::string WhereLost() const override;
  void CloseBattle(bool isWinGame) override;
  UIName ResultOf(bool) const override { return UIName::UIWinHalloween; }
  void SettleResult(bool isWinGame) override;
  void ShowResult(bool) override { LevelWithTank::ShowResult(true); }  // every end is rewarded
  void CheckToUpgradeProgress() const;
  UILevelBossSecret& display() const;

  std::string idEvent;
  int hpBoss = 20000;
  engine::Ref<BaseCharacter> baseBoss;
};
