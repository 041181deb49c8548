#pragma once

#include <vector>

#include "framework/ui/UIBase.h"
#include "records/enums/Units.h"

class SlotFactionContainer;

// The card of one faction.
struct SelectFactionContainer {
  DESCRIBED(SelectFactionContainer)
  EFactionUnit factionType = EFactionUnit::Neutral;
  engine::Ref<engine::Button> btnView;
  engine::Ref<engine::Object> holdStats, noti;

  void InitStats(const engine::Ref<SlotFactionContainer>& line);
  void InitNoti() const;

 private:
  std::vector<engine::Ref<SlotFactionContainer>> listStats;
};

// The three factions side by side, each with what its slots strengthen.
class UiSelectFaction : public UIBase {
  DESCRIBED(UiSelectFaction)

  std::vector<SelectFactionContainer> factions;
  engine::Ref<SlotFactionContainer> statsf;  // the original, hidden

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;

 private:
  static void OnClickViewFaction(EFactionUnit faction);
};
