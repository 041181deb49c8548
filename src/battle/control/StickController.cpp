#include "battle/control/StickController.h"

#include "battle/units/BaseTank.h"
#include "engine/interface/Stick.h"
#include "progression/TutorialManager.h"

DESCRIBE(StickController, PadController, JoystickShoot)

// The campaign's enemies hold their fire until the hints on the controls are over, and this pad gives none.
void StickController::Init(BaseCharacter& units) {
  PadController::Init(units);
  TutorialManager::Instance()->EndTutCampain();
}

std::vector<engine::Ref<engine::Control>> StickController::Lasting() const {
  return {JoystickShoot};
}

void StickController::EndHold() {
  PadController::EndHold();
  isSpent = true;
}

void StickController::Play() {
  isSpent = isSpent && timeHoldShoot > 0;
  isHoldShoot = JoystickShoot->down() && !isSpent;
  if (JoystickShoot->down()) {
    baseCharacter->ChangeTargetBarrel((JoystickShoot->direction().y + 1) / 2);
  } else {
    BarrelStop();
  }
  Move();
  ShowRings();
  if (baseCharacter->isStun) return;
  AimAt(baseTank->currentY);
  Shoot();
}
