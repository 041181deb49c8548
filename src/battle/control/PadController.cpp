/*
 * Carries the player's commands to his tank and keeps the times that a shot is held. A button's
 * event changes a state of the tank or of the pad at once; onFrame then lets the derived pad act
 * on it through Play, while the battle runs. Pauses, boss entrances and hiding set `waits`, and
 * the first running frame without a curtain presses the held controls again. Init has to bind a
 * tank before anything acts; until then commands and frames are ignored.
 */
#include "battle/control/PadController.h"

#include "battle/units/BaseTank.h"
#include "data/ConfigStats.h"
#include "data/GameManager.h"
#include "engine/interface/Hands.h"
#include "engine/interface/Image.h"
#include "engine/interface/Pointer.h"
#include "engine/Time.h"
#include "framework/audio/AudioManager.h"
#include "framework/ui/UIChangeScene.h"
#include "framework/ui/UIManager.h"

DESCRIBE(PadController, BaseController, buttonSpecialSkill, reload, reloadSpecial, MoveLeft, MoveRight, StopMove,
         BarrelUp, BarrelDown, BarrelStop, OnClickShootDown, OnClickShootUp, OnClickSpecialSkillDown, NextStepClick)

namespace {
void SilenceEngine() {
  if (const auto audio = Singleton<AudioManager>::Instance()) audio->StopMove(true);
}
}

bool PadController::isPlaying() {
  return GameManager::Instance()->gameState == GameState::PLAYING;
}

void PadController::Init(BaseCharacter& units) {
  baseCharacter = &units;
  // A cast to a reference: a unit that is no tank throws here instead of leaving a null behind.
  baseTank = &dynamic_cast<BaseTank&>(units);
  startPos = units.object().position();
  baseTank->currentY = baseTank->TargetShoot->localPosition().y;
  if (const auto aimLine = units.object().child("Rig/Figure/AimLine")) aimLine->show();
  stepClick = ControlLesson::None;
  timeHoldShoot = gathered = timeReleaseShoot = 0;
  isReleaseShoot = CanHoldSkill = false;  // the tank's skills set these again when they are bound
  // Makes the first running frame pick up a control that was already held before the battle began.
  waits = true;
}

void PadController::onStarted() {
  buttonSpecialSkill->pressed.add(this, &PadController::OnClickSpecialSkillDown);
}

// The curtain uncovers the pad at the end of a frame, which is drawn before the first `onFrame`.
void PadController::onEnabled() {
  if (baseCharacter) ShowRings();
}

void PadController::onFrame() {
  if (!baseCharacter) return;
  const bool isIntro = GameManager::Instance()->subState == SubState::INTROBOSS;
  if (isIntro) {
    // Repeated in each frame of the entrance, so a button pressed meanwhile can't move the tank or
    // the barrel for long.
    StopMove();
    BarrelStop();
  }
  if (isIntro || !isPlaying()) {
    SilenceEngine();
    waits = true;
    return;
  }
  // A key that goes down while the curtain opens reaches no control yet.
  const auto curtain = UIManager::Instance()->changeSceneUI;
  // The curtain is asked first, so `waits` stays set until it has gone and is then used up by a
  // single GoOn.
  if (!curtain->object().active() && std::exchange(waits, false)) GoOn();
  Play();
}

void PadController::GoOn() {
  for (const auto& control : Lasting()) engine::Hands::pressAgain(control->object());
}

// ---- What the controls do

void PadController::MoveLeft() {
  if (!isPlaying() || !baseCharacter) return;
  baseCharacter->MoveLeft();
  AudioManager::Instance()->PlayMove(true);
}

void PadController::MoveRight() {
  if (!isPlaying() || !baseCharacter) return;
  // The same button serves two lessons; NextStepClick takes whichever of them is next and ignores
  // the other.
  NextStepClick(ControlLesson::Drive);
  NextStepClick(ControlLesson::Approach);
  baseCharacter->MoveRight();
  AudioManager::Instance()->PlayMove(true);
}

void PadController::StopMove() {
  // Unlike driving, stopping doesn't ask whether the battle runs, so a release during a pause
  // still counts.
  if (!baseCharacter) return;
  baseCharacter->StopMove();
  SilenceEngine();
}

void PadController::BarrelUp() {
  if (!baseCharacter) return;
  NextStepClick(ControlLesson::Raise);
  baseCharacter->BarrelUp();
}

void PadController::BarrelDown() {
  if (!baseCharacter) return;
  NextStepClick(ControlLesson::Lower);
  baseCharacter->BarrelDown();
}

void PadController::BarrelStop() {
  if (baseCharacter) baseCharacter->BarrelStop();
}

void PadController::OnClickShootDown() {
  if (!baseCharacter) return;
  NextStepClick(ControlLesson::Fire);
  NextStepClick(ControlLesson::FireAgain);
  isHoldShoot = true;
}

void PadController::Shoot() {
  if (isReleaseShoot) return OnReleaseShoot();
  if (isHoldShoot) {
    timeHoldShoot += engine::Time::frame();
    baseCharacter->OnHoldAttack();
  } else {
    // Runs down as fast as it rose: after 2 seconds of fire it takes 2 seconds to get back to 0.
    timeHoldShoot = std::max(0.f, timeHoldShoot - engine::Time::frame());
  }
}

// A shot that is let go while the gun still recoils waits for it, and leaves with all that was gathered.
void PadController::OnReleaseShoot() {
  constexpr float RunsDown = 15;  // times as fast as it rose
  if (isHoldShoot) {
    gathered = timeHoldShoot += engine::Time::frame();
  } else {
    // In the first frame after the release the gathered time moves over to the waiting shot, and
    // gathered is 0 from then on. If a shot is already waiting, the longer time stays: 1.2 waiting
    // and 0.4 new give one shot of 1.2.
    timeReleaseShoot = std::max(timeReleaseShoot, std::exchange(gathered, 0.f));
    // Only the ring's time drops here, 1.5 seconds of it within 0.1; the shot's strength is kept
    // apart in timeReleaseShoot.
    timeHoldShoot = std::max(0.f, timeHoldShoot - RunsDown * engine::Time::frame());
  }
  if (timeReleaseShoot == 0 || !baseCharacter->IsGunReady()) return;
  // Cleared as it is handed over, so that a shot leaves once.
  baseCharacter->OnReleaseAttack(std::exchange(timeReleaseShoot, 0.f));
  baseCharacter->OnHoldAttack();
}

void PadController::OnClickSpecialSkillDown() {
  // A press during a stun is dropped, not kept for later, and doesn't count for the lesson.
  if (!baseCharacter || baseCharacter->isStun) return;
  NextStepClick(ControlLesson::Special);
  baseCharacter->SpecialSkill();
}

void PadController::NextStepClick(ControlLesson lesson) {
  if (static_cast<int>(lesson) == static_cast<int>(stepClick) + 1) stepClick = lesson;
}

void PadController::OnStopAction() {
  BarrelStop();
  StopMove();
  isHoldShoot = false;
  // Lets a thumb that stays on a control through the pause go on acting afterwards.
  waits = true;
}

// ---- What they show

void PadController::ShowRings() {
  // Folds the reload rate about its middle: 0 gives 1, 0.25 gives 0.5, 0.5 gives 0 and 1 gives 1
  // again. The ring thus empties in the first half of the reload and fills in the second.
  ShowReload(2 * std::abs(baseCharacter->BulletReloadRate() - 0.5f));
  ShowReloadSpecial();
}

// The reload ring is half a circle, so a fill of 0.5 shows all of it.
void PadController::ShowReload(float rest) {
  if (reload) reload->setFill(0.5f * rest);
}

void PadController::ShowReloadSpecial() {
  const bool has = baseCharacter->hasSpecialSkill();
  buttonSpecialSkill->object().setActive(has);
  if (has && reloadSpecial) reloadSpecial->setFill(1 - baseCharacter->SpecialSKillReloadRate());
}

void PadController::AimAt(float y) {
  BaseTank& tank = *baseTank;
  // currentY holds the height that is wanted, within the gun's limits, and the aim point itself
  // follows it.
  tank.currentY = std::clamp(y, tank.calMinY, tank.calMaxY);
  tank.targetBarrel = {tank.OriginalTarget.x, tank.currentY};
  engine::Object& point = *tank.TargetShoot;
  const float part = ConfigStats::Instance()->SlerpValueChangeBarrel;
  // Each call covers only a part of the way that is left, so the barrel glides to its goal over
  // several frames.
  point.setLocalPosition(engine::slerp(point.localPosition(), tank.targetBarrel, part));
}
