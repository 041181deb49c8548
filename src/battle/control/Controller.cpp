/*
 * Binds the round buttons to the tank and, in the campaign's first battle, teaches them one by
 * one. Each frame of the battle runs through Play: hints, then rings, then the shot and the
 * barrel. The hints rest on two counters: the tutorial's step says which hint is due, and the
 * pad's stepClick says what the player has done. A step moves on when the deed has been done and,
 * for some, when the barrel's height or the distance to an enemy fits too.
 */
#include "battle/control/Controller.h"

#include "battle/attacks/BaseAttack.h"
#include "battle/control/ObjSkillUI.h"
#include "battle/hud/UIGamePlay.h"
#include "battle/levels/LevelManager.h"
#include "battle/units/BaseEnemy.h"
#include "battle/units/BaseTank.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/tanks/CharacterManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/At.h"
#include "engine/Delay.h"
#include "engine/interface/Button.h"
#include "engine/interface/Hands.h"
#include "engine/physics/Physics.h"
#include "engine/Time.h"
#include "framework/ui/Localized.h"
#include "framework/ui/TextMutil.h"
#include "framework/ui/Toast.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "progression/TutorialManager.h"
#include "widgets/shell/UiTutorial.h"

DESCRIBE(Controller, PadController, moveLeft, moveRight, barrelUp, barrelDown, buttonShoot, buttonSpecialDrone,
         buttonSkillClass, reloadSpecialDrone, iconSkillClass, objSkillClass, lesson)

namespace {

// Says what opens the skill of a tank's faction.
void toastLock(const DataUnit& unit) {
  const DatabaseCharacterSO& tanks = DataManager::Instance()->dbCharacter();
  const EFactionUnit faction = tanks.GetDatabaseCharacter(unit.type).faction;
  // The toast names the first of the faction's required levels.
  const int stars = engine::at(CharacterManager::Instance()->GetDBFaction(faction).requireLevel, 0);
  ShowToastText(Localized("unlock_in_faction_x", Localized(tanks.GetDbFaction(faction).name), stars));
}

}

// ---- Set-up

void Controller::onStarted() {
  moveLeft->pressed.add(this, &Controller::MoveLeft);
  moveRight->pressed.add(this, &Controller::MoveRight);
  buttonShoot->pressed.add(this, &Controller::OnClickShootDown);
  moveLeft->released.add(this, &Controller::OnReleaseMove);
  moveRight->released.add(this, &Controller::OnReleaseMove);
  buttonShoot->released.add(this, &Controller::OnClickShootUp);
  barrelDown->pressed.add(this, &Controller::BarrelDown);
  barrelUp->pressed.add(this, &Controller::BarrelUp);
  for (const auto& button : {barrelDown, barrelUp, moveRight}) button->released.add(this, &Controller::BarrelStop);
  PadController::onStarted();
  buttonSpecialDrone->pressed.add(this, &Controller::OnClickSpecialDrone);
  buttonSkillClass->pressed.add(this, &Controller::OnClickSkillClass);
}

void Controller::Init(BaseCharacter& units) {
  PadController::Init(units);
  // The last battle may have been left in the middle of the hints.
  TutorialManager::Instance()->StepTutCampain = ControlLesson::None;
  // The tutorial screen and the dimmed buttons outlive a battle, so a hint that still stands is
  // taken down before the new one starts.
  if (hinted) EndHints();
  InitIconSKillClass();
}

void Controller::InitIconSKillClass() {
  const CharacterManager& characters = *CharacterManager::Instance();
  const DataUnit& unit = *baseCharacter->Data;
  const auto& row = characters.dbCharacter->GetDatabaseCharacter(unit.type);
  // The lock's visibility is also the record of whether the skill can be used: the click and the
  // shade both read it from here.
  objSkillClass->objLock->setActive(characters.GetFactionSkill(unit).empty());
  UIExtention::SetSprite(iconSkillClass, characters.GetDBFaction(row.faction).IconSkill());
}

// ---- What the controls do

std::vector<engine::Ref<engine::Control>> Controller::Lasting() const {
  return {moveRight, moveLeft, barrelUp, barrelDown, buttonShoot};
}

// A player who has rolled his thumb from one drive button to the other keeps driving.
void Controller::OnReleaseMove() {
  // Stops first and then asks the buttons themselves, so the tank stands still only if neither is
  // down any more.
  StopMove();
  if (moveLeft->held()) return MoveLeft();
  if (moveRight->held()) MoveRight();
}

void Controller::OnClickSpecialDrone() {
  if (baseCharacter && !baseCharacter->Data->drones.empty()) baseCharacter->DroneShoot();
}

void Controller::OnClickSkillClass() {
  if (!baseCharacter) return;
  // A locked button still answers, with a message on how to open the skill.
  if (objSkillClass->objLock->active()) return toastLock(*baseCharacter->Data);
  baseCharacter->InstanceHiddenStatsSkillClass();
}

void Controller::FixUpdateController() {
  // Repeated in each physics step, so that a delayed UnFreezeMove, such as the one in Halt, can't
  // set the tank going again after the end.
  if (baseCharacter && GameManager::Instance()->gameState == GameState::GAMEOVER) baseCharacter->FreezeMove();
}

// ---- Each frame

void Controller::Play() {
  // Hints and rings come before the check for a stun, so they stay up to date while the tank can
  // neither shoot nor aim.
  VisibleTutorial();
  ShowRings();
  if (baseCharacter->isStun) return;  // a gun whose button is held then fires once it is over
  Shoot();
  ChangeAngleBarrel();
}

void Controller::ShowRings() {
  PadController::ShowRings();
  const auto& guns = baseCharacter->skillCf;
  const float longest = guns.empty() ? 0 : guns.front()->delay;  // that it can be held
  // Replaces the reload ring that the base has just drawn by the time left to hold. With a delay
  // of 2 seconds and 0.5 held, the rest is 0.75. A delay of 0 is left out, as it would divide by
  // zero.
  if (CanHoldSkill && longest > 0) ShowReload((longest - timeHoldShoot) / longest);
  const bool isLocked = objSkillClass->objLock->active();
  // The shade is what is still missing: a reload of 0.25 leaves a fill of 0.75. Under a lock there
  // is no shade.
  objSkillClass->imFill->setFill(isLocked ? 0 : 1 - baseCharacter->ReloadSkillClass());
  const bool hasDrone = baseCharacter->HasDrone();
  buttonSpecialDrone->object().setActive(hasDrone);
  if (hasDrone) reloadSpecialDrone->setFill(1 - baseCharacter->SpecialDroneReloadRate());
}

void Controller::ChangeAngleBarrel() {
  const BaseTank& tank = *baseTank;
  const float way = engine::Time::frame() * tank.speedUpBarrel;
  const float y = tank.TargetShoot->localPosition().y;
  // With neither flag set the present height is passed on all the same, which keeps the aim point
  // within limits that may have changed. If both are set, up wins.
  AimAt(tank.barrelUp ? y + way : tank.barrelDown ? y - way : y);
}

// ---- Hints

void Controller::VisibleTutorial() {
  const auto tutorial = TutorialManager::Instance();
  if (!tutorial || GameManager::Instance()->gameMode != GameMode::Campain || !tutorial->IsTutCampain()) return;
  ControlLesson& lesson = tutorial->StepTutCampain;
  // Both take the step by reference and test it again after each change, so one frame can pass
  // through several steps if the player is ahead of the hints.
  TeachFirstShot(lesson);
  TeachSpecialSkill(lesson);
  if (lesson == ControlLesson::Special && HasFollowed(ControlLesson::Special)) {
    EndHints();
    ResumeHeld();
    tutorial->EndTutCampain();
  }
}

void Controller::TeachFirstShot(ControlLesson& lesson) {
  using enum ControlLesson;
  constexpr float InSight = 40;          // units
  constexpr float High = 8, Low = 5.7f;  // of the aim point, under its tank
  const float barrelY = baseCharacter->GetBarrel()->localPosition().y;

  if (lesson == None) {
    // Asked for anew each frame until the player first drives; the battle then goes on without a
    // new hint until an enemy comes into sight.
    if (!HasFollowed(Drive)) Hint(*moveRight, Others::Wait, "hint_drive");
    if (Hit(InSight)) {
      Halt();
      lesson = Drive;
    }
  }
  if (lesson == Drive && HasFollowed(Drive)) {
    Hint(*barrelUp, Others::Wait, "hint_raise");
    lesson = Raise;
  }
  // The press alone isn't enough: the barrel has to rise above 8 before the lesson turns to
  // lowering, and that one ends below 5.7.
  if (lesson == Raise && HasFollowed(Raise) && barrelY > High) {
    // The button may still be down when the height is reached, so the barrel is stopped here
    // instead of waiting for the release.
    BarrelStop();
    Hint(*barrelDown, Others::Wait, "hint_lower");
    lesson = Lower;
  }
  if (lesson == Lower && HasFollowed(Lower) && barrelY < Low) {
    BarrelStop();
    // A player who misses must be able to aim again, so the other controls keep working.
    Hint(*buttonShoot, Others::Work, "hint_fire");
    // Sets the aim on an enemy, so that the first shot doesn't depend on how well the player has
    // lowered the barrel.
    baseCharacter->TargetBarrelY(FindTargetEnemyTut());
    lesson = Fire;
  }
}

void Controller::TeachSpecialSkill(ControlLesson& lesson) {
  using enum ControlLesson;
  constexpr float Close = 18;  // units
  if (lesson == Fire && LevelManager::Instance()->TotalEnemyKill >= 1) {
    // Runs each frame until an enemy is close; Hint returns early while it already points at this
    // button.
    Hint(*moveRight, Others::Work, "hint_closer");
    if (Hit(Close)) {
      Halt();
      lesson = Approach;
    }
  }
  if (lesson == Approach && HasFollowed(Approach)) {
    Hint(*buttonSpecialSkill, Others::Work, "hint_special");
    lesson = Special;
  }
}

void Controller::Hint(const engine::Pointer& button, Others others, const std::string& textKey) {
  const auto screens = UIManager::Instance();
  lesson->object().setActive(!textKey.empty());
  // For the button that is already pointed at, text, dimming and held buttons are left alone,
  // which lets callers repeat a hint each frame. If the screen has been closed meanwhile, the hint
  // is set up again.
  if (hinted == engine::Ref(&button) && screens->GetUiActive(UIName::Tutorial)) return;
  const auto overlay = screens->ShowUI<UiTutorial>(UIName::Tutorial);
  if (!overlay) return;
  overlay->SetupTouch(*button.object().get<engine::Frame>(), 0, 0, others == Others::Wait);
  // Whoever is called away in the middle of a lesson can still pause.
  if (const auto display = object().getAbove<UIGamePlay>(); display && others == Others::Wait)
    overlay->Spare(*display->btnSetting);
  hinted = &button;
  lesson->setText(textKey);
  // Only a hint that makes the others wait dims them; the other kind wakes all that an earlier
  // hint has dimmed.
  DimAllBut(others == Others::Wait ? &button : nullptr);
  if (others == Others::Work) ResumeHeld();
}

void Controller::EndHints() {
  UIManager::Instance()->HideUiActive(UIName::Tutorial);
  hinted = nullptr;
  lesson->object().hide();
  DimAllBut(nullptr);
}

void Controller::DimAllBut(const engine::Pointer* button) {
  constexpr engine::Color Alive, Waiting{0.6f, 0.62f, 0.7f, 0.4f};
  // Hidden buttons are coloured too, since one such as the drone's may appear while the hint
  // stands or after it has ended.
  for (engine::Button* const other : object().allBelow<engine::Button>(engine::Inactive::Include))
    other->normalColor = button && other != button ? Waiting : Alive;
  reload->setColor(button ? Waiting : Alive);
}

// A player who has kept "right" or "fire" down through a hint needn't press it again.
void Controller::ResumeHeld() {
  for (const auto& button : {moveRight, buttonShoot}) engine::Hands::pressAgain(button->object());
}

void Controller::Halt() {
  baseCharacter->StopMove();
  baseCharacter->FreezeMove();
  // The stop has ended the drive although the thumb may still be down, so after 0.1 seconds the
  // held buttons are pressed again. While a hint stands this is left to the hint or to the end of
  // the lessons.
  engine::Delay::call(*baseCharacter, 0.1f, [this] {
    baseCharacter->UnFreezeMove();
    if (!hinted) ResumeHeld();
  });
}

engine::Ref<engine::Collider> Controller::Hit(float radius) const {
  // Measured from the tank's own target point, and only among the layers that it detects.
  return engine::Physics::firstInCircle(baseCharacter->PointTarget->position(), radius, baseCharacter->layerDetect);
}

float Controller::FindTargetEnemyTut() const {
  constexpr engine::Vec2 AboveMiddle{0, 1.5f};  // since bullets sink
  const engine::Vec2 ahead = baseTank->OriginalTarget;
  for (const BaseEnemy* const enemy : LevelManager::Instance()->currentLevel->object().allBelow<BaseEnemy>()) {
    if (enemy->IsDeath) continue;
    const engine::Vec2 goal =
        baseTank->TargetShoot->parent()->toLocal(enemy->PointTarget->position() + AboveMiddle) - ahead;
    // Follows the straight line from the gun's side to the enemy and takes its height where the
    // aim point lies, by similar triangles. With the aim point at (10, 6) and the enemy at (40, 3)
    // in the same local space, goal is (30, -3), and the height is 6 - 3 * 10 / 40 = 5.25. Dead
    // enemies and those not beyond the aim point are passed over, so the sum below the line is
    // positive for an aim point ahead of the gun.
    if (goal.x > 0) return ahead.y + goal.y * ahead.x / (goal.x + ahead.x);
  }
  // Nobody to aim at: the gun's original height.
  return ahead.y;
}
