#pragma once

#include "sdk/stack/ViewStack.h"

namespace engine {
class Camera;
}

// A popup of the app's own services. Whoever overrides onCreated calls this one.
class BasePopup : public StackedView {
  DESCRIBED(BasePopup)
 public:
  // Unless it is an overlay, the open popups go first. One that is open already comes to the top.
  void Show(Callback shown = {}, Callback hidden = {}, bool overlay = false, bool isRenderCamera = false);
  // With isRenderCamera the stack stops using its camera when this one is gone.
  void Hide(Callback hidden = {}, bool isRenderCamera = false);
  virtual void OnCloseClick() { Hide(); }
  void Reshow() { AnimateIn(true); }

  void onCreated() override;

 protected:
  virtual void onCreatePopup() { Trace("Popup", "onCreatePopup"); }
  virtual void onShowPopup() { Trace("Popup", "onShowPopup"); }
  virtual void onHidePopup() { Trace("Popup", "onHidePopup"); }
  virtual void onDestroyPopup() { Trace("Popup", "onDestroyPopup"); }

 private:
  friend class PopupManager;
  void DoHide();

  bool isShowed = false;
};

// The stack of those popups, with one backdrop that dims all below the top one.
class PopupManager : public ViewStack {
  DESCRIBED(PopupManager)
 public:
  // Made when it is first needed.
  static engine::Ref<PopupManager> Instance();

  engine::Ref<engine::Camera> popupCamera;
  engine::Ref<engine::Object> transparent;  // the backdrop; it stands among the popups
  bool usingDefaultTransparent = true;
  bool isShowOverPop = false;  // the popups below the top one stay visible

  // The open one, else a kept one, else a new one. Empty when there is no template for it.
  template <class T>
  engine::Ref<T> showPopup(BasePopup::Callback shown = {}, BasePopup::Callback hidden = {}, bool overlay = false,
                           bool isRenderCamera = false) {
    const engine::Ref<StackedView> view = CheckInstancePopupPrebab(T::typeInfo());
    if (!view) return nullptr;
    const engine::Ref<T> popup = view->object().get<T>();
    popup->Show(std::move(shown), std::move(hidden), overlay, isRenderCamera);
    return popup;
  }
  // One that isn't open is got ready for later. Empty when there is no template, or when it is gone at once.
  template <class T>
  engine::Ref<T> hidePopup() {
    const engine::Ref<StackedView> view = CheckInstancePopupPrebab(T::typeInfo());
    if (!view) return nullptr;
    const engine::Ref<T> popup = view->object().get<T>();
    popup->Hide();
    return popup;
  }
  // Answers how many seconds their clips take together.
  float ForceHideAll();
  // Hides the top one, and answers whether any is left.
  bool SequenceHidePopup(BasePopup::Callback cb = {});

  void ActiveCamera();
  void DisableCamera();

  void onCreated() override;

 private:
  friend class BasePopup;
  engine::Ref<StackedView> CheckInstancePopupPrebab(const engine::TypeInfo& type);
  void Push(BasePopup& popup);
  void Remove(BasePopup& popup);
  void PlaceBackdrop();
};
