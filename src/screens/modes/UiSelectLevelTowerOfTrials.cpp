/*
 * Sets every tower up afresh at each showing, so locks, tanks and levels match the player's
 * present progress.
 */
#include "screens/modes/UiSelectLevelTowerOfTrials.h"

#include "screens/modes/SelectTowerOfTrialsComponent.h"

DESCRIBE(UiSelectLevelTowerOfTrials, UIBase, selectTowerOfTrialsComponents)

void UiSelectLevelTowerOfTrials::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  for (const auto& tower : selectTowerOfTrialsComponents) tower->Init();
}
