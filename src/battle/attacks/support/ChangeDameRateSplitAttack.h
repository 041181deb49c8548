#pragma once

#include "battle/attacks/BaseAttack.h"

struct SplitBaseAttack {
  DESCRIBED(SplitBaseAttack)
  engine::Ref<BaseAttack> baseAttack;
  float splitReplace = 0;  // its new `dameRateSplit`
};

// Fires nothing, but makes other skills of its unit stronger.
class ChangeDameRateSplitAttack : public BaseAttack {
  DESCRIBED(ChangeDameRateSplitAttack)

  std::vector<SplitBaseAttack> splitBaseAttack;

  void InitAttack(BaseCharacter& owner, int index, float delay, int myLayer, engine::LayerMask layerTarget) override;
  void OnAutoAttack() override {}
};
