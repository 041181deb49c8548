/*
 * Takes a screen through its life. Show sets it up the first time, shows its object and keeps the
 * callback; Hide reports to the manager, hides the object now or a little later, and then sees to
 * the callback.
 */
#include "framework/ui/UIBase.h"

#include "engine/Delay.h"
#include "engine/Guard.h"
#include "engine/interface/Button.h"
#include "framework/audio/AudioManager.h"
#include "framework/ui/UIManager.h"

DESCRIBE(UIBase, engine::Component, uiName, closeBtn, isCache, Hide, OnClickClose)

namespace {
constexpr float OutAnimation = 0.5f;  // seconds in which a screen that has closed may still be seen
}

void UIBase::Setup() {
  if (closeBtn) closeBtn->clicked.add(this, &UIBase::OnClickClose);
}

void UIBase::Show(std::function<void()> onHideDone) {
  if (!std::exchange(isSetup, true)) Setup();
  // Without this, a screen shown again during its way out would be hidden by the earlier routine.
  showOut.stop();
  object().show();
  this->onHideDone = std::move(onHideDone);
}

void UIBase::Hide(bool hasShowOutAnim) {
  const auto manager = UIManager::Instance();
  if (manager) manager->RemoveActiveUI(uiName);
  if (hasShowOutAnim) {
    showOut = start(DelayShowOut());
  } else {
    object().hide();
  }
  // RemoveActiveUI has already taken such a screen out of the cache, so the next show loads
  // another while this one waits for its end.
  if (!isCache) engine::Delay::call(*this, OutAnimation, [this] { object().destroy(); }, engine::Clock::Real);
  if (!onHideDone) return;
  // The callback is taken out before it runs, so it runs once, and may show this screen again with
  // a new one.
  const auto tell = [this, done = std::exchange(onHideDone, {})] { engine::guarded(this, "onHideDone", done); };
  manager ? manager->AfterHiding(tell) : tell();
}

engine::Routine UIBase::DelayShowOut() {
  co_await engine::Seconds(OutAnimation);
  object().hide();
}

void UIBase::OnClickClose() {
  Hide(false);
  PlayClickBtnFx();
}

void UIBase::PlayClickBtnFx() {
  if (const auto audio = Singleton<AudioManager>::Instance()) audio->PlayClickBtnFx();
}
