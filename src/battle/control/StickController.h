#pragma once

#include "battle/control/PadController.h"

namespace engine {
class Stick;
}

// A pad with a stick that aims and fires while it is held.
class StickController : public PadController {
  DESCRIBED(StickController)

  engine::Ref<engine::Stick> JoystickShoot;

  void Init(BaseCharacter& units) override;
  void EndHold() override;

 protected:
  std::vector<engine::Ref<engine::Control>> Lasting() const override;
  void Play() override;
  virtual void Move() {}

 private:
  bool isSpent = false;  // the gun rests, and fires again by itself once the time that it was held has run down
};
