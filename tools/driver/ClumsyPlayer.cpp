#include "driver/ClumsyPlayer.h"

#include "data/GameManager.h"
#include "engine/Time.h"
#include "progression/TutorialManager.h"

namespace {
constexpr int FramesOfATap = 6;
// The steps of the tutorial that wait for a key which he wouldn't press by himself.
constexpr int RaiseBarrel = 2, LowerBarrel = 3, UseSpecial = 6;
}

ClumsyPlayer::ClumsyPlayer(Clumsiness way, std::uint64_t seed)
    : way_(way), chance_(seed), tapFrames_(way == Clumsiness::Raised ? FramesOfATap : 0) {}

void ClumsyPlayer::play() {
  if (GameManager::Instance()->gameState != GameState::PLAYING) return;
  const auto tutorial = TutorialManager::Instance();
  const int hint = tutorial->IsTutCampain() ? tutorial->StepTutCampain : -1;
  const bool taps = (hint < 0 || hint > LowerBarrel) && tapFrames_ > 0;
  if (taps) --tapFrames_;

  keys_.hold("Space", true);
  // Letting "right" go would stop the barrel.
  if (hint != RaiseBarrel && hint != LowerBarrel) keys_.hold("Right", drives());
  keys_.hold("Up", hint == RaiseBarrel || taps);
  keys_.hold("Down", hint == LowerBarrel);
  keys_.hold("E", hint == UseSpecial);
}

bool ClumsyPlayer::drives() {
  if (way_ == Clumsiness::Holds) return true;
  if (engine::Time::now() >= nextChange_) {
    driving_ = !driving_;
    nextChange_ = engine::Time::now() + chance_.fraction(0.5f, 2);
  }
  return driving_;
}
