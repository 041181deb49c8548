/*
 * Holds the stage page that the dungeon and the treasure run share. The base class does the
 * navigation, tickets, preview and start; the subclasses supply the rewards and the boss, and the
 * dungeon also limits the newest level. Show puts the tickets in order and then selects the newest
 * level, and each level change goes through SelectLevel. Play sets the game mode and starts the
 * selected level through a scene change, guarded by isPlay until the next Show.
 */
#include "screens/modes/UiSelectStage.h"

#include "battle/levels/LevelManager.h"
#include "battle/levels/LevelSO.h"
#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/modes/ModeConfigs.h"
#include "data/modes/ModeEntry.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/Owned.h"
#include "engine/Template.h"
#include "engine/Text.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Colored.h"
#include "framework/ui/Localized.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "screens/modes/UiBuyTicket.h"
#include "widgets/ButtonSprite.h"
#include "widgets/resources/ListResUi.h"
#include "widgets/tanks/FigureUi.h"

DESCRIBE(UiSelectStage, UIBase, bossPreview, listRes, levelText, ticketText, bossName, playButtonText, playButton,
         nextLevelButton, previousLevelButton, buyTicket, lockScreen, playButtonSprite)
DESCRIBE(UiSelectLevelDungeon, UiSelectStage)
DESCRIBE(UiSelectLevelSecretTreasure, UiSelectStage)

namespace {

const LevelSO& levels() {
  return *LevelManager::Instance()->_dataLevel;
}

void showCount(const engine::Ref<engine::Label>& label, std::string_view key, int count, int of) {
  UIExtention::SetText(label, key, engine::format("{0}/{1}", count, of));
}

}

void UiSelectStage::Setup() {
  UIBase::Setup();
  BindClick(playButton, this, &UiSelectStage::Play);
  BindClick(nextLevelButton, this, &UiSelectStage::NextLevel);
  BindClick(previousLevelButton, this, &UiSelectStage::PreviousLevel);
  BindClick(buyTicket, this, &UiSelectStage::BuyTicket);
}

void UiSelectStage::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  isPlay = false;
  lockScreen->setActive(!ModeEntry::IsOpen());
  ValidateTicket();
  SelectLevel(NewestLevel());
}

int UiSelectStage::NewestLevel() const {
  return ModeEntry(GetWords().mode).Level();
}

// Also handed to the ticket popup as its callback, so the count and the play button follow a
// purchase without a new Show.
void UiSelectStage::ValidateTicket() {
  const Words words = GetWords();
  const ModeEntry entry(words.mode);
  // A balance below zero is brought back to exactly zero before it is displayed: at -2, two
  // tickets are added under the reason given by GetWords.
  if (entry.Tickets() < 0) DataManager::Instance()->AddRes(entry.Ticket(), -entry.Tickets(), words.negativeReason);
  // Shows stock over price, so three tickets read 3/1.
  showCount(ticketText, words.ticketKey, entry.Tickets(), 1);
  ticketText->setColor(RedUnless(entry.Tickets() > 0));
  if (entry.FreeEntrance() > 0) {
    showCount(playButtonText, "free_entrance_x", entry.FreeEntrance(), entry.FreeEntranceADay());
  } else {
    UIExtention::SetText(playButtonText, "play");
  }
  // A free entrance can make the button usable without a ticket, since CanEnter decides and not
  // the count above. The opening of the modes is a separate condition.
  playButton->setUsable(entry.CanEnter() && ModeEntry::IsOpen());
  SetButtonSprite(playButton, playButtonSprite, entry.CanEnter());
}

void UiSelectStage::SelectLevel(int level) {
  currentSelectedLevel = level;
  UIExtention::SetText(levelText, "stage_x", level);
  std::vector<DataResource> kinds = RewardsOf(level);
  // The page tells which kinds can drop, not how many. RewardsOf returns a copy, so the
  // configuration keeps its amounts.
  for (DataResource& kind : kinds) kind.amount = 0;
  listRes->Init(kinds);
  PreviewBoss(level);
  ValidateNavigateLevelButton();
}

void UiSelectStage::ValidateNavigateLevelButton() {
  // At either end the arrow disappears, which keeps the level between 1 and NewestLevel. With only
  // level 1 open, both are gone.
  nextLevelButton->object().setActive(currentSelectedLevel < NewestLevel());
  previousLevelButton->object().setActive(currentSelectedLevel > 1);
}

// A small relative of a boss has the same figure, so the page shrinks it as its battle template does.
void UiSelectStage::PreviewBoss(int level) {
  const DataUnit boss{.type = BossOf(level)};
  // Capped at 1, so a template at 0.6 gives a preview of 0.6, while one at 1.4 stays at 1. The
  // negative x below mirrors the figure without changing its size.
  const float size = std::min(1.f, DataManager::Instance()->LoadCharacter(boss)->root().localScale().y);
  bossPreview->ShowTank(boss.type, 0);
  bossPreview->object().setLocalScale({-size, size});  // it faces left
  bossName->setText(LocalizedName(DataManager::Instance()->GetName(boss.type)));
}

void UiSelectStage::BuyTicket() {
  UIManager::Instance()
      ->ShowUI<UiBuyTicket>(UIName::BuyTicket, engine::owned(this, &UiSelectStage::ValidateTicket))
      ->Init(GetWords().mode);
}

void UiSelectStage::Play() {
  // Stops a second tap from starting another scene change.
  if (std::exchange(isPlay, true)) return;
  const GameMode mode = GetWords().mode;
  ModeEntry(mode).CompleteTutorial();
  // StartLevel is given only the level and the difficulty, so the mode has to be set here
  // beforehand.
  GameManager::Instance()->gameMode = mode;
  UIManager::Instance()->ChangeScene(
      [level = currentSelectedLevel] { LevelManager::Instance()->StartLevel(level, ELevelDiff::Easy); });
}

// ---- The dungeon ends with its last theme.

int UiSelectLevelDungeon::NewestLevel() const {
  // With 20 themes, a player whose progress says 21 still gets level 20. BossOf relies on this
  // limit for its index.
  return std::min(UiSelectStage::NewestLevel(), engine::countOf(levels().dataThemeDungeonLevel));
}

std::vector<DataResource> UiSelectLevelDungeon::RewardsOf(int) const {
  std::vector<DataResource> rewards = ConfigStats::Instance()->dungeonLevelConfig->PossibleDropResourceList();
  // The chests come after the resources, and the list is the same for every level.
  std::ranges::copy(DungeonLevelConfig::PossibleChestResourceList(), std::back_inserter(rewards));
  return rewards;
}

DataTypeResource UiSelectLevelDungeon::BossOf(int level) const {
  // Levels count from 1 and themes from 0, so level 1 takes theme 0. The boss is the first enemy
  // of the first wave.
  return engine::at(levels().dataThemeDungeonLevel, level - 1).bossDataWaveLevel.waves.at(0).mainWave.idEnemy.at(0);
}

// ---- The treasure run goes on for ever.

std::vector<DataResource> UiSelectLevelSecretTreasure::RewardsOf(int level) const {
  // Here the level does matter, unlike in the dungeon.
  return ConfigStats::Instance()->secretTreasureLevelConfig->PossibleDropResourceList(level);
}

DataTypeResource UiSelectLevelSecretTreasure::BossOf(int) const {
  // Every level previews the same boss, the one in the last wave of the first entry, so no upper
  // limit on the level is needed.
  return levels().dataThemeSecretTreasureLevel.at(0).dataWaveLevel.at(0).waves.back().mainWave.idEnemy.at(0);
}
