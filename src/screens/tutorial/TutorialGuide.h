#pragma once

#include "engine/Component.h"
#include "records/StoreKeys.h"

namespace engine {
class Button;
}

// A button that leads on during some steps of the tutorial.
struct TutorialWay {
  DESCRIBED(TutorialWay)
  std::vector<ETutorialStep> steps;
  std::string button;  // its path below the interface
};

// Shows the way between the things that the tutorial teaches: back home, into the next battle, through a reward. Unlike
// the tutorial's overlay it neither darkens the screen nor keeps the player from pressing anything else.
class TutorialGuide : public engine::Component {
  DESCRIBED(TutorialGuide)

  engine::Ref<engine::Object> hand;
  // The first that can be pressed is pointed at, unless a gift can be taken: a button named Claim or ClaimAll. Without
  // any it is the button that closes or confirms what is open.
  std::vector<TutorialWay> ways;
  float patience = 1;  // seconds for which the player is left to find a button by himself

  void onStarted() override;
  void onAfterFrame() override;

 private:
  engine::Routine Watch();
  engine::Ref<engine::Button> FindWay() const;

  engine::Ref<engine::Button> target;
  double since = 0;  // when the target was found, in real seconds
};
