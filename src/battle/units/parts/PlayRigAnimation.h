#pragma once

#include "engine/Component.h"

namespace engine {
class Skeleton;
}

struct RigAnim {
  DESCRIBED(RigAnim)
  std::string animName;
  int track = 0;
  bool loop = false;
  float loopDuration = 0;  // seconds until the next one, for one that loops
};

// Plays the animations of a figure one after the other: flags, windmills, decorations.
class PlayRigAnimation : public engine::Component {
  DESCRIBED(PlayRigAnimation)

  bool playOnStart = true;
  engine::Ref<engine::Skeleton> skeletonAnimation;
  std::vector<RigAnim> rigAnims;

  void onStarted() override;
  void OnPlayAnim();
  void PlayAnim(const std::string& animName, int track, bool loop);
  float getTimeAnim(const std::string& animName) const;  // seconds; 0 when there is none

 private:
  engine::Routine PlayAll();

  engine::RoutineHandle playing;
};
