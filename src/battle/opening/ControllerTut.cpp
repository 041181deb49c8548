#include "battle/opening/ControllerTut.h"

#include "battle/levels/LevelManager.h"
#include "battle/opening/LevelIntroTutorial.h"
#include "battle/units/BaseCharacter.h"
#include "framework/audio/AudioManager.h"
#include "progression/TutorialManager.h"

DESCRIBE(ControllerTut, Controller)

namespace {

constexpr int AllFired = 7;  // as `stepClick`: the special skill, and the gun after it

engine::Ref<LevelIntroTutorial> opening() {
  return LevelManager::Instance()->currentLevel.as<LevelIntroTutorial>();
}

}

void ControllerTut::VisibleTutorial() {
  if (LevelManager::Instance()->IsIntroTut) VisibleIntroTutorial();
}

void ControllerTut::VisibleIntroTutorial() {
  int& step = TutorialManager::Instance()->StepTutCampain;
  TeachAiming(step);
  TeachFighting(step);
}

void ControllerTut::TeachAiming(int& step) {
  constexpr float FirstWay = 30;         // units
  constexpr float High = 8, Low = 5.7f;  // of the aim point, under its tank
  const float barrelY = baseCharacter->GetBarrel()->localPosition().y;
  if (step == 0) {
    Hint(*moveRight, Others::Wait, "hint_drive");
    step = 1;
  } else if (step == 1 && std::abs(baseCharacter->object().position().x - startPos.x) > FirstWay) {
    Halt();
    Hint(*barrelUp, Others::Wait, "hint_raise");
    step = 2;
  } else if (step == 2 && stepClick >= 2 && barrelY > High) {
    BarrelStop();
    Hint(*barrelDown, Others::Wait, "hint_lower");
    step = 3;
  } else if (step == 3 && stepClick >= 3 && barrelY < Low) {
    BarrelStop();
    baseCharacter->TargetBarrelY(Low);
    Hint(*buttonShoot, Others::Work, "hint_fire");
    step = 4;
  }
}

// Whoever beats both enemies in a way of their own is only shown the way on.
void ControllerTut::TeachFighting(int& step) {
  constexpr float Close = 25;  // units
  const LevelManager& battle = *LevelManager::Instance();
  if (step < 8 && battle.TotalEnemyKill >= battle.TotalEnemy) {
    Hint(*moveRight, Others::Work);
    step = 8;
  } else if (step == 4 && battle.TotalEnemyKill >= 1) {
    Hint(*moveRight, Others::Work, "hint_closer");
    if (!Hit(Close)) return;
    Halt();
    stepClick = std::max(stepClick, 5);  // a thumb that never left the button has followed the hint too
    step = 5;
    AudioManager::Instance()->PlaySFXTalk(EAudioClip::RivalTalk);
  } else if (step == 5) {
    Halt();
    Hint(*buttonSpecialSkill, Others::Work, "hint_special");
    step = 6;
  } else if (step == 6 && stepClick >= 6) {
    Hint(*buttonShoot, Others::Work, "hint_fire");
    step = 7;
  } else if (step == 8 && opening() && opening()->IsCanEndTut) {
    EndTut();
  }
}

void ControllerTut::OnClickShootDown() {
  Controller::OnClickShootDown();
  if (stepClick == AllFired && opening()) opening()->ShootAllSkill();
}

void ControllerTut::MoveRight() {
  Controller::MoveRight();
  NextStepClick(AllFired);
}

void ControllerTut::EndTut() {
  EndHints();
  TutorialManager::Instance()->EndTutCampain();
}
