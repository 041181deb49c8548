#pragma once

#include "battle/control/Controller.h"

// The pad of the opening. It teaches driving, aiming, firing and the special skill, one after the other.
class ControllerTut : public Controller {
  DESCRIBED(ControllerTut)

  void VisibleTutorial() override;
  void OnClickShootDown() override;
  void MoveRight() override;
  // The hand goes, and no battle shows hints on the controls again.
  void EndTut();

 private:
  void VisibleIntroTutorial();
  void TeachAiming(ControlLesson& lesson);
  void TeachFighting(ControlLesson& lesson);
};
