#pragma once

#include "battle/levels/StickController.h"

// Buttons drive, a stick aims and fires.
class Controller2 : public StickController {
  DESCRIBED(Controller2)

  engine::Ref<engine::Pointer> moveLeft, moveRight;

  void onStarted() override;

 protected:
  void MoveAsHeld() override;
};
