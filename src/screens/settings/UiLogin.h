#pragma once

#include "framework/ui/UIBase.h"

// Offers to sign in, so that what the player has is kept when the device is lost.
class UiLogin : public UIBase {
  DESCRIBED(UiLogin)

  engine::Ref<engine::Button> btnLoginGG;
  engine::Ref<engine::Button> btnLoginGameCenter;  // only for devices with another games service

  void Setup() override;
  void OnClickLogin();

  // Asks the device, and tells the player whether that has worked. `onSignedIn` is only heard if it has.
  static void SignIn(std::function<void()> onSignedIn);
};
