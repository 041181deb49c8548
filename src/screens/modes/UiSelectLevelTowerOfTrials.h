/*
 * Declares the page that holds the tower panels and has them set up again whenever it is shown.
 */
#pragma once

#include <vector>

#include "framework/ui/UIBase.h"

class SelectTowerOfTrialsComponent;

// The four towers, side by side.
class UiSelectLevelTowerOfTrials : public UIBase {
  DESCRIBED(UiSelectLevelTowerOfTrials)

  std::vector<engine::Ref<SelectTowerOfTrialsComponent>> selectTowerOfTrialsComponents;

  void Show(std::function<void()> onHideDone = {}) override;
};
