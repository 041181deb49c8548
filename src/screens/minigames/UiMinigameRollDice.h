#pragma once

#include "engine/animation/Tween.h"
#include "screens/minigames/UiEventMinigame.h"

class AbsIAPManager;
namespace engine {
class Skeleton;
}
class ResUi;
struct DiceRoll;

// The board of the dice event: the player's tank hops around a ring of tiles and takes the prize where it stops.
class UiMinigameRollDice : public UiEventMinigame {
  DESCRIBED(UiMinigameRollDice)

  engine::Ref<engine::Button> btnRollDice, btnRollDiceAds;
  engine::Ref<engine::Label> txtRollLeft, txtRollAdsLeft;
  engine::Ref<engine::Object> noti;
  engine::Ref<engine::Frame> player;                      // its first child is the tank's picture
  std::vector<engine::Ref<engine::Frame>> tilePositions;  // around the ring, from the start; each has a child Prize
  engine::Ref<engine::Skeleton> diceSkeleton;
  std::vector<float> tankRotation;  // degrees: right and up, right and down, left and up, left and down, down, up
  std::vector<engine::Ref<ResUi>> completeRoundRw;  // one for each mark of the bar
  std::vector<engine::Ref<engine::Object>> ticks;
  engine::Ref<engine::Image> completeRoundProgress;
  engine::Ref<engine::Label> txtRoundComplete;

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;
  // A roll that is still shown pays at once.
  void Hide(bool hasShowOutAnim = false) override;
  void onStep() override;

 protected:
  const EventMinigame& Game() const override;
  void ValidateTicket() override;
  void SpinControllResult() override;

 private:
  void TogglePlayer(bool toggle);
  void ShowReward();
  void UpdateProgressBar();
  // Each adds its part to the show of a roll: the die, the hops, the prize on the tile.
  void JumpX(engine::Sequence& show, int pips);
  void Jump(engine::Sequence& show, const DiceRoll& roll);
  void AppendPrize(engine::Sequence& show, int tile);
  void CheckRotation(int from, int to);
  engine::Object& PrizeOn(int tile) const;

  engine::Tween rolling;
  engine::Ref<AbsIAPManager> packs;  // a scene may have none
};
