/*
 * Walks the player through the controls as a chain of lessons. The current lesson lives in
 * TutorialManager and is changed through a reference, while stepClick tells what the player has
 * already pressed. Each call of VisibleTutorial checks the aiming lessons first and the fighting
 * lessons next, moving on when the tank's position, barrel height, kills or clicks show that a
 * hint was followed.
 */
#include "battle/opening/ControllerTut.h"

#include "battle/levels/LevelManager.h"
#include "battle/opening/LevelIntroTutorial.h"
#include "battle/units/BaseCharacter.h"
#include "framework/audio/AudioManager.h"
#include "progression/TutorialManager.h"

DESCRIBE(ControllerTut, Controller)

namespace {

engine::Ref<LevelIntroTutorial> opening() {
  return LevelManager::Instance()->currentLevel.as<LevelIntroTutorial>();
}

}

void ControllerTut::VisibleTutorial() {
  // Outside the opening battle no lesson is touched.
  if (LevelManager::Instance()->IsIntroTut) VisibleIntroTutorial();
}

void ControllerTut::VisibleIntroTutorial() {
  ControlLesson& lesson = TutorialManager::Instance()->StepTutCampain;
  TeachAiming(lesson);
  TeachFighting(lesson);
}

void ControllerTut::TeachAiming(ControlLesson& lesson) {
  using enum ControlLesson;
  constexpr float FirstWay = 30;         // units
  constexpr float High = 8, Low = 5.7f;  // of the aim point, under its tank
  const float barrelY = baseCharacter->GetBarrel()->localPosition().y;
  if (lesson == None) {
    Hint(*moveRight, Others::Wait, "hint_drive");
    lesson = Drive;
  } else if (lesson == Drive && std::abs(baseCharacter->object().position().x - startPos.x) > FirstWay) {
    Halt();
    Hint(*barrelUp, Others::Wait, "hint_raise");
    lesson = Raise;
  } else if (lesson == Raise && HasFollowed(Raise) && barrelY > High) {
    BarrelStop();
    Hint(*barrelDown, Others::Wait, "hint_lower");
    lesson = Lower;
  } else if (lesson == Lower && HasFollowed(Lower) && barrelY < Low) {
    BarrelStop();
    // The barrel has just passed below 5.7, so it is brought back to that height before the player
    // is told to fire.
    baseCharacter->TargetBarrelY(Low);
    Hint(*buttonShoot, Others::Work, "hint_fire");
    lesson = Fire;
  }
}

// Whoever beats both enemies in a way of their own is only shown the way on.
void ControllerTut::TeachFighting(ControlLesson& lesson) {
  using enum ControlLesson;
  constexpr float Close = 25;  // units
  const LevelManager& battle = *LevelManager::Instance();
  // This relies on DriveOff being declared after the lessons it may skip. The totals have to be
  // set before the first call, since 0 kills of 0 enemies would jump straight here.
  if (lesson < DriveOff && battle.TotalEnemyKill >= battle.TotalEnemy) {
    Hint(*moveRight, Others::Work);
    lesson = DriveOff;
  } else if (lesson == Fire && battle.TotalEnemyKill >= 1) {
    Hint(*moveRight, Others::Work, "hint_closer");
    // The lesson stays at Fire until the enemy is close, so the hint is given again on each call.
    if (!Hit(Close)) return;
    Halt();
    stepClick = std::max(stepClick, Approach);  // a thumb that never left the button has followed the hint too
    lesson = Approach;
    AudioManager::Instance()->PlaySFXTalk(EAudioClip::RivalTalk);
  } else if (lesson == Approach) {
    Halt();
    Hint(*buttonSpecialSkill, Others::Work, "hint_special");
    lesson = Special;
  } else if (lesson == Special && HasFollowed(Special)) {
    Hint(*buttonShoot, Others::Work, "hint_fire");
    lesson = FireAgain;
  } else if (lesson == DriveOff && opening() && opening()->IsCanEndTut) {
    EndTut();
  }
}

void ControllerTut::OnClickShootDown() {
  Controller::OnClickShootDown();
  // The finishing shot sets off the hero's skills as well, provided that the opening is the
  // current level.
  if (stepClick == ControlLesson::FireAgain && opening()) opening()->ShootAllSkill();
}

void ControllerTut::MoveRight() {
  Controller::MoveRight();
  NextStepClick(ControlLesson::DriveOff);
}

void ControllerTut::EndTut() {
  EndHints();
  TutorialManager::Instance()->EndTutCampain();
}
