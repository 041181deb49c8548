#pragma once

#include "engine/PerRun.h"
#include "sdk/stack/ViewStack.h"

enum class ScreenStatus { Foreground, Background, Destroy };

// A whole screen of the app's own services. It shows itself at its first frame if nobody has by then. Whoever overrides
// one of the callbacks calls this one.
class BaseScreen : public StackedView {
  DESCRIBED(BaseScreen)
 public:
  ScreenStatus screenStatus = ScreenStatus::Background;

  // The screen that was in front goes to the background.
  void Show(bool isAni = true, Callback shown = {}, Callback hidden = {});
  // It stays in the stack.
  void Hide(Callback hidden = {});
  // It leaves the stack, and the one below comes back.
  void Finish(bool isAni = true, Callback hidden = {});

  void onCreated() override;
  void onEnabled() override { ++flagCheckFollow; }
  void onStarted() override;

 protected:
  virtual void onCreateScreen() { Trace("Screen", "onCreateScreen"); }
  virtual void onShowScreen() { Trace("Screen", "onShowScreen"); }
  virtual void onHideScreen() { Trace("Screen", "onHideScreen"); }
  virtual void onDestroyScreen() { Trace("Screen", "onDestroyScreen"); }
  // The last popup above it has gone, or the first has come.
  virtual void onEnableControl() { Trace("Screen", "onEnableControl"); }
  virtual void onDisableControl() { Trace("Screen", "onDisableControl"); }
  void OnShowFinish() override;

 private:
  friend class ScreenManager;
  void CheckFlow() const;
  void initScreen();
  void Leave(ScreenStatus status, bool isAni, Callback hidden, Callback gone);

  int flagCheckFollow = 0;  // the start-up callbacks that have reached this class
  bool isCallShow = false;
};

// The stack of those screens. Only the one in front is active.
class ScreenManager : public ViewStack {
  DESCRIBED(ScreenManager)
 public:
  // Made when it is first needed.
  static engine::Ref<ScreenManager> Instance();
  static engine::Ref<ScreenManager> Existing();

  engine::Ref<BaseScreen> currentScreen;

  // One that was authored below the manager or kept for reuse; each is handed out once.
  template <class T>
  engine::Ref<T> CheckExistScreen() {
    return As<T>(Take(T::typeInfo()));
  }
  // A new one.
  template <class T>
  engine::Ref<T> CheckInstanceScreen() {
    return As<T>(Make(T::typeInfo()));
  }

  // Popups have begun or ceased to cover the screen in front.
  void showPopup();
  void hidePopup();

  void onCreated() override;

 private:
  friend class BaseScreen;
  template <class T>
  static engine::Ref<T> As(const engine::Ref<StackedView>& view) {
    return view ? view->object().get<T>() : nullptr;
  }
  engine::Ref<StackedView> Take(const engine::TypeInfo& type);
  void Push(BaseScreen& screen);
  void Remove(BaseScreen& screen);

  Views ExistScreen;
};

namespace GamePlugins {

// A screen of which there is only one.
template <class T>
class SingletonScreen : public BaseScreen {
 public:
  static engine::Ref<T> Instance() {
    if (!CheckInstance()) *_instance = ScreenManager::Instance()->CheckInstanceScreen<T>();
    return *_instance;
  }
  // The screen if there is one already. Unlike Instance, it makes none.
  static engine::Ref<T> CheckInstance() {
    if (!*_instance) *_instance = ScreenManager::Instance()->CheckExistScreen<T>();
    return *_instance;
  }

 private:
  static inline engine::PerRun<engine::Ref<T>> _instance;
};

}

// A screen with nothing on it, to stand in for one that isn't made yet.
class TmpScreen : public GamePlugins::SingletonScreen<TmpScreen> {
  DESCRIBED(TmpScreen)
};
