/*
 * Settles the symbols and the reward of a spin first, and then lets the reels run to them. The
 * board's callback leads to OnEndSpin, which lights the middle row after a win and holds it for a
 * while. Both endings go through the same last step, so onSeen is called after a loss too.
 */
#include "screens/minigames/SlotMachine.h"

#include "data/modes/MinigameConfig.h"
#include "engine/Random.h"
#include "framework/audio/AudioManager.h"
#include "gacha/minigames/DataSlotMachineCtrl.h"
#include "screens/gacha/SlotMachineBoard.h"
#include "screens/gacha/SlotMachineLine.h"

DESCRIBE(SlotMachine, engine::Component, boardSlotMachine, slotMachineMatchType, timeDelayShowHighLight)

void SlotMachine::Spin(std::function<void()> onSeen) {
  MinigameConfig& config = MinigameConfig::Get();
  if (slotMachineMatchType == ESlotMachineMatchType::LeftToRight) {
    const SlotRow drawn = config.GetPseudoRandomMatchResult(engine::Random::shared());
    rsSlotMachine = SlotMachineCtrl::WithMiddleRow(drawn, boardSlotMachine->Symbols());
  }
  // Reads the middle row back from the grid, so the reward fits what the reels will show.
  listReward = config.GetSlotMachineReward(SlotMachineCtrl::MiddleRowOf(rsSlotMachine));
  boardSlotMachine->Spin(rsSlotMachine, [this, onSeen] { OnEndSpin(onSeen); });
}

void SlotMachine::OnEndSpin(std::function<void()> onSeen) {
  const std::vector<int> idTileMatch = DataSlotMachineCtrl::WinningSymbols(rsSlotMachine);
  const auto rest = [this, onSeen] {
    LightMiddleRow(Highlight::None);
    boardSlotMachine->PlayIdle();
    onSeen();
  };
  if (idTileMatch.empty()) return rest();
  LightMiddleRow(Highlight::BigWin);
  boardSlotMachine->PlayBigBingo();
  AudioManager::Instance()->PlaySFX(EAudioClip::slotMachineWin);
  // The light lasts longer with more winning symbols: at 0.5 seconds each, two of them hold it for
  // 1 second.
  engine::Delay::call(*this, timeDelayShowHighLight * static_cast<float>(idTileMatch.size()), rest);
}

void SlotMachine::LightMiddleRow(Highlight highlight) {
  for (int reel = 0; reel < SlotMachineCtrl::LINE; ++reel) boardSlotMachine->MiddleCell(reel).SetVisualBingo(highlight);
}
