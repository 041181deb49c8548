/*
 * Carries a battle from its start through pause and end to its removal. A Start method notes the
 * level and difficulty it is given, then GenLevel clears the battle before and makes the new level
 * object. That object gets what its mode needs before InitLevel sets it going, and TellStart
 * reports the start last. The game mode picks the template, so it must be set before GenLevel.
 * Themes, waves, light and ground all read Level, so it has to be right before InitLevel. Game
 * state and time scale outlive a battle, so clearing one puts them back.
 */
#include "battle/levels/LevelManager.h"

#include <map>

#include "battle/camera/CameraController.h"
#include "battle/levels/LevelSO.h"
#include "battle/levels/modes/LevelBossSecret.h"
#include "battle/levels/modes/LevelGuildBoss.h"
#include "battle/levels/modes/LevelTowerOfTrials.h"
#include "data/ConfigStats.h"
#include "data/DataChapterSO.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "engine/At.h"
#include "engine/Delay.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Graphic.h"
#include "engine/drawing/GroundProfile.h"
#include "engine/Text.h"
#include "engine/Time.h"
#include "framework/audio/AudioManager.h"
#include "framework/ui/UIManager.h"
#include "quests/events/BossSecretDataManager.h"
#include "sdk/analytics/LogEvent.h"
#include "sdk/app/SDKManager.h"
#include "widgets/LightUp.h"

DESCRIBE(LevelManager, engine::Component, _db, _dataLevel, _dataBossCampain, MaxLevelData, MaxLevelDataStart,
         LevelModify, warningPref, quakePref, roarPref, goAheadPref, rightCheckSpawnModules, leftCheckSpawnModules)

using engine::Vec2;

namespace {

// A mode's display, and the template of its empty level.
struct EmptyLevel {
  UIName display;
  std::string_view path;
};

// The campaign is absent because it names its display and path itself. A mode that starts through
// GenLevel() needs an entry here, and its template must hold the level class that the mode's Init
// method casts to.
const std::map<GameMode, EmptyLevel> m_dicPathGameModeDf{
    {GameMode::Dungeon, {UIName::GameplayDungeon, "Level/Dungeon/Level_Empty"}},
    {GameMode::SecretTreasure, {UIName::GameplaySecretTreasure, "Level/SecretTreasure/Level_Empty"}},
    {GameMode::TowerOfTrials, {UIName::GameplayTowerOfTrials, "Level/TowerOfTrials/Level_Empty"}},
    {GameMode::Commander, {UIName::GameplayCommander, "Level/Commander/Level_Empty"}},
    {GameMode::GuildBoss, {UIName::GameplayGuildBoss, "Level/GuildBoss/Level_Empty"}},
    {GameMode::EventBossSecret, {UIName::UIGamePlayBossSecret, "Level/LevelEvent/BossSecret/Level_BossSecret"}},
    {GameMode::Battleship, {UIName::GameplayBattleship, "Level/Battleship/Level_Empty"}}};

GameManager& game() {
  return *GameManager::Instance();
}

const DataUnit& currentTank() {
  return *DataManager::Instance()->GetCurrentDataUnit();
}

// Turns a missing theme into an exception at the lookup, so the getters below can answer by
// reference.
const DataThemeLevel& existing(const DataThemeLevel* theme) {
  if (!theme) throw std::out_of_range("The mode has no theme");
  return *theme;
}

}

void LevelManager::onStarted() {
  // A non-empty levelABTest swaps the whole set of levels; if its record can't be found,
  // SetDbLevelCampain keeps the authored one.
  if (const auto config = ConfigStats::Instance(); config && !config->levelABTest.empty())
    SetDbLevelCampain(engine::Content::record<LevelSO>(config->GetDbLevelCampain()));
  // GenLevel sets these distances again for each battle, since they depend on the game mode.
  engine::Delay::call(*this, 0.1f, [this] { SetOffsetSpawnModule(); });
}

// ---- Starting

void LevelManager::StartLevel(int level, ELevelDiff eLevelDiff) {
  Level = level;
  LevelDiff = eLevelDiff;
  Begin();
  // Has to be set before IsLevelIntroTut is asked below, which reads it along with Level and
  // LevelDiff.
  IsIntroTut = ConfigStats::cfTutorial == 1;
  const GameMode mode = game().gameMode;
  if (mode == GameMode::Campain) {
    IsLevelIntroTut() ? InitLevelIntroTutorial() : InitLevelCampain1();
  } else if (mode == GameMode::Dungeon || mode == GameMode::SecretTreasure) {
    GenLevel()->InitLevel();
  }
  TellStart(currentTank(), LevelDiff);
}

void LevelManager::StartCommanderLevel() {
  // This mode does without Begin: its rates are fixed instead of read from the config, so it has
  // to call OnStartGameplay itself.
  MoveForwardRate = 1;
  MoveBackwardRate = 0.9f;
  GameManager::OnStartGameplay();
  GenLevel()->InitLevel();
  TellStart(currentTank(), LevelDiff);
}

void LevelManager::StartBattleship() {
  game().gameMode = GameMode::Battleship;
  Begin();
  GenLevel()->InitLevel();
  TellStart(currentTank(), LevelDiff);
}

void LevelManager::StartGuildBossLevel(std::int16_t bossId, int level, ELevelDiff eLevelDiff) {
  Level = level;
  LevelDiff = eLevelDiff;
  Begin();
  InitLevelBossGuild(bossId);
  TellStart(currentTank(), LevelDiff);
}

void LevelManager::StartTowerOfTrialsLevel(int level, ETowerType towerOfTrialsType) {
  Level = level;
  LevelDiff = ELevelDiff::Easy;
  Begin();
  // The argument is worked out first, so the level is made and running before the report. The tank
  // reported is the one the level chose, which needn't be the current one.
  TellStart(InitLevelTowerOfTrials(towerOfTrialsType), LevelDiff);
}

void LevelManager::StartEventBossSecret(EEventName eventLevel, const std::string& idEvent) {
  game().gameMode = GameMode::EventBossSecret;
  Begin();
  InitLevelEventBossSecret(eventLevel, idEvent);
  TellStart(currentTank(), ELevelDiff::Normal);
}

bool LevelManager::IsLevelIntroTut() const {
  const int step = DataManager::Instance()->GetIntValue(EKeyInt::step_tutorial);
  // All four must hold: level 1 on Easy with step 0 is the tutorial, while level 2, or level 1
  // with step 1, is an ordinary campaign battle.
  return Level <= 1 && LevelDiff == ELevelDiff::Easy && step == 0 && IsIntroTut;
}

void LevelManager::Begin() {
  // The config is read at every start, before the level exists, so units made by InitLevel already
  // find their rates through GetMoveRate.
  const ConfigStats::BattleConfig config = ConfigStats::GetConfig();
  MoveBackwardRate = config.MoveBackwardRate;
  MoveForwardRate = config.MoveForwardRate;
  CfShowBanner = config.CfShowBanner;
  CfLevelShowAdsFull = config.CfLevelShowAdsFull;
  GameManager::OnStartGameplay();
}

void LevelManager::InitLevelIntroTutorial() {
  GenLevel(UIName::IntroTutorial, "Level/IntroTutorial/Level_Empty")->InitLevel();
}

void LevelManager::InitLevelCampain1() {
  GenLevel(UIName::GameplayCampain, "Level/Campain/Level_Empty_1")->InitLevel();
}

void LevelManager::InitLevelBossGuild(std::int16_t bossId) {
  const auto battle = GenLevel().as<LevelGuildBoss>();
  // The boss must be known before InitLevel. The cast relies on the game mode being GuildBoss, as
  // GenLevel picks the template by it.
  battle->SetBossId(bossId);
  battle->InitLevel();
}

const DataUnit& LevelManager::InitLevelTowerOfTrials(ETowerType type) {
  const auto battle = GenLevel().as<LevelTowerOfTrials>();
  battle->towerOfTrialsType = type;
  battle->InitLevel();
  // The reference points to data reached through the level, so use it before the level is cleared.
  return *battle->dataUnit;
}

void LevelManager::InitLevelEventBossSecret(EEventName eventLevel, const std::string& idEvent) {
  const auto battle = GenLevel().as<LevelBossSecret>();
  battle->SetLevelEvent(eventLevel, idEvent, BossSecretDataManager::Instance()->DbBossSecret(idEvent).level);
  battle->InitLevel();
}

engine::Ref<LevelBase> LevelManager::GenLevel() {
  // Throws for a mode that isn't in the table, and does so before the old battle is touched.
  const EmptyLevel& level = m_dicPathGameModeDf.at(game().gameMode);
  return GenLevel(level.display, level.path);
}

engine::Ref<LevelBase> LevelManager::GenLevel(UIName screen, std::string_view path) {
  ClearCurrentLevel();  // there are never two battles
  // ClearCurrentLevel returns early when there is no level, so a leftover pause state is dropped
  // here as well.
  stateBeforePause.reset();
  if (const auto screens = UIManager::Instance()) {
    screens->HideAll();
    display = screens->ShowUI(screen);
  }
  // The level is only made here. InitLevel is left to the caller, who may first have to hand over
  // a boss, a tower type or an event.
  currentLevel = engine::instantiate<LevelBase>(engine::Template::load(path));
  SetOffsetSpawnModule();
  return currentLevel;
}

void LevelManager::TellStart(const DataUnit& tank, ELevelDiff difficulty) const {
  const GameMode mode = game().gameMode;
  // Commander battles are left out of this log event, but the SDK below is told of them too.
  if (mode != GameMode::Commander) GameManager::LogEvent(LogEvent::PlayTank(mode, tank.type.id));
  if (const auto sdk = SDKManager::Instance()) {
    sdk->onPlayGame(Level, LevelPassStatus::Play, engine::format("tank_{0}", tank.type.id),
                    engine::lowerCase(engine::nameOf(mode)), difficulty);
  }
}

// ---- Themes and waves

const DataThemeLevel& LevelManager::GetThemeData() const {
  return existing(_dataLevel->GetDataThemeLevel(Level, game().gameMode));
}

const DataThemeLevel& LevelManager::GetTowerOfTrialsThemeData(ETowerType type) const {
  return existing(_dataLevel->GetTowerOfTrialsDataThemeLevel(type));
}

const DataThemeLevel& LevelManager::GetCommanderThemeData() const {
  return _dataLevel->GetCommanderDataThemeLevel();
}

// This and the next three methods add the current Level themselves, so a battle passes only what
// its mode knows: theme, step or boss id.
DataWaveLevel LevelManager::GenDungeonWaveData(int step, const DataThemeDungeonLevel& currentTheme) const {
  return LevelSO::GetWaveDungeon(Level, step, currentTheme);
}

DataWaveLevel LevelManager::GenSecretTreasureWaveData(const DataThemeLevel& currentTheme) const {
  return LevelSO::GetWaveSecretTreasure(Level, currentTheme);
}

DataWaveLevel LevelManager::GenTowerOfTrialsWaveData(const DataThemeLevel& currentTheme) const {
  return LevelSO::GetWaveTowerOfTrials(Level, currentTheme);
}

DataWaveLevel LevelManager::GenGuildBossWaveData(std::int16_t bossId) const {
  return DbLevelGuildBossSO::GetWaveData(bossId, Level);
}

// ---- During and after a battle

void LevelManager::OnEndGame(std::string where, LevelPassStatus typeEnd) {
  const GameMode mode = game().gameMode;
  game().gameState = GameState::GAMEOVER;  // a battle that the player gives up can't be won or lost behind the curtain
  GameManager::HideBanner();
  // Filled in before both reports below, so they name the same place. The level object stays until
  // ClearCurrentLevel.
  if (where.empty()) where = engine::nameOf(mode);
  if (const auto sdk = SDKManager::Instance()) sdk->onEndGame(typeEnd, where);
  GameManager::OnEndGameplay(mode, typeEnd, Level, LevelDiff, where);
}

void LevelManager::PauseGame() {
  // Only the first of several pauses is noted. A second would otherwise store PAUSE, and
  // ContinueGame would then restore the pause itself.
  if (!stateBeforePause) stateBeforePause = game().gameState;
  game().gameState = GameState::PAUSE;
  engine::Time::setScale(0);
}

void LevelManager::ContinueGame(GameState state) {
  // `state` counts only if no pause was noted. Time runs again in either case, even after a game
  // over.
  if (game().gameState != GameState::GAMEOVER) game().gameState = stateBeforePause.value_or(state);
  stateBeforePause.reset();
  engine::Time::setScale(1);
}

DataUnitRef LevelManager::PlayersTank() const {
  return currentLevel ? currentLevel->PlayersTank() : DataManager::Instance()->GetCurrentDataUnit();
}

void LevelManager::ClearCurrentLevel() {
  // Set even when no battle stands; the steps after the check are needed only if there was one.
  game().gameState = GameState::MENU;
  if (!currentLevel) return;
  currentLevel->object().destroy();
  currentLevel = nullptr;
  // The level may have been left during a pause or a boss's entrance.
  stateBeforePause.reset();
  engine::Time::setScale(1);
  game().subState = SubState::NONE;
  if (const auto camera = CameraController::Instance()) camera->ResetDefault();
}

void LevelManager::GetMoveRate(const DataUnit& unit, float& backward, float& forward) const {
  const bool isPlayers = unit.type.resType == RES_type::Char_Player;
  // The rates of the battle hold only for units of type Char_Player. Others get 2.5 backward and 1
  // forward, whatever the config says.
  backward = isPlayers ? MoveBackwardRate : 2.5f;
  forward = isPlayers ? MoveForwardRate : 1;
}

void LevelManager::SetDbLevelCampain(std::shared_ptr<LevelSO> levels) {
  // Null leaves the present levels in place, so a failed lookup does no harm to the campaign.
  if (levels) _dataLevel = std::move(levels);
}

// ---- Announcements

void LevelManager::SpawnWarning() {
  Announce(warningPref, {4, 1 / 3.0f}, 2.25f, 2);
  AudioManager::Instance()->PlaySFX(EAudioClip::BossWarning);
}
void LevelManager::GoAhead(float height) {
  Announce(goAheadPref, {10, height}, 1, 2.25f);
  AudioManager::Instance()->PlayMoment("Battle/go");
}

// Where the road leads: `spot.x` units from the right edge, and `spot.y` of the way from the middle to the top.
void LevelManager::Announce(const engine::TemplateRef& original, Vec2 spot, float scale, float seconds) {
  // Without a camera or a template no sign appears, though the callers still play their sound.
  const auto camera = CameraController::Instance();
  if (!camera || !original) return;
  const engine::Rect screen = camera->cameraMain->visible();
  // With a view whose right edge is 20 and whose height runs from -6 to 12, the spot {4, 1/3}
  // gives x = 20 - 4 = 16 and y = 3 + (12 - 3) / 3 = 6.
  const Vec2 place = {screen.max.x - spot.x, engine::lerp(screen.center().y, screen.max.y, spot.y)};
  // Hung under the camera's object, so the sign moves along with the view.
  const auto sign = engine::instantiate(original, &camera->cameraMain->object(), {.position = place});
  sign->setLocalScale({scale, scale});
  sign->destroyAfter(seconds);
}

// ---- Scenery

void LevelManager::SpawnBackground(int id) {
  if (background) background->destroy();
  const auto original = engine::Template::load(engine::at(_db->pathBackground, id));
  background = engine::instantiate(original, &currentLevel->object());
  // Only x is set to 0; the height is the one authored in the template.
  background->setPosition({0, background->position().y});
  ShowHour(*background);
}

void LevelManager::SpawnSyncBackground(int id) {
  // The old scenery goes at once and the new one comes later, so there is a while without any.
  if (background) background->destroy();
  engine::Content::later(*currentLevel, [this, id] { SpawnBackground(id); });
}

void LevelManager::ShowHour(const engine::Object& scenery) const {
  // MakeModule calls this for each piece of ground too, so ground and background share the same
  // light.
  if (GameManager::Instance()->gameMode != GameMode::Campain) return;
  LightUp(scenery, DataManager::Instance()->dbChapter->ChapterOf(Level).light);
}

engine::Color LevelManager::MistColor() const {
  if (!background) return {};
  const auto mist = background->child("Mist");
  // "Mist" is preferred and "Clouds" stands in for it, so a background needs one of the two, with
  // a Graphic. Before there is a background, the answer is a default colour.
  return (mist ? mist : background->child("Clouds"))->get<engine::Graphic>()->color().faded(1);
}

// Each level has what lies in its earth in an order of its own, as a land has thirty levels.
GroundProfileRef LevelManager::GetGroundProfile(int id) const {
  const auto land = engine::Content::record<engine::GroundProfile>(engine::at(_db->pathGroundProfile, id));
  // Null if there is no such record, so callers must be ready to pass on an empty profile.
  return land ? land->stirred(static_cast<std::uint64_t>(Level)) : nullptr;
}
