#pragma once

#include <vector>

#include "battle/control/BaseController.h"
#include "progression/TutorialManager.h"

class BaseTank;

namespace engine {
class Control;
class Image;
class Pointer;
}

// What the player's pads have in common: they steer his tank by the controls on the screen, and only while the battle
// runs. Hidden, a pad lets go of everything.
class PadController : public BaseController {
  DESCRIBED(PadController)

  engine::Ref<engine::Pointer> buttonSpecialSkill;
  engine::Ref<engine::Image> reload;  // about the fire button
  engine::Ref<engine::Image> reloadSpecial;

  engine::Ref<BaseCharacter> baseCharacter;
  engine::Ref<BaseTank> baseTank;  // baseCharacter as a tank
  engine::Vec2 startPos;           // where the tank stood when the pad was bound
  bool isHoldShoot = false;
  float timeHoldShoot = 0;                        // seconds; runs down after the release
  ControlLesson stepClick = ControlLesson::None;  // the last one that the player has followed

  // Set by the tank's normal skill when it is bound.
  bool isReleaseShoot = false;  // it fires when the button is let go, the longer held the harder
  bool CanHoldSkill = false;    // the ring shows how long it can still be held

  void Init(BaseCharacter& units) override;

  void MoveLeft();  // backward
  virtual void MoveRight();
  void StopMove();
  void BarrelUp();
  void BarrelDown();
  void BarrelStop();
  virtual void OnClickShootDown();
  void OnClickShootUp() { isHoldShoot = false; }
  // The skill that fires has been held for as long as it can be. A button has to be pressed anew.
  virtual void EndHold() { isHoldShoot = false; }
  void OnClickSpecialSkillDown();
  // The player uses what a lesson is about. It counts only when all before it were followed.
  void NextStepClick(ControlLesson lesson);
  bool HasFollowed(ControlLesson lesson) const { return stepClick >= lesson; }
  void OnStopAction();

  void onStarted() override;
  void onEnabled() override;
  void onFrame() override;
  void onPaused(bool) override { OnStopAction(); }
  void onDisabled() override { OnStopAction(); }

 protected:
  // A frame of the running battle.
  virtual void Play() = 0;
  // The controls that act while they are held. After a pause or a boss's entrance, a thumb that is still on one goes on
  // acting.
  virtual std::vector<engine::Ref<engine::Control>> Lasting() const = 0;
  // What has to wait, and for how long.
  virtual void ShowRings();
  void ShowReload(float rest);  // 0 to 1
  void ShowReloadSpecial();
  void Shoot();
  // Leads the aim point to a height, within the reach of the gun.
  void AimAt(float y);

  static bool isPlaying();

 private:
  void GoOn();
  void OnReleaseShoot();

  // Seconds that a shot has been held: of the one in the making, and of one that was let go and waits for the gun.
  float gathered = 0, timeReleaseShoot = 0;
  bool waits = false;  // the battle is paused or a boss enters
};
