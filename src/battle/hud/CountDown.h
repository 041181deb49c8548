#pragma once

#include <functional>
#include <string>

#include "engine/animation/Tween.h"
#include "engine/Component.h"

namespace engine {
class Label;
}

// Counts a battle in, "3, 2, 1, KILL!", and then its time down.
class CountDown : public engine::Component {
  DESCRIBED(CountDown)

  float countDownStartPace = 0.7f;           // seconds from one word to the next
  float countDownStartAnimationPace = 0.4f;  // seconds in which a word settles
  engine::Ref<engine::Label> countDownStartText;
  engine::Easing countDownStartAnimationCurve;
  int levelDuration = 45;  // seconds
  engine::Ref<engine::Label> countDownText;
  engine::Easing countDownShakeAnimationCurve;  // of the last seconds

  // The callback runs when "KILL!" is shown.
  void StartCountDownStart(std::function<void()> onCountDownComplete);
  // The callback runs when the time is up.
  void StartCountDown(std::function<void()> onCountDownComplete);
  void PauseCountDown() { pause = true; }
  void ResumeCountDown() { pause = false; }
  // A tank that comes back into the battle has at least a third of the whole time to win it.
  void GiveSecondChance();
  bool IsTimeUp() const { return isTimeUp; }
  void StopCountDown();
  void ResetText();
  // Seconds that were used; all of them when none has been counted.
  int GetTimeHasPassed() const;
  void SetLevelDuration(int duration) { levelDuration = duration; }
  static std::string FormatTime(int seconds);

  void onDisabled() override;

 private:
  engine::Routine CountTime(std::function<void()> onCountDownComplete);
  void ShowTimeUp();

  bool pause = false, isTimeUp = false;
  engine::Tween countDownStartSequence;
  int currentTimeLeft = 0;
  engine::RoutineHandle counting;
};
