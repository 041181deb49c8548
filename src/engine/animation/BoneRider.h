#pragma once

#include "engine/animation/Skeleton.h"

namespace engine {

// Keeps its object on a bone of the skeleton beside it or above, or of the one that is named: a muzzle, a flame, a
// flag.
class BoneRider final : public Component {
  DESCRIBED(BoneRider)

  std::string bone;
  Ref<Skeleton> skeleton;
  bool turns = true;  // or it only goes where the bone goes

  void onEnabled() override;
  void onDisabled() override;

 private:
  friend class Skeleton;
  void ride();
};

}
