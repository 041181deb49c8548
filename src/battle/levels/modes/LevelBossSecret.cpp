/*
 * Fights the boss of an event at the end of a road read from a level file, and turns the damage
 * dealt into progress. SetLevelEvent has to come before InitLevel, because the event and its
 * progress choose the file, the boss and the strength of the enemies. InitEnemy writes the stats
 * and remembers the boss's health in hpBoss, while dameDeal gathers the hits on him. CloseBattle
 * caps the one by the other and hands it to BossSecretDataManager, and SettleResult works out from
 * the total there which battle comes next.
 */
#include "battle/levels/modes/LevelBossSecret.h"

#include "battle/hud/CountDown.h"
#include "battle/hud/UILevelBossSecret.h"
#include "battle/levels/LevelManager.h"
#include "battle/levels/LevelSO.h"
#include "battle/units/TankNoel.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/modes/ModeConfigs.h"
#include "data/Receipt.h"
#include "engine/Numbers.h"
#include "engine/Owned.h"
#include "framework/audio/AudioManager.h"
#include "framework/MGTime.h"
#include "quests/events/BossSecretDataManager.h"
#include "quests/events/EventManager.h"
#include "records/Clamped.h"
#include "sdk/analytics/LogEndGame.h"
#include "sdk/analytics/LogEvent.h"
#include "sdk/analytics/LogServer.h"

DESCRIBE(LevelBossSecret, LevelFromFile)

UILevelBossSecret& LevelBossSecret::display() const {
  return *uiGameplay.as<UILevelBossSecret>();
}

// ---- Setting up

void LevelBossSecret::SetLevelEvent(EEventName event, std::string id, int level) {
  eventLevel = event;
  idEvent = std::move(id);
  levelBoss = level;
}

const DataWaveTheme& LevelBossSecret::WaveTheme() const {
  const auto* const event = LevelManager::Instance()->_dataLevel->dataThemeBossSecret->GetDataThemeEvent(eventLevel);
  // An event without a battle stops the setup with an exception. The reference returned below
  // points into the shared table, so it must not outlive it.
  if (!event) throw std::out_of_range("The event has no battle");
  return Clamped(event->waveThemes, levelBoss);
}

void LevelBossSecret::InitLevel() {
  constexpr int Music = 2;
  AudioManager::Instance()->PlayGameplayBg(Music);
  BaseCharacter::OnTakeDame().add(this, &LevelBossSecret::OnBossTakeDame);
  // A file that yields no level throws here, before the base class goes on with the setup.
  Load(DB_Level::Load(WaveTheme().pathLoadDB_Level).value());
  LevelBase::InitLevel();
  // Taken last, so the time spent on loading isn't part of the battle.
  timeStart = MGTime::GetUtcTime();
}

void LevelBossSecret::EndRoad() {
  isActiveHouse = true;
  // The piece of ground is looked up as that of a Char_Boss even where the theme's type is
  // another; only the id comes from the theme.
  LoadModulBoss({RES_type::Char_Boss, WaveTheme().id});
}

void LevelBossSecret::InitEnemy(DB_EnemyWave& enemy, Role role) {
  const bool isBoss = role == Role::Main && enemy.type.resType == RES_type::Char_Boss;
  // Main enemies keep the full numbers, helpers get half and the remaining role a third.
  enemy.stats = CheckEventToSpawnEnemy(role == Role::Main ? 1 : role == Role::Sub ? 2 : 3, isBoss);
  // The type is stored twice and both must agree. It changes only after `isBoss` was decided from
  // the type in the file, and IsBoss still recognizes the new one, as it accepts whatever isn't
  // Char_Enemy.
  if (isBoss) enemy.type.resType = enemy.data->type.resType = WaveTheme().type;
}

// At an event, enemies have the health and damage of its table, divided by `hs`.
Stats LevelBossSecret::CheckEventToSpawnEnemy(int hs, bool isBoss) {
  Stats stats;
  // For other events the stats stay as constructed, and hpBoss keeps its initial 20000.
  if (eventLevel != EEventName::Halloween) return stats;
  const auto& levels = EventLevelConfig::LevelsOf(eventLevel);
  const ConfigLevelEvent& row = Clamped(levels, levelBoss);
  const DmgHPLevelEvent& numbers = isBoss ? row.dmgHPLevelEventBoss : row.dmgHPLevelEvent;
  // A row with 900 health gives 900, 450 and 300 for `hs` 1, 2 and 3.
  stats.health = numbers.hpInLevel / hs;
  stats.damage = numbers.dmgInLevel / hs;
  // A boss comes only with `hs` 1, so this is his undivided health, the cap that CloseBattle uses.
  if (isBoss) hpBoss = stats.health;
  return stats;
}

// The battle is counted in, but its clock starts only with the boss.
void LevelBossSecret::InitPlayer() {
  LevelFromFile::InitPlayer();
  AfterRealSeconds(1, [this] { display().countDown->StartCountDownStart({}); });
}

// ---- Tickets

void LevelBossSecret::CheckSpawnGift(BaseCharacter& unit) const {
  const auto ticket = BossSecretDataManager::Instance()->GetTicketReward(idEvent);
  // Both must hold: the helper is a TankNoel, and the event has a ticket to give. Other helpers
  // pass unchanged.
  if (auto* const carrier = dynamic_cast<TankNoel*>(&unit); carrier && ticket) carrier->InitDropTicket(*ticket);
}

int LevelBossSecret::OnreciveTicket(const DataResource& ticketDrop) {
  GameManager::LogEvent(LogEvent::DropFreeTicketHalloween);
  DataManager::Instance()->Grant(LogServer::EnemyHalloween, {ticketDrop});
  BossSecretDataManager::Instance()->AddDataTicket(idEvent, static_cast<std::uint8_t>(ticketDrop.amount));
  // The ticket is granted on pickup and not at the end, so a lost battle doesn't cost it. The
  // caller gets the new total of this battle.
  return DropTicket += ticketDrop.amount;
}

void LevelBossSecret::FlyTicket(engine::Vec2 worldPlace, int count) {
  display().FlyTicket(worldPlace, count);
}

// ---- The boss

void LevelBossSecret::OnBossSpawned(BaseCharacter& boss) {
  baseBoss = &boss;
  LevelFromFile::OnBossSpawned(boss);
  // Only a boss of the player's kind is enlarged, by half of the scale he has at this point.
  if (boss.Data->type.resType != RES_type::Char_Player) return;
  boss.object().setLocalScale(boss.object().localScale() * 1.5f);
  boss.InitRate();
}

engine::Ref<CountDown> LevelBossSecret::Clock() const {
  return display().countDown;
}

void LevelBossSecret::OnBossComes() {
  // The clock stands still through the boss's entrance; OnBossShown starts it again with the time
  // limit.
  display().countDown->PauseCountDown();
}

void LevelBossSecret::OnBossShown() {
  if (baseBoss) display().InitHealBar(*baseBoss);
  const auto timeOut = engine::owned(this, [this] {
    // Logged before the battle is ended, since LogResult stays silent once the state is GAMEOVER.
    LogResult("lose_timeout");
    OnEndGame(false, LogEndGame::TimeOut);
  });
  AfterRealSeconds(1, [this, timeOut] { display().countDown->StartCountDown(timeOut); });
}

void LevelBossSecret::OnBossTakeDame(ETeam team, RES_type rES, int dmg) {
  if (team != ETeam::Enemy || rES == RES_type::Char_Enemy || gameState() == GameState::GAMEOVER) return;
  dameDeal = engine::addSaturated(dameDeal, dmg);
}

// ---- The end

void LevelBossSecret::LogResult(std::string_view result) const {
  // The check keeps a battle that is already decided from logging a second result.
  if (gameState() != GameState::GAMEOVER) GameManager::LogEvent(LogEvent::PlayHalloween(levelBoss, result));
}

void LevelBossSecret::OnAllBeaten() {
  LogResult("win");
  Win();
}

void LevelBossSecret::OnSecondChange() {
  LogResult(isBossWave ? "lose_boss" : "lose_enemy");
  Lose();
}

std::string LevelBossSecret::WhereLost() const {
  return isBossWave ? LogEndGame::Boss : LogEndGame::Wave;
}

void LevelBossSecret::CloseBattle(bool isWinGame) {
  // The last hits may go beyond the boss's health: 23500 dealt to a boss of 20000 counts as 20000.
  dameDeal = std::min(dameDeal, hpBoss);
  BossSecretDataManager::Instance()->UpdateDamage(idEvent, dameDeal);
  LevelFromFile::CloseBattle(isWinGame);
}

void LevelBossSecret::SettleResult(bool isWinGame) {
  LevelFromFile::SettleResult(isWinGame);
  CheckToUpgradeProgress();
}

// The next battle is that of the first gift which the damage of all battles hasn't reached.
void LevelBossSecret::CheckToUpgradeProgress() const {
  BossSecretDataManager& progress = *BossSecretDataManager::Instance();
  const DB_Event* const event = EventManager::Instance()->GetEventData(idEvent);
  const GroupEventGift* const track = event ? event->GetTrack(EEventGiftName::Normal) : nullptr;
  if (!track) return;
  const int total = progress.GetDamage(idEvent);
  // With gifts at 100, 300 and 600, a total of 250 gives level 1 and 350 gives level 2. A total of
  // 900 also gives 2, because the search stops at the last gift. An empty track gives 0.
  std::size_t level = 0;
  while (level + 1 < track->data.size() && track->data[level].require <= total) ++level;
  progress.SetBossSecretLevel(idEvent, static_cast<std::uint8_t>(level));
}
