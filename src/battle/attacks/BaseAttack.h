#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "battle/attacks/ProjectileInfor.h"
#include "battle/units/ICanTakeDamage.h"
#include "engine/Color.h"
#include "engine/Component.h"
#include "engine/Layers.h"
#include "engine/Template.h"
#include "records/Battle.h"
#include "records/Units.h"

class BaseCharacter;
class BaseHiddenStats;
class Projectile;

namespace engine {
class Particles;
}

using HitCallback = std::function<void(const std::optional<DataCBAttack>&)>;

// One skill of a unit. The unit tells it to shoot; an automatic one looks for a target and tells the unit. Its
// authored numbers stay as they are: what a battle changes is derived from them at each binding, so that a unit that
// revives starts afresh.
class BaseAttack : public engine::Component {
  DESCRIBED(BaseAttack)

  int idAttack = 0;  // matches the skill's row in the unit database
  bool isUnlock = false;
  float delay = 0;  // cooldown in seconds
  SkillType skillType = SkillType::NORMAL;

  // How the unit's skeleton goes with it.
  RequireAttack require = RequireAttack::NONE;
  std::string animationName;  // empty: it fires at once
  std::string animationNameMid;
  std::string animationNameEnd;
  float midAnimDuration = 0;
  int trackIndex = 0;
  bool isAttackByEvent = true;  // fires at the animation's event, not at its start
  bool isLoop = false;
  bool autoCalculateFireDir = false;
  float mixDuration = 0;
  float timeScale = 1;
  bool isHoldAttack = false;  // the cooldown doesn't start while the button is held

  engine::TemplateRef bullet;
  std::vector<engine::TemplateRef> PrebBulletEvol;  // by evolution level
  int evLevel = 0;
  engine::Ref<engine::Object> FirePoint;
  engine::Ref<engine::Object> MidlePoint;  // with FirePoint, the direction of fire
  std::vector<engine::Ref<engine::Particles>> fireFx;
  std::vector<engine::Ref<engine::Object>> FXUnlockSkills;
  engine::Ref<engine::Particles> subFX;
  engine::Ref<engine::Particles> ChannellingFX;
  engine::TemplateRef VFXTrail;
  engine::Color color{0, 0, 0, 0};

  int totalBullet = 1;
  float dameRate = 1;
  float dameRateSplit = 1;
  float explodeRadius = 1;
  float shootDelay = 0;  // seconds between the bullets of a shot
  float firstDelay = 0;
  float speedBullet = 50;
  float rangeAttack = 10;  // of an automatic skill's search

  HiddenStatsList hiddenStatsInAttack;  // each shot carries them
  std::vector<HiddenStatsInAttack> HiddenStatsInAttacks;

  int shootFx = 0;  // index in the catalogue of tank shots
  bool isPlaySound = true;
  bool isPlaySoundFirst = false;
  int numSFX = 1;  // a sound at every nth bullet; 0: at the first only

  // ---- Set by the unit that it belongs to
  engine::Ref<BaseCharacter> baseCharacter;
  int index = 0;
  engine::LayerMask layerTarget;
  engine::LayerMask layerDetect;
  HitCallback cbProjectile;
  engine::Ref<BaseCharacter> targetAtk;  // found by the last automatic search
  float lastTimeAutoSkill = 0;
  float delayAutoSkill = 0;
  float timeAutoSkillPass = 1000;

  virtual void InitAttack(BaseCharacter& owner, int index, float delay, int myLayer, engine::LayerMask layerTarget);
  virtual void InitHiddenStats(float dmgRate, float explode, float delay);
  virtual void InitUnlockAttack(bool value);
  virtual void OnShoot(bool autoCalculateFireDir, ProjectileInfor& infor);
  virtual void InitHiddenStatsProjectile(ProjectileInfor& infor);
  virtual void InitHiddenStatsAttack();
  virtual engine::Routine OnShootRoutine(bool autoCalculateFireDir, ProjectileInfor infor);
  void onStep() override { OnAutoAttack(); }
  virtual void OnAutoAttack();
  virtual engine::Ref<Projectile> SpawnBullet(const engine::TemplateRef& original = nullptr);
  virtual void InitCB(HitCallback callback) { cbProjectile = std::move(callback); }
  virtual float GetRateSkill() { return 1; }
  virtual bool CanAttack();
  virtual void Attack() {}
  virtual void ChangeTotalBullet(int amount, float shootDelay);
  virtual void SetQualityVFX(EQuality quality);
  void onDisabled() override { cbProjectile = nullptr; }

  void invokeCbResult1(const std::optional<DataCBAttack>& result) const;
  int DamageBullet(float damage) const;
  engine::Vec2 DirectionBullet() const;
  void ChangeLvBullet(int evolutionLevel);
  void PlayFXChannelling();
  void PlayFXFire(int bulletIndex);
  void PlaySFXShoot();
  void PlaySFXChannelling();
  float TimeAutoSkillRemain() const;
  float PercentTimeReMain() const;

 protected:
  HiddenStatsMap dicHidden;
};
