/*
 * Opens, finds and closes the screens of the interface. ShowUI takes a screen from the cache or
 * loads it from its template, enters it in the list of open ones and shows it in front of its
 * siblings. A screen that hides calls back into RemoveActiveUI, which takes it off that list and
 * fits the top bar to the last one still open. Closing several at once goes through HideEach,
 * which holds their callbacks back until the round is over.
 */
#include "framework/ui/UIManager.h"

#include <nlohmann/json.hpp>

#include "engine/At.h"
#include "engine/Content.h"
#include "engine/drawing/Display.h"
#include "engine/Guard.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Hands.h"
#include "engine/Template.h"
#include "framework/NotiEventDispatcher.h"
#include "framework/ui/Bars.h"
#include "framework/ui/UIChangeScene.h"
#include "framework/ui/UIToast.h"
#include "platform/Device.h"

DESCRIBE(UIManager, engine::Component, topUI, controllerUI, toastUI, changeSceneUI, rootOb, listSceneCache)

engine::PerRun<engine::Signal<>> UIManager::OnRefreshUI;

using engine::Device;
using engine::Ref;

namespace {

constexpr char PATH_UI[] = "UI/";

// How much the height decides about the size of everything.
constexpr float WeightOnPhones = 0.7f;
constexpr float WeightOnTablets = 0;

// The screen must have a row in DataUIBase; LoadUI checks that before it asks for the path.
std::string PathOf(UIName uIScreen) {
  return PATH_UI + std::string(DataUIBase::Of(uIScreen)->loadPath);
}

}

void UIManager::onCreated() {
  Singleton::onCreated();
  // Screens that are there from the start needn't be loaded. Of two with the same name, the first
  // is kept.
  for (const Ref<UIBase>& screen : listSceneCache) cacheScreen.try_emplace(screen->uiName, screen);
  WeighCanvas();
}

void UIManager::onStarted() {
  start(FollowWindow());
}

// At a desk the player can give the window a tablet's shape at any time.
engine::Routine UIManager::FollowWindow() {
  for (;;) {
    // The shape is noted anew in each round, so the wait ends at the next change in either
    // direction.
    co_await engine::Until(
        [wasTablet = Device::current().isTablet()] { return Device::current().isTablet() != wasTablet; });
    WeighCanvas();
  }
}

void UIManager::WeighCanvas() {
  if (const auto canvas = object().get<engine::Canvas>()) {
    canvas->setWeight(Device::current().isTablet() ? WeightOnTablets : WeightOnPhones);
  }
}

Ref<UIBase> UIManager::ShowUI(UIName uIScreen, std::function<void()> onHideDone) {
  const Ref<UIBase> screen = FindOrLoadUI(uIScreen);
  // Nothing has been changed up to here, so a failed load leaves the top bar and the open screens
  // as they were.
  if (!screen) return nullptr;
  ShowTop(DataUIBase::Of(uIScreen)->topIdx);
  if (controllerUI) controllerUI->ShowController(uIScreen);
  // Entered before Show, so that a screen which hides itself while it is being shown is found and
  // taken off the list.
  AddScreenActive(screen, false);
  screen->object().moveToEnd();
  screen->Show(std::move(onHideDone));
  CurrentName = uIScreen;
  return screen;
}

Ref<UIBase> UIManager::GetUI(UIName uIScreen) {
  const Ref<UIBase> screen = FindOrLoadUI(uIScreen);
  // A freshly loaded screen may be visible. One that isn't on the list of open screens is hidden,
  // so a caller can get hold of it without opening it.
  if (screen && !GetUiActive(uIScreen)) screen->object().hide();
  return screen;
}

Ref<UIBase> UIManager::FindOrLoadUI(UIName uIScreen) {
  const auto known = cacheScreen.find(uIScreen);
  // An entry whose screen has been destroyed counts as unknown, and loading puts a new one in its
  // place.
  return known != cacheScreen.end() && known->second ? known->second : LoadUI(uIScreen);
}

Ref<UIBase> UIManager::LoadUI(UIName uIScreen) {
  const DataUIBase* const row = DataUIBase::Of(uIScreen);
  if (!row) {
    engine::Log::error("there is no screen " + std::string(engine::nameOf(uIScreen)));
    return nullptr;
  }
  // The screen is kept, so its template isn't: all of them together would take twice the memory.
  const auto json = engine::Content::json(PathOf(uIScreen), engine::Missing::IsFine);
  const auto original = json ? engine::Template::fromJson(*json, PathOf(uIScreen)) : nullptr;
  engine::Object* const layer = engine::at(rootOb, row->rootIdx).get();
  const auto screen = original ? engine::instantiate<UIBase>(original, layer) : nullptr;
  if (!screen) {
    engine::Log::error(PathOf(uIScreen) + " is no screen");
    return nullptr;
  }
  // The list and the cache are searched by this name, so it is set here whatever the template
  // says.
  screen->uiName = uIScreen;
  return cacheScreen[uIScreen] = screen;
}

Ref<UIBase> UIManager::GetUiActive(UIName uIScreen) const {
  for (const Ref<UIBase>& screen : listScreenActive) {
    if (screen && screen->uiName == uIScreen) return screen;
  }
  return nullptr;
}

Ref<UIBase> UIManager::GetLastUiActive() const {
  // Counts down without going below zero: a size of 3 visits 2, 1 and 0, and an empty list ends at
  // once.
  for (std::size_t i = listScreenActive.size(); i-- > 0;) {
    if (listScreenActive[i]) return listScreenActive[i];
  }
  return nullptr;
}

void UIManager::HideUiActive(UIName uiName) {
  if (const auto screen = GetUiActive(uiName)) screen->Hide(false);
}

// One that refuses to hide, as a turning wheel does, stays open.
void UIManager::HideEach(const std::function<bool(UIName)>& isWanted) {
  // True when a Hide further out has led here. Then the outermost call does the telling, after its
  // own round.
  const bool isPartOfAnother = std::exchange(isHidingSeveral, true);
  // Works on a copy, because a hiding screen takes itself off the list during the loop.
  for (const Ref<UIBase>& screen : std::vector(listScreenActive)) {
    // An earlier Hide may have closed this screen as well; one that is no longer listed is passed
    // over.
    if (!screen || !isWanted(screen->uiName) || GetUiActive(screen->uiName) != screen) continue;
    engine::guarded(screen.get(), "Hide", [&screen] { screen->Hide(false); });
  }
  if (isPartOfAnother) return;
  // The flag is still set here, so callbacks that come up meanwhile join the end of the queue and
  // run in this loop. Each is taken out before its call, since that call may add to the queue.
  while (!toTell.empty()) {
    const auto tell = std::move(toTell.front());
    toTell.pop_front();
    tell();
  }
  isHidingSeveral = false;
}

void UIManager::AfterHiding(std::function<void()> tell) {
  isHidingSeveral ? toTell.push_back(std::move(tell)) : tell();
}

void UIManager::ShowAbove(std::function<void()> show) {
  if (IsFree()) return show();
  start(ShowLater(std::move(show)));
}

engine::Routine UIManager::ShowLater(std::function<void()> show) {
  // The conditions are asked again until they hold, so something that opens in the meantime puts
  // the call off further.
  co_await engine::Until([this] { return IsFree(); });
  show();
}

bool UIManager::IsFree() const {
  const auto standsAlone = [](const Ref<UIBase>& screen) { return screen && screen->StandsAlone(); };
  // With no screen open there is nothing to show above, so that counts as not free too.
  if (isHidingSeveral || !GetLastUiActive() || std::ranges::any_of(listScreenActive, standsAlone)) return false;
  // The middle of the display stands for the whole: whatever covers it there must not be a
  // Blocker, nor lie on a canvas of higher order than the manager's.
  const Ref<engine::Object> touched = engine::Hands::at(engine::Display::size() * 0.5f).covering;
  if (!touched) return true;
  return !touched->get<engine::Blocker>() &&
         engine::Canvas::of(*touched)->order <= object().get<engine::Canvas>()->order;
}

void UIManager::HideAllUiActive() {
  HideEach([](UIName) { return true; });
}

void UIManager::HideAbove(UIName uIScreen) {
  const int layer = DataUIBase::Of(uIScreen)->rootIdx;
  // The screen's own layer is included: for one on layer 2, others on 2 and 3 close while those on
  // 1 stay.
  HideEach([=](UIName other) { return other != uIScreen && DataUIBase::Of(other)->rootIdx >= layer; });
}

void UIManager::HideAll() {
  HideAllUiActive();
  // The bars come after the screens, because a closing screen can bring the top bar back through
  // RemoveActiveUI.
  if (topUI) topUI->Hide(false);
  if (controllerUI) controllerUI->Hide(false);
}

void UIManager::AddScreenActive(const Ref<UIBase>& current, bool isTop) {
  // With isTop, a listed screen moves to the end of the list; without it, it keeps its place and
  // isn't entered twice.
  if (isTop) std::erase(listScreenActive, GetUiActive(current->uiName));
  if (!GetUiActive(current->uiName)) listScreenActive.push_back(current);
}

// When the last open screen hides, the top bar stays as it is.
void UIManager::RemoveActiveUI(UIName uiName) {
  const Ref<UIBase> screen = GetUiActive(uiName);
  if (!screen) return;
  std::erase(listScreenActive, screen);
  // UIBase::Hide destroys such a screen shortly after, so the cache must not hand it out again.
  if (!screen->isCache) cacheScreen.erase(uiName);
  if (const auto last = GetLastUiActive()) ShowTop(DataUIBase::Of(last->uiName)->topIdx);
}

void UIManager::RefreshUI() {
  NotiEventDispatcher::Instance().PostAll();
  const auto refresh = [](UIBase* screen) {
    if (screen) engine::guarded(screen, "RefreshUI", [screen] { screen->RefreshUI(); });
  };
  // Goes by index and asks for the size each time, because a refresh may open or close screens and
  // so change the list.
  for (std::size_t i = 0; i < listScreenActive.size(); ++i) refresh(listScreenActive[i].get());
  refresh(topUI.get());
  refresh(controllerUI.get());
  OnRefreshUI();
}

void UIManager::ShowTop(DataUIBase::Top group) {
  // Keep leaves the bar as it is, while None hides it.
  if (!topUI || group == DataUIBase::Keep) return;
  if (group == DataUIBase::None) return topUI->Hide(false);
  topUI->Show();
  topUI->ShowTopGroup(group);
}

void UIManager::ChangeScene(std::function<void()> cb) {
  // Must be set before Show, which starts the slide that ends in this call.
  changeSceneUI->onWait = std::move(cb);
  changeSceneUI->Show();
}
