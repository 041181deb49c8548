#pragma once

#include "battle/attacks/BaseAttack.h"

class PadController;

// A shot that is gathered while the button is held and leaves when it is let go: the longer, the harder, faster and
// larger. The computer doesn't wait, and fires the weakest one.
class ChannellingAttack : public BaseAttack {
  DESCRIBED(ChannellingAttack)

  float HoldDuration = 0;            // seconds, over which the steps are spread
  std::vector<float> DmgMultiplier;  // the steps, from the shortest hold on
  std::string holdAnimation;         // shows how much has been gathered

  void InitAttack(BaseCharacter& owner, int index, float delay, int myLayer, engine::LayerMask layerTarget) override;
  engine::Routine OnShootRoutine(bool autoCalculateFireDir, ProjectileInfor infor) override;
  void onStep() override;

  float GetHoldTime() const;  // of the last shot, in seconds
  float GetDmgMultiplier() const;

 private:
  void InitChannellingAttack();
  void Interrupt() override { ShowHold(false); }
  void ShowHold(bool isHeld);

  engine::Ref<PadController> controller;
  bool isShown = false;
};
