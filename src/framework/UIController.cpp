/*
 * Runs a set of tabs, each tied to a screen by uiShow. A click hides the current tab's screen if
 * it is another one and asks UIManager for the new one. It leaves currentData alone: Animation
 * sets that and moves the mark, and Hide clears it.
 */
#include "framework/UIController.h"

#include "engine/interface/Button.h"
#include "framework/GameManager.h"
#include "framework/UIManager.h"

DESCRIBE(DataTabUI, void, logFirebase, uiShow, btnTab, objChoose, noti, objLock)
DESCRIBE(UIController, UIBase, data)

void UIController::Setup() {
  UIBase::Setup();
  for (DataTabUI& tab : data) {
    // The handler holds a reference into data, so the tabs must not move in memory after Setup.
    tab.btnTab->clicked.add(this, [this, &tab] { OnClickTab(tab); });
  }
}

void UIController::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  // Hide forgets the current tab without hiding its objChoose, so old marks are cleared here.
  if (!currentData) {
    for (const DataTabUI& tab : data) tab.objChoose->hide();
  }
  RefreshUI();
}

void UIController::Hide(bool hasShowOutAnim) {
  currentData = nullptr;
  UIBase::Hide(hasShowOutAnim);
}

DataTabUI* UIController::GetTab(UIName uIName) {
  const auto tab = std::ranges::find(data, uIName, &DataTabUI::uiShow);
  return tab == data.end() ? nullptr : &*tab;
}

void UIController::Animation(DataTabUI& d) {
  if (currentData) currentData->objChoose->hide();
  currentData = &d;
  d.objChoose->show();
}

void UIController::OnClickTab(DataTabUI& d) {
  if (!d.logFirebase.empty()) GameManager::LogEvent(d.logFirebase);
  const auto manager = UIManager::Instance();
  if (currentData && currentData->uiShow != d.uiShow) manager->HideUiActive(currentData->uiShow);
  manager->ShowUI(d.uiShow);
  PlayClickBtnFx();
}
