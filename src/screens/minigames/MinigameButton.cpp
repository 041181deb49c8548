/*
 * Decides for the home buttons of the games when they are seen and when their dot is lit. The two
 * cooldown games share one path: GetTerms gathers the level, the pause and the last play, and the
 * base class turns them into a countdown at each step. The event games and the gacha look at their
 * conditions in Refresh alone, so they change when they are refreshed.
 */
#include "screens/minigames/MinigameButton.h"

#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/modes/MinigameDataManager.h"
#include "data/ranks/MilitaryManager.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/MGTime.h"
#include "framework/ui/TimeLeft.h"
#include "gacha/pulls/GachaManager.h"
#include "quests/events/EventMinigame.h"
#include "quests/tasks/QuestManager.h"

DESCRIBE(MinigameCooldownButton, HomeButton, txtTime)
DESCRIBE(MinigameDrawCardButton, MinigameCooldownButton)
DESCRIBE(MinigameOpenChestButton, MinigameCooldownButton)
DESCRIBE(MinigameRollDiceButton, HomeButton)
DESCRIBE(MinigameSlotMachineButton, HomeButton)
DESCRIBE(Minigame12SlotButton, HomeButton)
DESCRIBE(GachaButton, HomeButton)

namespace {

bool isOpen(const EventMinigame& game, EMilitaryRank fromRank) {
  // A player who is exactly at fromRank is let in, but no rank opens a game without its event.
  return game.Event() && MilitaryManager::Instance()->GetCurRank() >= fromRank;
}

}

// ---- Games with a cooldown

void MinigameCooldownButton::Refresh() {
  object().setActive(DataManager::Instance()->DbCampain->Level >= GetTerms().openAtLevel);
  // Sets the time and the dot right away, without waiting for the next step.
  onStep();
}

void MinigameCooldownButton::onStep() {
  // Asked anew at each step, so a play that was just recorded starts the countdown without a
  // refresh.
  const Terms terms = GetTerms();
  // Played at 1,000,000 with an interval of 600,000, the game has 60,000 ms left at 1,540,000 and
  // is ready from 1,600,000 on.
  const std::int64_t left = terms.lastTime + terms.interval - MGTime::GetUtcTime();
  const bool isReady = left <= 0;
  txtTime->object().setActive(!isReady);
  if (!isReady) txtTime->setText(TimeLeft::Brief(left));
  button->setUsable(isReady);
  noti->setActive(isReady);
}

MinigameCooldownButton::Terms MinigameDrawCardButton::GetTerms() const {
  const MinigameConfig& config = MinigameConfig::Get();
  return {config.minigameDrawCardOpenAtLevel, config.drawCardInterval, MinigameDataManager::Record().lastTimeDrawCard};
}

MinigameCooldownButton::Terms MinigameOpenChestButton::GetTerms() const {
  const MinigameConfig& config = MinigameConfig::Get();
  return {config.minigameOpenChestOpenAtLevel, config.openChestInterval,
          MinigameDataManager::Record().lastTimeOpenChest};
}

// ---- The others

void MinigameRollDiceButton::Refresh() {
  const EventMinigame& game = EventMinigame::RollDice;
  object().setActive(isOpen(game, ConfigStats::cfRpMilitaryRankUnlockRollDice));
  noti->setActive(game.Tickets() > 0 || QuestManager::Instance()->HasNotiQuestMinigameRollDice());
}

void MinigameSlotMachineButton::Refresh() {
  const EventMinigame& game = EventMinigame::SlotMachine;
  object().setActive(isOpen(game, ConfigStats::cfRpMilitaryRankUnlockSlotMachine));
  // A spin for an ad lights the dot too, even when no ticket is left.
  noti->setActive(game.Tickets() > 0 || game.AdsLeft() > 0 ||
                  QuestManager::Instance()->HasNotiQuestMinigameSlotMachine());
}

void GachaButton::Refresh() {
  object().setActive(DataManager::Instance()->IsEndTut() && !Gacha(EGacha::Tank).IsLocked());
  noti->setActive(GachaManager::Instance()->HasNoti());
}
