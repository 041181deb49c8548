#pragma once

#include "battle/attacks/BaseAttack.h"

// Mends its own side. When a friend is near, an aura heals all in a box around the unit for a while; and whenever the
// skill is ready, the unit heals itself. `ChannellingFX` is the aura, `subFX` is copied onto whoever is healed.
class HealAroundAttack : public BaseAttack {
  DESCRIBED(HealAroundAttack)

  engine::Vec2 sizeDetect{1, 1};
  float timeHeal = 0;       // seconds of the aura
  float deltaTimeHeal = 0;  // seconds between two of its heals
  float percentHeal = 0;    // the part of a unit's whole health that one heal gives

  void InitAttack(BaseCharacter& owner, int index, float delay, int myLayer, engine::LayerMask layerTarget) override;
  void OnShoot(bool autoCalculateFireDir, ProjectileInfor& infor) override;
  void OnAutoAttack() override;
  void onStep() override;

 private:
  void Interrupt() override { SetStatusPtcHeal(false); }
  void SetStatusPtcHeal(bool isOn);
  void HealForMe();
  void Heal();
  void HealHP(BaseCharacter& unit, bool checkMe);  // true: no effect on its own unit, which stands in the aura
  void SpawnFX(BaseCharacter& unit) const;

  bool isHeal = false;  // the aura is on
  float timeCount = 0;
  float deltaTimeCount = 0;
  float countHealMe = 0;
  std::vector<engine::Ref<BaseCharacter>> listbaseChar;  // healed in this tick
};
