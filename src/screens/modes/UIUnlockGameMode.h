#pragma once

#include <vector>

#include "framework/ui/UIBase.h"
#include "records/enums/Battle.h"

// A mode or a feature has just opened. The button of its page leaves the battle that was won, and leads there.
class UIUnlockGameMode : public UIBase {
  DESCRIBED(UIUnlockGameMode)

  std::vector<engine::Ref<engine::Object>> gameModeTab;  // the pages, in the order of their buttons
  engine::Ref<engine::Button> btnDungeon, btnSecretTreasure, btnPVP, btnGachaTank, btnGachaItem, btnDrawCard,
      btnOpenChest, btnBattleship, btnSelectDrone;

  // After a win of the campaign: announces the first thing that has opened and wasn't announced yet, if there is one.
  static bool CheckShowNewMode(int level);

  void Setup() override;
  void Init(GameMode mode);
  void InitGachaTankFeature() { ShowPage(3); }
  void InitGachaItemFeature() { ShowPage(4); }
  void InitDrawCardFeature() { ShowPage(5); }
  void InitOpenChestFeature() { ShowPage(6); }
  void InitBattleship() { ShowPage(7); }
  void InitSelectDrone() { ShowPage(8); }

 private:
  void ShowPage(int page);
};
