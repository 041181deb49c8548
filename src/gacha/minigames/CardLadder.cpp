/*
 * Runs one climb up the ladder. The constructor draws and shuffles the prizes of the steps; Pick
 * then rolls against the current step's risk and lays an empty card or a prize, and Take moves on
 * to the next step.
 */
#include "gacha/minigames/CardLadder.h"

#include "data/GiftReceiver.h"
#include "data/modes/MinigameConfig.h"
#include "data/Odds.h"
#include "engine/At.h"
#include "framework/MasterExtention.h"

namespace {

constexpr int LastSparedStep = 2;  // an empty card that chance lays under this pick is moved away
constexpr int FirstRiskyStep = 4;

float riskOf(int step) {
  if (step < FirstRiskyStep) return 0;
  // Steps count from 0. Step 4 gives 0.4 and step 6 gives 0.6, while steps 5 and 9 get 0.5 on top:
  // 1.0 and 1.4.
  return static_cast<float>(step) * 0.1f + (step == 5 || step == 9 ? 0.5f : 0);
}

}

CardLadder::CardLadder(engine::Random& luck, int cardCount)
    : luck(luck), _cardCount(cardCount), idxCertainGetGem(luck.whole(0, 2)) {
  for (ListRdReward list : MinigameConfig::Get().minigameDrawCardReward) {
    list.DrawAmounts(luck);
    MasterExtention::Shuffle(list.rewards, luck);
    _minigameDrawCardReward.emplace_back(list.rewards.begin(), list.rewards.end());
    // The zero amounts give each kind of prize its entry before it is won.
    for (const DataResource& prize : list.rewards) GiftReceiver::addSameGift(winnings, {prize.type, 0});
  }
}

const std::vector<CardLadder::Card>& CardLadder::Pick(int idx) {
  if (Odds::Roll(luck) < riskOf(_currentStep)) {
    LayEmptyCardAt(idx);
  } else {
    LayPrizeAt(idx);
  }
  return engine::at(_minigameDrawCardReward, _currentStep);
}

// A row that is full stays as it is, so a step that was bought back holds no new trap.
void CardLadder::LayEmptyCardAt(int idx) {
  std::vector<Card>& cards = engine::at(_minigameDrawCardReward, _currentStep);
  if (engine::countOf(cards) >= _cardCount) return;
  // One place is left free, so the insertion at idx completes the row and nothing shifts the empty
  // card afterwards.
  FillWithEmptyCards(_cardCount - 1);
  cards.emplace(cards.begin() + idx);
}

void CardLadder::LayPrizeAt(int idx) {
  std::vector<Card>& cards = engine::at(_minigameDrawCardReward, _currentStep);
  const auto gems = std::ranges::find_if(cards, [](const Card& c) { return c && c->type.resType == RES_type::Gem; });
  if (_currentStep == idxCertainGetGem && gems != cards.end() && engine::hasIndex(cards, idx)) {
    std::swap(*gems, cards[idx]);
  }
  if (engine::countOf(cards) >= _cardCount) return;
  FillWithEmptyCards(_cardCount);
  if (_currentStep == LastSparedStep && !cards[idx]) {
    // The offset is at least 1 and less than _cardCount, so the swap is with another place: with 3
    // cards and idx 2, place 0 or 1.
    std::swap(cards[idx], cards[(idx + 1 + luck.whole(0, _cardCount - 1)) % _cardCount]);
  }
}

void CardLadder::FillWithEmptyCards(int count) {
  std::vector<Card>& cards = engine::at(_minigameDrawCardReward, _currentStep);
  while (engine::countOf(cards) < count) cards.emplace(cards.begin() + luck.whole(0, engine::countOf(cards)));
}

void CardLadder::Take(const DataResource& prize) {
  // The step goes up first, so a prize taken at step 9 finds the ladder won and isn't added.
  ++_currentStep;
  if (!IsWon()) GiftReceiver::addSameGift(winnings, prize);
}
