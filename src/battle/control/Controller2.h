#pragma once

#include "battle/control/StickController.h"

// Buttons drive, a stick aims and fires.
class Controller2 : public StickController {
  DESCRIBED(Controller2)

  engine::Ref<engine::Pointer> moveLeft, moveRight;

  void onStarted() override;

 protected:
  std::vector<engine::Ref<engine::Control>> Lasting() const override;

 private:
  void OnReleaseMove();
};
