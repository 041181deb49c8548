#include "sdk/stack/PopupManager.h"

#include "engine/drawing/Camera.h"
#include "engine/interface/Canvas.h"
#include "engine/PerRun.h"
#include "sdk/stack/ScreenManager.h"

DESCRIBE(BasePopup, StackedView, OnCloseClick)
DESCRIBE(PopupManager, ViewStack, popupCamera, transparent, usingDefaultTransparent, isShowOverPop)

using engine::Ref;

namespace {

engine::PerRun<Ref<PopupManager>> mInstance;

}

void BasePopup::onCreated() {
  if (!std::exchange(isCallOncreate, true)) onCreatePopup();
}

void BasePopup::Show(Callback shown, Callback hidden, bool overlay, bool isRenderCamera) {
  PopupManager& manager = *PopupManager::Instance();
  BasePopup::onCreated();  // one that was never active hasn't had it
  Trace("Popup", "Show");
  if (isRenderCamera) manager.ActiveCamera();
  if (isShowed) {
    manager.Push(*this);
    return Reshow();
  }
  const float untilOthersAreGone = overlay ? 0 : manager.ForceHideAll();
  showCompletedCallback = std::move(shown);
  hideCompletedCallback = std::move(hidden);
  isShowed = true;
  manager.Push(*this);
  After(untilOthersAreGone, [this] { AnimateIn(true); });
  onShowPopup();
}

void BasePopup::Hide(Callback hidden, bool isRenderCamera) {
  if (hidden) hideCompletedCallback = std::move(hidden);
  Trace("Popup", "Hide");
  onHidePopup();
  if (!std::exchange(isShowed, false)) return;
  PopupManager::Instance()->PlaceBackdrop();
  AnimateOut(true, [this, isRenderCamera] {
    if (isRenderCamera) PopupManager::Instance()->DisableCamera();
    DoHide();
  });
}

void BasePopup::DoHide() {
  const Callback hidden = std::exchange(hideCompletedCallback, {});
  Trace("Popup", "DoHide");
  onDestroyPopup();
  PopupManager::Instance()->Remove(*this);
  if (hidden) hidden();
}

Ref<PopupManager> PopupManager::Instance() {
  if (!*mInstance) engine::instantiate(engine::Template::load("Popup/PopupManager"))->name = "[PopupManager]";
  return *mInstance;
}

void PopupManager::onCreated() {
  if (!Establish(!*mInstance)) return;
  *mInstance = this;
  for (BasePopup* popup : parent->allBelow<BasePopup>(engine::Inactive::Include)) {
    popup->object().hide();
    cache.push_back(popup);
  }
  if (const auto main = engine::World::find<engine::Camera>()) popupCamera->size = main->size;
}

Ref<StackedView> PopupManager::CheckInstancePopupPrebab(const engine::TypeInfo& type) {
  if (const auto open = Find(stack, type)) return open;
  if (const auto kept = Find(cache, type)) return kept;
  const auto made = Make(type);
  if (!made) return nullptr;
  made->object().hide();  // until it is shown
  return cache.emplace_back(made);
}

float PopupManager::ForceHideAll() {
  float seconds = 0;
  for (const auto& view : Open()) {
    const Ref<BasePopup> popup = view ? view->object().get<BasePopup>() : nullptr;
    if (!popup || !popup->isShowed) continue;
    seconds += popup->LengthOf(popup->hideAnimationClip);
    popup->Hide();
  }
  return seconds;
}

bool PopupManager::SequenceHidePopup(BasePopup::Callback cb) {
  if (const auto top = Top()) top->object().get<BasePopup>()->Hide(std::move(cb));
  PlaceBackdrop();
  return bool(Top());
}

void PopupManager::Push(BasePopup& popup) {
  if (const auto below = Top(); !below) {
    if (const auto screens = ScreenManager::Existing()) screens->showPopup();
  } else if (!isShowOverPop && below.get() != &popup) {
    below->object().hide();
  }
  MoveElementToTopStack(popup);
  PlaceBackdrop();
}

void PopupManager::Remove(BasePopup& popup) {
  Retire(popup, "Popup base DoHide");
  ResetOrder();
  PlaceBackdrop();
  if (const auto top = Top()) {
    top->object().show();
  } else if (const auto screens = ScreenManager::Existing()) {
    screens->hidePopup();
  }
}

// The backdrop lies right below the uppermost popup that isn't going.
void PopupManager::PlaceBackdrop() {
  const Views open = Open();
  const auto stays = [](const auto& view) { return view->object().template get<BasePopup>()->isShowed; };
  const auto top = std::find_if(open.rbegin(), open.rend(), stays);
  transparent->setActive(usingDefaultTransparent && top != open.rend());
  if (top == open.rend()) return;
  transparent->moveToEnd();
  transparent->setSiblingIndex((*top)->object().siblingIndex());
}

void PopupManager::ActiveCamera() {
  popupCamera->object().show();
  canvas->camera = popupCamera;
}

void PopupManager::DisableCamera() {
  popupCamera->object().hide();
  canvas->camera = nullptr;
}
