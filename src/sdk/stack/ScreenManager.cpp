#include "sdk/stack/ScreenManager.h"

#include "engine/Delay.h"
#include "sdk/app/SdkUtil.h"

DESCRIBE(BaseScreen, StackedView)
DESCRIBE(ScreenManager, ViewStack)
DESCRIBE(TmpScreen, BaseScreen)

using engine::Ref;

namespace {

engine::PerRun<Ref<ScreenManager>> mInstance;

}

void BaseScreen::onCreated() {
  ++flagCheckFollow;
  initScreen();
}

void BaseScreen::onStarted() {
  ++flagCheckFollow;
  CheckFlow();
  if (!isCallShow) Show(false);
}

// A screen that leaves out onStarted is found only this way.
void BaseScreen::OnShowFinish() {
  constexpr float SurelyStarted = 0.5f;  // seconds
  StackedView::OnShowFinish();
  const auto check = [this] {
    if (enabled()) CheckFlow();
  };
  if (alive()) engine::Delay::call(*this, SurelyStarted, check, engine::Clock::Real);
}

void BaseScreen::CheckFlow() const {
  if (flagCheckFollow > 2) return;
  throw std::logic_error("Screen flow incorrect please check override onCreated, onEnabled");
}

void BaseScreen::initScreen() {
  if (!std::exchange(isCallOncreate, true)) onCreateScreen();
}

void BaseScreen::Show(bool isAni, Callback shown, Callback hidden) {
  ScreenManager& manager = *ScreenManager::Instance();
  if (manager.currentScreen.get() == this) return SdkUtil::logd("Screen base show curr is this");
  Trace("Screen", "Show");
  initScreen();
  isCallShow = true;
  showCompletedCallback = std::move(shown);
  hideCompletedCallback = std::move(hidden);
  screenStatus = ScreenStatus::Foreground;
  manager.Push(*this);
  onShowScreen();
  AnimateIn(isAni);
}

void BaseScreen::Hide(Callback hidden) {
  Leave(ScreenStatus::Background, true, std::move(hidden), [this] { object().hide(); });
}

void BaseScreen::Finish(bool isAni, Callback hidden) {
  Leave(ScreenStatus::Destroy, isAni, std::move(hidden), [this] {
    onDestroyScreen();
    ScreenManager::Instance()->Remove(*this);
  });
}

void BaseScreen::Leave(ScreenStatus status, bool isAni, Callback hidden, Callback gone) {
  ScreenManager& manager = *ScreenManager::Instance();
  if (manager.currentScreen.get() == this) manager.currentScreen = nullptr;
  if (hidden) hideCompletedCallback = std::move(hidden);
  Trace("Screen", status == ScreenStatus::Destroy ? "Finish" : "Hide");
  screenStatus = status;
  onHideScreen();
  AnimateOut(isAni, [this, gone = std::move(gone)] {
    const Callback hidden = std::exchange(hideCompletedCallback, {});
    gone();
    if (hidden) hidden();
  });
}

Ref<ScreenManager> ScreenManager::Instance() {
  if (!*mInstance) engine::instantiate(engine::Template::load("Popup/ScreenManager"))->name = "[ScreenManager]";
  return *mInstance;
}

Ref<ScreenManager> ScreenManager::Existing() {
  return *mInstance;
}

void ScreenManager::onCreated() {
  if (!Establish(!*mInstance)) return;
  *mInstance = this;
  for (BaseScreen* screen : parent->allBelow<BaseScreen>(engine::Inactive::Include)) ExistScreen.push_back(screen);
}

Ref<StackedView> ScreenManager::Take(const engine::TypeInfo& type) {
  for (Views* views : {&ExistScreen, &cache}) {
    if (const auto screen = Find(*views, type)) {
      std::erase(*views, screen);
      return screen;
    }
  }
  return nullptr;
}

void ScreenManager::Push(BaseScreen& screen) {
  if (currentScreen) currentScreen->Hide();
  currentScreen = &screen;
  MoveElementToTopStack(screen);
}

void ScreenManager::Remove(BaseScreen& screen) {
  Retire(screen, "Screen base Destroy");
  if (!currentScreen && Top()) As<BaseScreen>(Top())->Show();
}

void ScreenManager::showPopup() {
  if (currentScreen) currentScreen->onDisableControl();
}

void ScreenManager::hidePopup() {
  if (currentScreen) currentScreen->onEnableControl();
}
