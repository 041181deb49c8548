#pragma once

#include "battle/control/PadController.h"

class ObjSkillUI;
class TextMutil;

namespace engine {
class Collider;
class Frame;
}

// The usual pad: round buttons under both thumbs. In the first battle it points at them one after the other.
class Controller : public PadController {
  DESCRIBED(Controller)

  engine::Ref<engine::Pointer> moveLeft, moveRight;
  engine::Ref<engine::Pointer> barrelUp, barrelDown;
  engine::Ref<engine::Pointer> buttonShoot;
  engine::Ref<engine::Pointer> buttonSpecialDrone;
  engine::Ref<engine::Pointer> buttonSkillClass;
  engine::Ref<engine::Image> reloadSpecialDrone;
  engine::Ref<engine::Image> iconSkillClass;
  engine::Ref<ObjSkillUI> objSkillClass;
  engine::Ref<TextMutil> lesson;  // says what a hint is about

  void Init(BaseCharacter& units) override;
  void FixUpdateController() override;

  // The hints of the campaign's first battle.
  virtual void VisibleTutorial();
  void OnClickSpecialDrone();
  void OnClickSkillClass();

  void onStarted() override;

 protected:
  void Play() override;
  void ShowRings() override;
  std::vector<engine::Ref<engine::Control>> Lasting() const override;

  // A hand points at this button. Meanwhile the others work as usual, or wait and are dimmed.
  enum class Others { Wait, Work };
  void Hint(const engine::Pointer& button, Others others, const std::string& textKey = {});
  void EndHints();
  // Stands still for a moment.
  void Halt();
  // An enemy within so many units.
  engine::Ref<engine::Collider> Hit(float radius) const;

 private:
  void InitIconSKillClass();
  void OnReleaseMove();
  void DimAllBut(const engine::Pointer* button);  // none: all look alive
  void ResumeHeld();
  void ChangeAngleBarrel();
  void TeachFirstShot(ControlLesson& lesson);
  void TeachSpecialSkill(ControlLesson& lesson);  // after the first kill
  float FindTargetEnemyTut() const;               // the height of the aim point at which the first enemy is hit

  engine::Ref<const engine::Pointer> hinted;
};
