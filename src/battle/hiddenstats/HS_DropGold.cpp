/*
 * Sets the gold drop rate once, for a living friendly unit while a campaign battle is being
 * played.
 */
#include "battle/hiddenstats/HS_DropGold.h"

#include "battle/drops/DropResManager.h"
#include "battle/units/BaseCharacter.h"
#include "data/GameManager.h"

DESCRIBE(HS_DropGold, SelfStartingHiddenStats)

void HS_DropGold::OnActionHiddenStats() {
  if (isActive || !owner || owner->IsDeath || owner->Team != ETeam::Friendly) return;  // an enemy finds nothing
  const GameManager& game = *GameManager::Instance();
  if (game.gameState != GameState::PLAYING || game.gameMode != GameMode::Campain) return;
  isActive = true;
  // The rate is overwritten, not multiplied: an amount of 0.5 makes it 1.5, whatever it was
  // before.
  if (const auto drops = DropResManager::Instance()) drops->dropRateGold = hiddenStats->amount + 1;
}
