/*
 * Runs two clocks on two labels. The count-in is a tween sequence with fixed times, while the
 * battle's time is a routine that takes a second per round and can be held up by pause or by the
 * game's state. currentTimeLeft is shared by the routine, GiveSecondChance and GetTimeHasPassed,
 * so a change to it takes effect in the next round.
 */
#include "battle/hud/CountDown.h"

#include "data/GameManager.h"
#include "engine/interface/Label.h"
#include "engine/Text.h"
#include "framework/ui/Localized.h"

DESCRIBE(CountDown, engine::Component, countDownStartPace, countDownStartAnimationPace, countDownStartText,
         countDownStartAnimationCurve, levelDuration, countDownText, countDownShakeAnimationCurve)

namespace {
constexpr engine::Color White{1, 1, 1, 1};
constexpr engine::Color Red{1, 0.3f, 0.22f, 1};
}

// ---- Counting in

void CountDown::StartCountDownStart(std::function<void()> onCountDownComplete) {
  engine::Label& text = *countDownStartText;
  const float pace = countDownStartPace, settling = countDownStartAnimationPace;
  auto steps = engine::tween::sequence(*this);
  float at = 0;
  for (const std::string& word : std::array<std::string, 4>{"3", "2", "1", Localized("count_go")}) {
    steps.callAt(at, [&text, word] {
      text.setText(word);
      text.object().setLocalScale({1.4f, 1.4f});
    });
    steps.insert(at, engine::tween::scale(text.object(), 1, settling).ease(countDownStartAnimationCurve));
    at += pace;
  }
  // The loop has set `at` to four paces, but the last word appears at three: with a pace of 0.7
  // the battle is released at 2.1 seconds, and the word starts to fade at 2.8.
  steps.callAt(3 * pace, std::move(onCountDownComplete));
  steps.insert(at, engine::tween::scale(text.object(), 1.5f, 0.8f * settling).ease(engine::Easing::OutSine));
  steps.insert(at, engine::tween::fade(text, 0, 0.8f * settling).ease(engine::Easing::OutSine));
  steps.onEnd([this, &text] {
    text.setText("");
    // The fade has left the label transparent, so without this the next count-in would not be
    // seen.
    text.setAlpha(1);
    countDownText->object().setLocalScale({1, 1});
  });
  countDownStartSequence = steps;
}

// ---- The battle's time

std::string CountDown::FormatTime(int seconds) {
  return engine::format("{0: 00}:{1:00}", seconds / 60, seconds % 60);
}

void CountDown::StartCountDown(std::function<void()> onCountDownComplete) {
  // A clock that still runs would count the same seconds a second time.
  counting.stop();
  pause = isTimeUp = false;
  counting = start(CountTime(std::move(onCountDownComplete)));
}

engine::Routine CountDown::CountTime(std::function<void()> onCountDownComplete) {
  constexpr int LastSeconds = 9;
  engine::Label& text = *countDownText;
  currentTimeLeft = levelDuration;
  const auto stands = [this] { return pause || GameManager::Instance()->gameState != GameState::PLAYING; };
  while (true) {
    while (stands()) co_await engine::NextFrame();
    // Tested only once nothing holds the clock, so the time can't run out during a pause, and
    // seconds granted meanwhile still count.
    if (currentTimeLeft <= 0) break;
    text.setText(FormatTime(currentTimeLeft));
    // The number on the label is the one before the decrement: when it shows 10, 9 are left, so
    // the numbers from 10 down are red.
    const bool isLast = --currentTimeLeft <= LastSeconds;
    text.setColor(isLast ? Red : White);
    if (isLast) {
      text.object().setLocalScale({1.3f, 1.3f});
      engine::tween::scale(text.object(), 1, 0.3f).ease(countDownShakeAnimationCurve);
    }
    co_await engine::Seconds(1);
  }
  ShowTimeUp();
  if (onCountDownComplete) onCountDownComplete();
}

void CountDown::GiveSecondChance() {
  // With 45 seconds in all, 4 left become 15, while 20 left stay 20.
  currentTimeLeft = std::max(currentTimeLeft, levelDuration / 3);
}

void CountDown::ShowTimeUp() {
  isTimeUp = true;
  countDownText->setText(Localized("count_time_up"));
  countDownText->object().setLocalScale({1.5f, 1.5f});
  engine::tween::scale(countDownText->object(), 1, 0.4f);
}

void CountDown::StopCountDown() {
  counting.stop();
  isTimeUp = false;
  // A running tween would go on changing the scale that is reset below.
  engine::tween::stop(countDownText->object());
  countDownText->setText("");
  countDownText->setColor(White);
  countDownText->object().setLocalScale({1, 1});
}

void CountDown::ResetText() {
  countDownStartText->setText("");
  countDownText->setText("");
}

int CountDown::GetTimeHasPassed() const {
  const int used = levelDuration - currentTimeLeft;
  // A second counts as used as soon as its number is shown: of 45, with 30 left, 15 are used.
  // Right after StartCountDown nothing is used yet, and the whole duration is returned.
  return used <= 0 ? levelDuration : std::min(used, levelDuration);
}

void CountDown::onDisabled() {
  countDownStartSequence.stop();
  StopCountDown();
  currentTimeLeft = 0;  // or the next battle would count what is left of this one's, until its own clock starts
}
