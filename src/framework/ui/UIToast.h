#pragma once

#include <vector>

#include "framework/ui/MutilLanguage.h"
#include "framework/ui/UIBase.h"

class ToastNoti;
class ToastPowerHolder;

// Short messages that rise and fade over whatever is open, also while the game is paused. Screens ask for
// one with ShowToast.
class UIToast : public UIBase {
  DESCRIBED(UIToast)

  engine::Ref<ToastNoti> toastPf;  // the original, hidden
  engine::Ref<ToastPowerHolder> toastPowerHolder;

  // With isText the text of a key, else the text itself. One that comes within half a second of another is dropped.
  void GetToastNoti(std::string_view key, float size = 1, bool isText = true,
                    StateCapText stateCapText = StateCapText::None, FormatText formatText = FormatText::None,
                    engine::FormatValue oj = "");
  // How the power of the player's tank has changed; nothing when it hasn't.
  void GetToastPower(int from, int to);

  void onCreated() override;

 private:
  ToastNoti& GetToast();

  double curTime = -1;  // of the last message, in real seconds
  std::vector<engine::Ref<ToastNoti>> listToast;
};
