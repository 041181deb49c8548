#pragma once

#include "framework/ui/UIBase.h"

// Offers to sign in, so that what the player has is kept when the device is lost.
class UiLogin : public UIBase {
  DESCRIBED(UiLogin)

  engine::Ref<engine::Button> btnLoginGG;
  engine::Ref<engine::Button> btnLoginGameCenter;  // only for devices with another games service

  void Setup() override;
  void OnClickLogin();

 private:
  void OnLoginDone(int status);
};
