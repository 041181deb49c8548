#pragma once

#include <deque>
#include <functional>
#include <map>
#include <vector>

#include "engine/Signal.h"
#include "framework/Singleton.h"
#include "framework/ui/DataUIBase.h"
#include "framework/ui/UIBase.h"

class TabBar;
class TopBar;
class UIChangeScene;
class UIToast;

// Opens, hides and refreshes the screens. It stands on the canvas. A screen is made from its template when it is first
// shown, and kept.
//
//   UIManager::Instance()->ShowUI<UiSelectMode>(UIName::SelectMode)->SelectLevelCampaign(12);
class UIManager : public Singleton<UIManager> {
  DESCRIBED(UIManager)

  // The four permanent screens. They stand in the scene, their name is None, and they are never destroyed.
  engine::Ref<TopBar> topUI;
  engine::Ref<TabBar> controllerUI;
  engine::Ref<UIToast> toastUI;
  engine::Ref<UIChangeScene> changeSceneUI;

  std::vector<engine::Ref<engine::Object>> rootOb;  // the layers of the interface
  std::vector<engine::Ref<UIBase>> listSceneCache;  // screens that stand in the scene already

  UIName CurrentName = UIName::None;  // shown last
  bool IsAction = false;              // a wheel or a machine turns: the top bar's buttons wait

  // A screen without a row or a template is an error line. What is open stays as it is then, and the result is empty.
  engine::Ref<UIBase> ShowUI(UIName uIScreen, std::function<void()> onHideDone = {});
  template <class T>
  engine::Ref<T> ShowUI(UIName uIScreen, std::function<void()> onHideDone = {}) {
    return ShowUI(uIScreen, std::move(onHideDone)).template as<T>();
  }
  // The screen, made if need be, but not shown.
  engine::Ref<UIBase> GetUI(UIName uIScreen);
  template <class T>
  engine::Ref<T> GetUI(UIName uIScreen) {
    return GetUI(uIScreen).template as<T>();
  }
  // The screen if it is open, otherwise nothing.
  engine::Ref<UIBase> GetUiActive(UIName uIScreen) const;
  template <class T>
  engine::Ref<T> GetUiActive(UIName uIScreen) const {
    return GetUiActive(uIScreen).template as<T>();
  }
  // The one that was opened last.
  engine::Ref<UIBase> GetLastUiActive() const;

  // Screens close in one order: all of them hide, then whoever waits for their end is told, and then the next page and
  // what there is to see above it are shown. What opens meanwhile stays open.
  void HideUiActive(UIName uiName);
  void HideAllUiActive();
  // Hides what would cover a screen: all that is open on higher layers, and the others on its own.
  void HideAbove(UIName uIScreen);
  void HideAll();  // with the top bar and the tab bar
  // Another page is about to come, and nothing of those that close should lie over it.
  bool IsHidingSeveral() const { return isHidingSeveral; }
  // Tells of a screen's end: at once, or when all that close together have hidden.
  void AfterHiding(std::function<void()> tell);
  // Whether something may open by itself now, such as an offer, or a prize that the last run has left behind. It has to
  // wait while one page gives way to the next, while no finger reaches anything, as behind the curtain, while the
  // splash or another of the app's own pictures lies over the game, and while a screen is open that stands alone.
  bool IsFree() const;
  // Shows what opens by itself: at once, or as soon as the screens are free for it.
  void ShowAbove(std::function<void()> show);
  // Counts a screen as open. One that is so already keeps its place in their order, unless it is to be on top.
  void AddScreenActive(const engine::Ref<UIBase>& current, bool isTop);
  // Lets all open screens and bars read the player's data anew.
  void RefreshUI();
  static engine::PerRun<engine::Signal<>> OnRefreshUI;  // for those on screens, after them

  // Shows a group of counters. Keep leaves the bar as it is, and None hides it.
  void ShowTop(DataUIBase::Top group);
  // Covers the screen, runs `cb`, and uncovers it.
  void ChangeScene(std::function<void()> cb);

  void onCreated() override;
  void onStarted() override;

 private:
  friend class UIBase;
  engine::Ref<UIBase> FindOrLoadUI(UIName uIScreen);
  engine::Ref<UIBase> LoadUI(UIName uIScreen);
  void WeighCanvas();
  engine::Routine FollowWindow();
  void HideEach(const std::function<bool(UIName)>& isWanted);
  engine::Routine ShowLater(std::function<void()> show);
  void RemoveActiveUI(UIName uiName);

  std::vector<engine::Ref<UIBase>> listScreenActive;  // in the order in which they were opened
  std::map<UIName, engine::Ref<UIBase>> cacheScreen;
  bool isHidingSeveral = false;
  std::deque<std::function<void()>> toTell;
};
