/*
 * Chooses the cards that the computer plays. A strategy asks for a card with the bot's TryDeploy,
 * whose result tells whether it was played. Both strategies offer each frame to their LastStand
 * first and follow their own plan only when it declines. Init has to come before Update, since it
 * stores the bot and prepares the weights or the favourite.
 */
#include "battle/lane/CommanderBotStrategies.h"

#include <numeric>

#include "battle/lane/LevelCommanderBot.h"
#include "engine/At.h"
#include "engine/Numbers.h"
#include "engine/Random.h"

using engine::at;

bool LastStand::Update(LevelCommanderBot& bot) {
  if (!shouldSpawnEverything || !bot.IsTowerBelow(towerShare)) return false;
  // The limit is checked only after the whole round: with 2 of 3 tanks out, a round that plays two
  // more ends at 4.
  for (int card = 0; card < bot.CardCount(); ++card) spawnEverythingCount += bot.TryDeploy(card);
  shouldSpawnEverything = spawnEverythingCount < tanks;
  return true;
}

// ---- By lot

void CommanderBotRandomSpawnStrategy::Init(LevelCommanderBot& context) {
  _context = &context;
  _cummulativeSpawnRate.assign(context.modifiedTankInfoList.size(), 1);
}

void CommanderBotRandomSpawnStrategy::Update() {
  if (lastStand.Update(*_context)) return;
  if (_spawnProcedureIndex < _context->CardCount()) {
    // Moves on only when the card was played, so the opening waits for each card in turn.
    _spawnProcedureIndex += _context->TryDeploy(_spawnProcedureIndex);
    return;
  }
  // The drawn card is kept until it can be played, rather than drawn anew in each frame.
  if (_cummulativeSpawnIndex < 0) _cummulativeSpawnIndex = Choose();
  if (!_context->TryDeploy(_cummulativeSpawnIndex)) return;
  // All cards but the one just played gain a weight of 1. After the first of three equal cards the
  // weights are 1, 2, 2, so its chance falls to one in five.
  for (int card = 0; card < _context->CardCount(); ++card)
    at(_cummulativeSpawnRate, card) += card != _cummulativeSpawnIndex;
  _cummulativeSpawnIndex = Choose();
}

int CommanderBotRandomSpawnStrategy::Choose() const {
  // The lot must stay below the sum, or the walk would run past the last card. With weights 1, 2,
  // 2 a lot of 2 leaves 1 after the first card and -1 after the second, which is chosen.
  int lot = engine::Random::shared().whole(0, std::reduce(_cummulativeSpawnRate.begin(), _cummulativeSpawnRate.end()));
  int card = 0;
  while ((lot -= at(_cummulativeSpawnRate, card)) >= 0) ++card;
  return card;
}

// ---- With a favourite

void CommanderBotLongStrategy::Init(LevelCommanderBot& context) {
  constexpr std::array _tankRanked{5, 3, 12, 7, 15, 14};  // tank ids, the best liked first
  // Sorts by place in the list, where id 5 gives 0 and id 12 gives 2. Ids not listed all share
  // place 6, and among them the highest tankEvo wins.
  const auto dislike = [&](const LevelCommanderTankInfor& card) {
    const auto liked = std::ranges::find(_tankRanked, card.tankType.id);
    return std::pair(liked - _tankRanked.begin(), liked == _tankRanked.end() ? -card.tankEvo : 0);
  };
  _context = &context;
  const auto& cards = context.modifiedTankInfoList;
  _utilizedTank = static_cast<int>(std::ranges::min_element(cards, {}, dislike) - cards.begin());
}

void CommanderBotLongStrategy::Update() {
  if (lastStand.Update(*_context)) return;
  // The favourite is tried before the others can take any mana.
  _context->TryDeploy(_utilizedTank);
  for (int card = 0; card < _context->CardCount(); ++card) {
    if (CanSpare(_context->Card(card).tankManaCost)) _context->TryDeploy(card);
  }
}

// Whether the favourite can still be paid as soon as it is ready again.
bool CommanderBotLongStrategy::CanSpare(int mana) const {
  const CommanderLevelConfig& rules = CommanderLevelConfig::Current();
  const LevelCommanderTankInfor& favourite = _context->Card(_utilizedTank);
  // Counts the mana ticks in what remains of the favourite's cooldown. Say 4 seconds remain, with
  // 1 mana every 2 seconds, and the favourite costs 6: from 7 mana a card for 3 leaves 7 - 3 + 2 =
  // 6 and may go, while one for 4 leaves 5 and has to wait.
  const int ticks =
      engine::toInt((favourite.tankCd - at(_context->cardCooldown, _utilizedTank)) / rules.manaRegenTimeCd);
  return _context->enemyMana.amount - mana + ticks * rules.manaRegenPerTick >= favourite.tankManaCost;
}
