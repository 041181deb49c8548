/*
 * Runs a commander battle from its setup to the result screen. Start opens the level and hands it
 * the opponent; InitPlayerData raises both towers and plays the intro, whose last step, StartGame,
 * deals the cards and adds the bot. While the game is in play, each frame regenerates the player's
 * mana and counts down the time. Cards of both sides become tanks through SpawnTank. The death of
 * a tower leads to OnEndGame, also after TimeUp, which only damages the towers. The log is then
 * handed over for a result, and OnResult records the outcome and opens the screen.
 */
#include "battle/lane/LevelCommander.h"

#include "battle/camera/CameraController.h"
#include "battle/lane/GroundController.h"
#include "battle/lane/LevelCommanderBot.h"
#include "battle/lane/PlayerInfoCommander.h"
#include "battle/lane/UiCommanderGameplay.h"
#include "battle/levels/IBattleResult.h"
#include "battle/levels/LevelManager.h"
#include "battle/levels/LevelSO.h"
#include "battle/units/CommanderTower.h"
#include "commander/Formation.h"
#include "commander/ICommanderResult.h"
#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/modes/CommanderDataManager.h"
#include "data/ranks/SkillTreeManager.h"
#include "data/ranks/VipManager.h"
#include "engine/At.h"
#include "engine/Delay.h"
#include "engine/drawing/Camera.h"
#include "engine/Owned.h"
#include "engine/Random.h"
#include "engine/Time.h"
#include "framework/audio/AudioManager.h"
#include "framework/MasterHelper.h"
#include "framework/MGTime.h"
#include "framework/ui/Toast.h"
#include "framework/ui/UIManager.h"

DESCRIBE(LevelCommander, LevelBase, cameraIdlePoint, cameraStartGamePoint, allyBaseFocusPoint, enemyBaseFocusPoint,
         allySpawnPoint, enemySpawnPoint, allyTower, enemyTower, groundController, startMana)

using engine::Clock;
using engine::Delay;

namespace {

constexpr char Where[] = "commander";

GameState& gameState() {
  return GameManager::Instance()->gameState;
}

// Neither a faction nor a booster helps in the lane.
Stats ownStats(const DataUnit& unit) {
  return ConfigStats::GetStats(unit, VipManager::Instance()->dataVip->vip, SkillTreeManager::Instance()->data.get(), {},
                               false);
}

// The usual zoom just holds both towers at 16:9. A narrower screen steps back until it holds them too.
float playZoom(const CameraController& camera) {
  constexpr float WideScreen = 16.f / 9;
  const engine::Vec2 view = camera.cameraMain->visible().size();
  // A 4:3 view gives 16/9 times 3/4, about 1.33 times the default. At 16:9 or wider the lower
  // bound holds, and a very narrow view stops at the maximum.
  return std::clamp(camera.commanderDefaultFov * WideScreen * view.y / view.x, camera.commanderDefaultFov,
                    camera.commanderModeMaxFov);
}

void applyModifier(BaseCharacter& tank) {
  const PVPTankModifier* const row = CommanderLevelConfig::Current().GetTankModifier(tank.Data->type.id);
  if (!row) return;
  tank.ModifyStats({.HpRate = row->hpModifier,
                    .DmgRate = row->attackModifier,
                    .MoveSpeedRate = row->speedModifier,
                    .MainAtkRangeRate = row->rangeModifier});
}

}

// ---- Before play begins

void LevelCommander::Start(const DataUser& enemyData, int rematchId) {
  GameManager::Instance()->gameMode = GameMode::Commander;
  LevelManager::Instance()->StartCommanderLevel();
  // InitPlayerData uses the `uiGameplay` that InitLevel sets, so the level must be initialized by
  // now.
  LevelManager::Instance()->currentLevel.as<LevelCommander>()->InitPlayerData(enemyData, rematchId);
}

void LevelCommander::InitLevel() {
  constexpr int Music = 7;
  LevelManager& levels = *LevelManager::Instance();
  const DataThemeLevel& currentTheme = levels.GetCommanderThemeData();
  levels.SpawnBackground(currentTheme.bgId);
  groundController->SelectGround(levels.GetGroundProfile(currentTheme.groundId));
  AudioManager::Instance()->PlayGameplayBg(Music);
  levels.TotalEnemyKill = 0;  // some guns grow with each
  _allyMana = {.amount = startMana};
  uiGameplay = levels.display.as<UiCommanderGameplay>();
  LevelBase::InitLevel();
}

void LevelCommander::InitPlayerData(const DataUser& opponent, int rematch) {
  constexpr int Frames = 5;
  enemyData = opponent;
  enemyData.InitData();
  rematchId = rematch;
  if (IsAgainstBot()) enemyData.frameId = engine::Random::shared().whole(0, Frames);

  // Kept for OnResult, which falls back on it when no result comes.
  _allyElo = CommanderDataManager::Data().elo;
  _allyTankList = CommanderTankListFromId(CommanderDataManager::Data().formation);
  RaiseTower(*allyTower, _allyElo, true);
  RaiseTower(*enemyTower, enemyData.eloPvP, false);
  uiGameplay->InitSides(DataManager::Instance()->GetMyInfo(), _allyElo, enemyData);
  PlayCutScene();
}

DataUnitRef LevelCommander::PlayersTank() const {
  const std::vector<DataUnitRef> tanks = Formation::OwnTanks();
  return tanks.empty() ? LevelBase::PlayersTank() : tanks.front();
}

std::vector<LevelCommanderTankInfor> LevelCommander::CommanderTankListFromId(const std::vector<std::int16_t>& ids) {
  std::vector<LevelCommanderTankInfor> cards;
  for (const DataTypeResource& tank : Formation::Known(ids)) cards.push_back(CommanderTankInforFromId(tank.id));
  return cards;
}

// A tank that the player doesn't own is lent to him at a low level. It evolves every ten levels, which is a little
// sooner than one of his own.
LevelCommanderTankInfor LevelCommander::CommanderTankInforFromId(int id) {
  const DataTypeResource type{RES_type::Char_Player, static_cast<std::int16_t>(id)};
  const DataManager& hub = *DataManager::Instance();
  if (hub.IsOwned(type)) return LevelCommanderTankInfor::Of(*hub.GetOwned(type));
  const int level = engine::Random::shared().whole(1, 15);
  // The division drops the remainder: level 9 gives evolution 1, level 12 gives 2. As the level is
  // drawn at each call, a second call may lend the same tank at another one.
  return LevelCommanderTankInfor::Of({.type = type, .level = level, .levelEvolution = level / 10 + 1});
}

void LevelCommander::RaiseTower(CommanderTower& tower, int elo, bool isAlly) {
  tower.object().show();
  tower.InitCommanderTower(elo, std::make_shared<DataUnit>(DataUnit{.type = {RES_type::Char_Enemy, 0}}),
                           isAlly ? ETeam::Friendly : ETeam::Enemy, isAlly ? 1 : -1, tower.baseController);
  // The crowd picks a row by the tower's team, so this follows the call that passes the team in.
  crowd.AddTower(tower);
  // The side whose tower dies has lost, hence the negation: the player wins when the tower isn't
  // his.
  tower.OnDeath.add(this, [this, isAlly] { OnEndGame(!isAlly, Where); });
}

void LevelCommander::PlayCutScene() {
  constexpr float Glide = 1, UsualZoom = -1;
  const auto camera = CameraController::Instance();
  const auto introduce = [this, camera](const engine::Object& base, bool isAlly) {
    camera->FocusOnPlayerBaseTween(base.position(), Glide, UsualZoom);
    uiGameplay->Introduce(isAlly);
  };
  camera->FocusOnMainGameTween(cameraIdlePoint->position(), 0, false, UsualZoom);
  // The steps run after this method has returned, so they hold copies of `camera` and `introduce`.
  // The zoom for play is worked out only when its step comes, from the view as it is then.
  engine::tween::sequence(*this)
      .callAt(2, [=, this] { introduce(*allyBaseFocusPoint, true); })
      .callAt(4, [=, this] { introduce(*enemyBaseFocusPoint, false); })
      .callAt(
          6,
          [=, this] { camera->FocusOnMainGameTween(cameraStartGamePoint->position(), Glide, true, playZoom(*camera)); })
      .callAt(8, [this] { StartGame(); });
}

void LevelCommander::StartGame() {
  // The battle may have ended during the intro; then neither cards nor bot are set up.
  if (endGame) return;
  CameraController::Instance()->SetCustomCameraMover();
  for (int i = 0; const LevelCommanderTankInfor& card : _allyTankList)
    uiGameplay->InitCard(i++, card, *this, engine::owned(this, [this, card] { PlayCard(card); }));
  OnManaUpdate.add(uiGameplay.get(), &UiCommanderGameplay::UpdateMana);
  // Sent once by hand after subscribing, or the display would wait for the first change to learn
  // the starting mana.
  OnManaUpdate(_allyMana.amount);
  uiGameplay->EnterBattle(*this);
  // Must be set before the bot starts: its difficulty compares the time left with the match
  // duration, and a 0 here would push it on to the later phases.
  matchTimeLeft = CommanderLevelConfig::Current().matchDuration;
  gameState() = GameState::PLAYING;
  _bot = &object().add<LevelCommanderBot>();
  _bot->Init(*this, enemyData);
}

// ---- Play

void LevelCommander::onFrame() {
  // Stands before the check so that tanks and bars are also kept apart during the intro and after
  // the end.
  crowd.Part();
  if (!_bot || gameState() != GameState::PLAYING) return;
  if (_allyMana.Regenerate(engine::Time::frame(), CommanderLevelConfig::Current())) OnManaUpdate(_allyMana.amount);
  matchTimeLeft -= engine::Time::frame();
  if (matchTimeLeft < 0) TimeUp();
}

// Checks neither mana nor cooldown, so the caller must offer only a card that can be paid;
// otherwise the amount drops below zero.
void LevelCommander::PlayCard(const LevelCommanderTankInfor& card) {
  SpawnTank(true, card, 0);
  _allyMana.amount -= card.tankManaCost;
  OnManaUpdate(_allyMana.amount);
}

void LevelCommander::SpawnTank(bool isAlly, const LevelCommanderTankInfor& tankInfor, int tankIdx) {
  constexpr float BattleGravity = 5;
  const DataUnitRef unit = UnitOf(isAlly, tankInfor, tankIdx);
  // A generated opponent has no progress of its own and is given the player's VIP level and skill
  // tree. A real one fights with those from his own data.
  const Stats stats = isAlly || IsAgainstBot()
                          ? ownStats(*unit)
                          : ConfigStats::GetStats(*unit, enemyData.vip, enemyData.SkillTree.get(), {}, false);
  const engine::Vec2 gate = (isAlly ? allySpawnPoint : enemySpawnPoint)->position();
  BaseCharacter& tank = *DataManager::Instance()->SpawnCharacter(*unit, &object(), gate)->get<BaseCharacter>();
  tank.Initialized(std::make_shared<Stats>(stats), unit, isAlly ? ETeam::Friendly : ETeam::Enemy, isAlly ? 1 : -1,
                   nullptr);
  tank.CharacterScale(1);
  tank.SetGravityScale(BattleGravity);
  // Comes after Initialized, which hands the tank the stats to be scaled and the unit whose type
  // selects the row.
  applyModifier(tank);
  if (!isAlly) tank.OnDeath.add(this, [] { ++LevelManager::Instance()->TotalEnemyKill; });
}

// An owned tank is the player's own unit, and a real opponent's is looked up in his formation, so
// `tankIdx` must follow the order of that formation. Lent and generated tanks get a fresh unit
// built from the card; a generated one also wears the items drawn for its index.
DataUnitRef LevelCommander::UnitOf(bool isAlly, const LevelCommanderTankInfor& card, int tankIdx) const {
  const DataManager& hub = *DataManager::Instance();
  if (isAlly && hub.IsOwned(card.tankType)) return hub.GetOwned(card.tankType);
  if (!isAlly && !IsAgainstBot()) return Formation::TanksOf(enemyData).at(static_cast<std::size_t>(tankIdx));
  const auto unit = std::make_shared<DataUnit>(card.Unit());
  if (!isAlly) unit->ListItem = engine::at(_bot->dataItemBot, tankIdx);
  return unit;
}

// ---- The end

// Both towers lose what the weaker one has left. A tie is the player's loss.
void LevelCommander::TimeUp() {
  matchTimeLeft = 0;
  // Leaving PLAYING stops the countdown in onFrame, so this method isn't entered again in the next
  // frame.
  gameState() = GameState::GAMEOVER;
  const float own = allyTower->GetHealthPercentage(), other = enemyTower->GetHealthPercentage();
  // The shares are taken now but applied a second later, unless a tower has fallen meanwhile. With
  // 60% against 40%, both lose 40%: the enemy's tower falls and the player's keeps 20%. When
  // equal, `own <= other` marks the player's tower as the loser. The battle then ends through
  // OnDeath, not from here.
  const auto decide = [=, this] {
    if (endGame) return;
    allyTower->ReduceHealthPercentage(std::min(own, other), own <= other);
    enemyTower->ReduceHealthPercentage(std::min(own, other), own > other);
  };
  Delay::call(*this, 1, decide, Clock::Real);
}

void LevelCommander::OnEndGame(bool isWinGame, const std::string& where) {
  constexpr float Patience = 3;  // seconds
  // Both towers can die, for instance after a tie on time, and each death calls this. Only the
  // first call counts.
  if (std::exchange(endGame, true)) return;
  // Taken before OnResult updates the elo, so the log holds the value from before this battle.
  const BattleLog log = GetBattleLog(isWinGame);
  CommanderDataManager::Current().AddBattleLog(log);
  LevelBase::OnEndGame(isWinGame, where);
  uiGameplay->Hide(false);

  const Delay notice = Delay::call(*this, Patience, [] { ShowToast("pvp_waiting"); }, Clock::Real);
  const auto answered = [=, this](CommanderManager::EStatusRequest status, const std::optional<BattleResult>& result) {
    // What a lambda captures by copy is const, so the delay is cancelled through a copy of its
    // handle.
    Delay(notice).cancel();
    OnResult(isWinGame, status, result);
  };
  CommanderManager::Instance()->GetBattleResult(log, engine::owned(this, answered));
}

// Only the server changes the elo. The streak moves without it.
void LevelCommander::OnResult(bool isWinGame, CommanderManager::EStatusRequest status,
                              const std::optional<BattleResult>& result) {
  const UIName screen = isWinGame ? UIName::WinCommander : UIName::LoseCommander;
  // With a result the new elo is the base plus the change: 1200 and -15 give 1185. Without one it
  // stays as it was when the battle began.
  CommanderDataManager::Current().UpdateEloStatus(
      isWinGame, result ? result->initiatorBaseElo + result->initiatorModifiedElo : _allyElo);
  if (result) UIManager::Instance()->GetUI<ICommanderResult>(screen)->PayCoins();
  // `result` is a reference, but capturing by value copies what it refers to, so the delayed call
  // doesn't depend on the caller's object.
  const auto show = [=] { IBattleResult::Open(screen, isWinGame).as<ICommanderResult>()->Init(status, result); };
  Delay::call(*this, 2, show, Clock::Real);
}

BattleLog LevelCommander::GetBattleLog(bool isWinGame) const {
  const DataUser& me = DataManager::Instance()->GetMyInfo();
  const DataCommander& record = CommanderDataManager::Data();
  Formation::Ids defenders;
  // The bot holds the cards of a real opponent as well. Before play begins there is none, and the
  // defender's formation is logged as empty.
  if (_bot) {
    for (const LevelCommanderTankInfor& card : _bot->originTankInfoList) defenders.push_back(card.tankType.id);
  }
  // Only a first battle can be repeated; a rematch carries the id of the battle it repeats.
  return {.canRematch = rematchId == 0,
          .initiatorId = me.userId,
          .initiatorName = me.name,
          .initiatorAvaId = me.avaId,
          .initiatorFrameId = me.frameId,
          .initiatorFormation = MasterHelper::JsonSerializeObject(record.formation),
          .initiatorBaseElo = record.elo,
          .initiatorWinStatus = isWinGame,
          .isDefenderBot = IsAgainstBot(),
          .defenderId = IsAgainstBot() ? "0" : enemyData.userId,
          .defenderName = enemyData.name,
          .defenderAvaId = enemyData.avaId,
          .defenderFrameId = enemyData.frameId,
          .defenderFormation = MasterHelper::JsonSerializeObject(defenders),
          .defenderBaseElo = enemyData.eloPvP,
          .creationTime = MGTime::GetUtcTime(),
          .battleLogId = rematchId};
}
