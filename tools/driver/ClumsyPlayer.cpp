/*
 * Turns a way of being clumsy into held keys, one decision per call and only while a battle is
 * being played. The fire key stays down throughout, and the rest follows from the way chosen in
 * the constructor and from the tutorial's current step. Every hold is set anew on each call,
 * except that "Right" keeps its last state during the two barrel lessons.
 */
#include "driver/ClumsyPlayer.h"

#include "battle/levels/LevelManager.h"
#include "battle/levels/LevelWithTank.h"
#include "data/GameManager.h"
#include "engine/Time.h"
#include "progression/TutorialManager.h"

namespace {

constexpr int FramesOfATap = 6;

bool isLastAloft() {
  const auto battle = LevelManager::Instance()->currentLevel.as<LevelWithTank>();
  return battle && battle->IsLastAloft();
}

}

ClumsyPlayer::ClumsyPlayer(Clumsiness way, std::uint64_t seed)
    : way_(way), chance_(seed), tapFrames_(way == Clumsiness::Raised ? FramesOfATap : 0) {}

void ClumsyPlayer::play() {
  if (GameManager::Instance()->gameState != GameState::PLAYING) return;
  const auto tutorial = TutorialManager::Instance();
  const auto isTaught = [&](ControlLesson lesson) {
    return tutorial->IsTutCampain() && tutorial->StepTutCampain == lesson;
  };
  const bool raises = isTaught(ControlLesson::Raise), lowers = isTaught(ControlLesson::Lower);
  // The tap waits until the barrel lessons are over. Its six frames are counted down only while
  // "Up" is held for it, so the lessons use none up.
  const bool mayTap = !tutorial->IsTutCampain() || tutorial->StepTutCampain > ControlLesson::Lower;
  const bool taps = mayTap && tapFrames_ > 0;
  if (taps) --tapFrames_;

  keys_.hold("Space", true);
  if (!raises && !lowers) keys_.hold("Right", drives());  // letting it go would stop the barrel
  // Some lessons wait for a key which he wouldn't press by himself.
  keys_.hold("Up", raises || taps || (way_ == Clumsiness::Told && isLastAloft()));
  keys_.hold("Down", lowers);
  keys_.hold("E", isTaught(ControlLesson::Special));
}

bool ClumsyPlayer::drives() {
  if (way_ == Clumsiness::Holds || way_ == Clumsiness::Told) return true;
  // The first call finds the time already due and flips false to true, so he starts by driving.
  if (engine::Time::now() >= nextChange_) {
    driving_ = !driving_;
    nextChange_ = engine::Time::now() + chance_.fraction(0.5f, 2);
  }
  return driving_;
}
