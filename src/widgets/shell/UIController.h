#pragma once

#include <string>
#include <vector>

#include "framework/ui/Bars.h"

// One tab of the bottom bar.
struct DataTabUI {
  DESCRIBED(DataTabUI)

  std::string logFirebase;  // its click, for the analytics; may be empty
  UIName uiShow = UIName::None;
  engine::Ref<engine::Button> btnTab;
  engine::Ref<engine::Object> objChoose;  // seen while it is the chosen one
  engine::Ref<engine::Object> noti;       // its red dot
  engine::Ref<engine::Object> objLock;    // optional
};

// The tab bar below the main pages.
class UIController : public TabBar {
  DESCRIBED(UIController)

  std::vector<DataTabUI> data;

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  // Red dots and locks.
  void RefreshUI() override;
  void Hide(bool hasShowOutAnim = false) override;
  void ShowController(UIName screen) override;

 private:
  void OnClickTab(DataTabUI& d);
  void ShowTutorial();

  DataTabUI* currentData = nullptr;
};
