#pragma once

#include <functional>

#include "battle/levels/LevelBase.h"
#include "engine/Delay.h"
#include "engine/Template.h"
#include "records/enums/Battle.h"
#include "records/enums/Screens.h"
#include "records/saved/DataUnit.h"
#include "records/Stats.h"

class CountDown;
class UIGamePlay;

// A battle that the player fights with one tank from the garage. Whatever the mode, the tank enters in the same way,
// is offered one revive and waits while a boss shows itself; and the battle ends once.
class LevelWithTank : public LevelBase {
  DESCRIBED(LevelWithTank)

  float gravityScale = 5;  // of the player's tank and all enemies, so that they hold to the ground

  bool isBossWave = false;

  // Whether the enemies that are left have all come and have little health, together and any boss by himself.
  bool IsNearlyWon(int foesLeft) const;
  // Whether only one is left, and sits where nobody hits it who doesn't raise the barrel.
  bool IsLastAloft() const;

  void onCreated() override;
  void OnEndGame(bool isWinGame, const std::string& where) override;
  void OnSecondChange() override;
  void SetPlayer(engine::Ref<BaseCharacter> unit) override;
  void Replace(BaseCharacter& unit, BaseCharacter& heir) override;

 protected:
  static constexpr float ResultDelay = 1.5f;  // seconds from an end, or a death, to the screen that tells of it

  static GameState& gameState();

  // ---- The player
  engine::Routine WaitInitTeam();
  virtual void InitPlayer();
  virtual void RespawnPlayer();
  virtual Stats PlayersStats(const DataUnit& tank) const;  // without boosters
  virtual void OnPlayerSpawned();                          // the camera follows it
  void FollowPlayer() const;
  static void StopFollowing();
  // Where a tank stands on the ground under a place. The ground is looked for from `above` units higher.
  engine::Vec2 OnGround(engine::Vec2 place, float above) const;
  // The pad is hidden and the tank stands still, until it is released.
  void HoldPlayer() const;
  void ReleasePlayer() const;

  // ---- The enemy
  // One that faces nowhere (0) stands; the others (-1) drive to the left.
  engine::Ref<BaseCharacter> PlaceEnemy(const engine::TemplateRef& original, engine::Vec2 place, DataUnitRef data,
                                        const Stats& stats, int dicMove);
  void Meet(BaseCharacter& foe);  // one of those that have to be beaten has come
  virtual bool IsBoss(const DataTypeResource& unit) const { return unit.resType == RES_type::Char_Boss; }
  void IntroBoss(BaseCharacter& boss);
  virtual void OnBossComes() {}    // the battle waits for him
  virtual void OnBossShown() {}    // the camera is back at the player
  virtual void OnEnemyBeKill() {}  // one of those that have to be beaten
  void OnBossKilled();

  // ---- The clock
  // The clock that runs against the player, if there is one.
  virtual engine::Ref<CountDown> Clock() const { return nullptr; }
  void AfterRealSeconds(float seconds, std::function<void()> call);
  // Counts down from three and then lets the time run. When it is up, the battle is lost for this reason.
  void CountIn(const std::string& whereTimeOut);
  void CountDownStartEnd(const std::string& whereTimeOut);

  // ---- The end
  void Win();
  void Lose();
  void WithdrawRevive();  // shots still in the air may decide a battle while the tank is down
  virtual std::string WhereLost() const = 0;
  std::string BossOrWave(int waveIdx) const;
  // Hides the display, and shows the result a moment later.
  virtual void CloseBattle(bool isWinGame);
  // Only the pad goes at once then, so that a player reads how he has lost.
  virtual bool KeepsDisplay(bool isWinGame) const;
  void ShowResultLater(bool isWinGame);
  virtual UIName ResultOf(bool isWinGame) const = 0;  // the screen that tells of it
  // Saves what the battle has brought, once. The end does this unless the mode has done it earlier.
  virtual void SettleResult(bool isWinGame);
  virtual void ShowResult(bool isWinGame);

  void UpdateEnemyKill() const;
  engine::Ref<UIGamePlay> uiGameplay;  // missing when a battle runs without an interface
  engine::Vec2 lastPostionPlayer;      // where the tank was lost

 private:
  virtual engine::Vec2 GetPoinSpawnPlayer() const { return OnGround(PointSpawn->position(), 20); }
  engine::Vec2 GetPoinReSpawnPlayer() const { return OnGround(lastPostionPlayer, 30); }
  void SpawnPlayer(engine::Vec2 place);
  void OfferRevive();
  engine::Routine ShowBoss(engine::Ref<BaseCharacter> boss);
  engine::Routine FollowCamera(engine::Ref<BaseCharacter> boss);
  void CloseIn(BaseCharacter& boss) const;
  void EndIntroBoss(const engine::Ref<BaseCharacter>& boss);

  engine::Delay reviveOffer;
  bool isSettled = false;
  std::vector<engine::Ref<BaseCharacter>> foesMet;
  float healthMet = 0;  // theirs, when they came
};
