#pragma once

#include <vector>

#include "framework/ui/UIBase.h"
#include "records/enums/Battle.h"

// A mode has just opened. Its button leaves the battle that was won, and leads there.
class UIUnlockGameMode : public UIBase {
  DESCRIBED(UIUnlockGameMode)

  std::vector<engine::Ref<engine::Object>> gameModeTab;  // a page for each mode: dungeon, treasure, tournament
  engine::Ref<engine::Button> btnDungeon, btnSecretTreasure, btnPVP;

  void Setup() override;
  void Init(GameMode mode);

 private:
  void GoHome();
  void GoTo(GameMode mode);
};
