#pragma once

#include <vector>

#include "framework/ui/UIBase.h"
#include "records/enums/Battle.h"

// A tab, and the page that lists the levels of its mode.
struct SelectModeUIComponent {
  DESCRIBED(SelectModeUIComponent)
  GameMode gameMode = GameMode::Campain;
  engine::Ref<engine::Button> button;
  engine::Ref<UIBase> selectLevelUI;
  engine::Ref<engine::Object> background;  // seen with the page
  std::vector<engine::Ref<engine::Object>> notis;
};

// Where every battle begins: a tab for each mode. It opens at the campaign; a caller who wants another mode calls
// SelectMode afterwards.
class UiSelectMode : public UIBase {
  DESCRIBED(UiSelectMode)

  std::vector<SelectModeUIComponent> modeComponents;
  std::vector<std::string> selectModeButtonState;  // pictures of a tab, and of the chosen one

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;
  void Hide(bool hasShowOutAnim = false) override;

  // The page of the mode; empty when there is none.
  engine::Ref<UIBase> SelectMode(GameMode mode);
  template <class T>
  engine::Ref<T> SelectMode(GameMode mode) {
    return SelectMode(mode).template as<T>();
  }
  // The campaign, with a level opened.
  void SelectLevelCampaign(int level);
  void RefreshUIMode(GameMode mode);

 private:
  void CheckNotiStatus();
};
