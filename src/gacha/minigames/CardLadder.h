#pragma once

#include <optional>

#include "records/DataResource.h"

namespace engine {
class Random;
}

// One visit to the ladder of cards. At each of ten steps the player picks a card: a prize joins his winnings and takes
// him a step up, an empty card puts them all at stake. Nothing of it is saved.
class CardLadder {
 public:
  using Card = std::optional<DataResource>;  // nothing for an empty one
  static constexpr int Steps = 10;

  CardLadder(engine::Random& luck, int cardCount);

  // Decides what lies under all cards of this step, once the player has picked one.
  const std::vector<Card>& Pick(int idx);
  // Climbs a step with the prize of a picked card. That of the last step is only the key to the winnings.
  void Take(const DataResource& prize);

  int Step() const { return _currentStep; }
  bool IsWon() const { return _currentStep >= Steps; }
  // One entry for each kind of prize on the ladder, also for those that the player hasn't won.
  const std::vector<DataResource>& Winnings() const { return winnings; }

 private:
  void LayEmptyCardAt(int idx);
  void LayPrizeAt(int idx);
  void FillWithEmptyCards(int count);

  engine::Random& luck;
  int _cardCount;
  int _currentStep = 0;
  int idxCertainGetGem;                                    // the step whose pick is always gems
  std::vector<std::vector<Card>> _minigameDrawCardReward;  // by step; the empty cards of this visit join them
  std::vector<DataResource> winnings;
};
