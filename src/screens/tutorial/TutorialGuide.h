#pragma once

#include "engine/Component.h"
#include "records/StoreKeys.h"

namespace engine {
class Pointer;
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
  // The first that can be pressed is pointed at, unless a red dot promises a gift there. Without any it is what another
  // dot leads to, and at last the button that closes or confirms what is open.
  std::vector<TutorialWay> ways;
  float patience = 1;  // seconds for which the player is left to find a button by himself

  void onStarted() override;
  void onAfterFrame() override;

 private:
  engine::Routine Watch();
  void PointAt(const engine::Ref<engine::Pointer>& control);
  void OnFollowed();
  engine::Ref<engine::Pointer> FindWay();

  engine::Ref<engine::Pointer> target;
  // The player has been there, and their dots are lit still: what waits costs something. They would lead in a circle.
  std::vector<engine::Ref<engine::Pointer>> followed;
  double since = 0;  // when the target was found, in real seconds
};
