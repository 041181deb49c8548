#pragma once

#include "framework/Singleton.h"
#include "records/DataResource.h"
#include "records/StoreKeys.h"

// What the first battle teaches about its controls, one after the other. Each has to be used before the next one comes.
ENUM(ControlLesson, None = 0, Drive, Raise, Lower, Fire, Approach, Special, FireAgain, DriveOff)

// How far the tutorial has come. Each screen that takes part asks whether its step is due, and ends it.
class TutorialManager : public Singleton<TutorialManager> {
  DESCRIBED(TutorialManager)
 public:
  int StepTutorial() const;
  void SetStepTutorial(int step);
  bool IsTut(ETutorialStep step) const { return StepTutorial() == static_cast<int>(step); }
  // Only the step that is due can end, and only if the condition holds.
  void EndTut(ETutorialStep step, bool otherCondition = true);
  bool IsEndTut() const { return StepTutorial() >= static_cast<int>(ETutorialStep::StarterOffer); }

  // The chest that the second win brings, and that the next step opens.
  static DataResource FirstChest() { return DataResource::Init(RES_type::Chest, 2, 1); }

  // Whether the controls are still to be taught, and the lesson that is on.
  bool IsTutCampain() const;
  void EndTutCampain();
  ControlLesson StepTutCampain = ControlLesson::None;

  // The first visits of the ship mode and of the drones.
  bool IsTutBattleship(int level) const;
  bool IsTutorialBattleship() const;  // its notice has been shown
  void SetTutorialBattleship(bool shown);
  bool IsShowTutDrone() const;
  void SetShowTutDrone(bool shown);

  void onStarted() override;

 private:
  void SkipWonLevels();
};
