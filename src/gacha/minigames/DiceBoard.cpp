/*
 * Moves the player's place around a ring of tiles, saves it, and gathers the gifts of the tile and
 * of a finished round.
 */
#include "gacha/minigames/DiceBoard.h"

#include "data/modes/MinigameConfig.h"
#include "data/modes/MinigameDataManager.h"
#include "engine/Random.h"
#include "records/Clamped.h"

namespace {

std::vector<DataResource> giftsAt(const std::vector<ListRdReward>& lists, int index) {
  if (lists.empty()) return {};
  return Clamped(lists, index).Gifts();
}

}

DiceRoll DiceBoard::Roll(engine::Random& luck, int tiles) {
  return Move(luck.within(1, 6), tiles);
}

DiceRoll DiceBoard::Move(int pips, int tiles) {
  const DataMinigame& record = MinigameDataManager::Record();
  // The clamp keeps a saved place within the board; tiles must be at least 1.
  DiceRoll roll{.pips = pips, .from = std::clamp(record.currentRollDiceIndex, 0, tiles - 1)};
  roll.to = (roll.from + pips) % tiles;
  MinigameDataManager::SetCurrentRollDiceIndex(roll.to);
  roll.gifts = giftsAt(MinigameConfig::Get().minigameRollDiceReward, roll.to);
  // Set before the round's gifts join, so it speaks of the tile alone.
  roll.hasTilePrize = !roll.gifts.empty();
  // On 20 tiles, 5 pips from 18 lead to 3, which is less, so a round is complete. Landing on 0
  // counts too.
  if (roll.to < roll.from) {
    MinigameDataManager::CompleteRoundMinigameRollDice();
    const std::vector<DataResource> ofRound = RoundReward(record.completedRoundMinigameRollDice);
    roll.gifts.insert(roll.gifts.end(), ofRound.begin(), ofRound.end());
  }
  return roll;
}

std::vector<DataResource> DiceBoard::RoundReward(int round) {
  // Rounds count from 1, the list from 0.
  std::vector<DataResource> gifts = giftsAt(MinigameConfig::Get().minigameRollDiceCompleteRoundReward, round - 1);
  std::erase_if(gifts, [](const DataResource& gift) { return gift.type.resType == RES_type::None; });
  return gifts;
}
