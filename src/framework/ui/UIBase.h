#pragma once

#include <functional>

#include "engine/Component.h"
#include "engine/Routine.h"
#include "records/enums/Screens.h"

namespace engine {
class Button;
}

// A page, panel or dialogue. It stands on the root of its object and is opened by UIManager::ShowUI. Whoever overrides
// Setup, Show or Hide calls this one too.
class UIBase : public engine::Component {
  DESCRIBED(UIBase)

  UIName uiName = UIName::None;
  engine::Ref<engine::Button> closeBtn;
  bool isCache = true;  // keeps its object while it is hidden; else the next show makes a new one

  // Once, before the first show.
  virtual void Setup();
  // The callback runs when the screen hides. One that is still waiting from an earlier show is dropped.
  virtual void Show(std::function<void()> onHideDone = {});
  // Reads the player's data anew.
  virtual void RefreshUI() {}
  // With an animation on its way out, the object stays for half a second more.
  virtual void Hide(bool hasShowOutAnim = false);
  virtual void OnClickClose();
  // While such a screen is open, nothing opens by itself: neither a gift nor an offer.
  virtual bool StandsAlone() const { return false; }

  static void PlayClickBtnFx();

 private:
  engine::Routine DelayShowOut();

  bool isSetup = false;
  std::function<void()> onHideDone;
  engine::RoutineHandle showOut;
};
