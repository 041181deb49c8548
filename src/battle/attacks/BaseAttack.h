#pragma once

#include <functional>
#include <optional>
#include <string>
#include <tuple>
#include <vector>

#include "engine/Color.h"
#include "engine/Component.h"
#include "engine/Layers.h"
#include "engine/Template.h"
#include "records/enums/Battle.h"
#include "records/enums/Units.h"
#include "records/ProjectileInfor.h"

class BaseCharacter;
class BaseHiddenStats;
class ICanTakeDamage;
class Projectile;

namespace engine {
class Collider;
class Line;
class Particles;
}

using HitCallback = std::function<void(const std::optional<DataCBAttack>&)>;

// One skill of a unit. The unit tells it to shoot; an automatic one looks for a target by itself and tells the unit.
// A shot is a packet of the unit's numbers: the skill adds its own effects and gives every bullet a copy with its share
// of the damage. The target works out what a hit does.
class BaseAttack : public engine::Component {
  DESCRIBED(BaseAttack)

  int idAttack = 0;  // matches the skill's row in the unit database
  bool isUnlock = false;
  float delay = 0;  // cooldown in seconds
  SkillType skillType = SkillType::NORMAL;

  // How the skill and the animations of the unit's skeleton go together.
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
  int evLevel = 0;  // the evolution level whose bullet was used last, from 0; -1 for none
  engine::Ref<engine::Object> FirePoint;
  engine::Ref<engine::Object> MidlePoint;  // from FirePoint towards it is the direction of fire
  std::vector<engine::Ref<engine::Particles>> fireFx;
  std::vector<engine::Ref<engine::Object>> FXUnlockSkills;  // seen only while it is unlocked
  engine::Ref<engine::Particles> subFX;                     // at every bullet
  engine::Ref<engine::Particles> ChannellingFX;             // at the start of a shot
  engine::TemplateRef VFXTrail;                             // behind every bullet
  engine::Color color{0, 0, 0, 0};

  int totalBullet = 1;
  float dameRate = 1;
  float dameRateSplit = 1;
  float explodeRadius = 1;  // what it has above 1 is how much further the blasts of its bullets reach
  float shootDelay = 0;     // seconds between the bullets of a shot
  float firstDelay = 0;     // seconds before the first
  float speedBullet = 50;
  float rangeAttack = 10;  // of an automatic skill's search

  HiddenStatsList hiddenStatsInAttack;                    // each shot carries them
  std::vector<HiddenStatsInAttack> HiddenStatsInAttacks;  // effects that the skill gives its unit

  int shootFx = 0;        // index in the catalogue of tank shots
  std::string shotSound;  // heard in its place: the catalogue has fewer shots than there are skills
  bool isPlaySound = true;
  bool isPlaySoundFirst = false;  // at the start of a shot
  int numSFX = 1;                 // a sound at every nth bullet; 0: at the first only

  // ---- Set by the unit that it belongs to
  engine::Ref<BaseCharacter> baseCharacter;
  int index = 0;                  // in the unit's list
  engine::LayerMask layerTarget;  // what its bullets hit
  engine::LayerMask layerDetect;  // where it looks for a target
  HitCallback cbProjectile;
  engine::Ref<BaseCharacter> targetAtk;  // found by the last automatic search
  float lastTimeAutoSkill = 0;
  float delayAutoSkill = 0;
  float timeAutoSkillPass = 1000;

  // Goes back to the numbers of the template. A unit may be set up again, after a revive or for a new stage, so it
  // resets all its skills before it unlocks the first, and no change counts twice.
  virtual void ResetAttack();
  virtual void InitUnlockAttack(bool value);
  virtual void InitAttack(BaseCharacter& owner, int index, float delay, int myLayer, engine::LayerMask layerTarget);
  virtual void InitHiddenStats(float dmgRate, float explode, float delay);
  virtual void InitHiddenStatsAttack();
  virtual void InitCB(HitCallback callback) { cbProjectile = std::move(callback); }

  // Gives the shot the skill's effects and starts the routine that fires it. A skill whose bullets carry no effects
  // overrides InitHiddenStatsProjectile to do nothing.
  virtual void OnShoot(bool autoCalculateFireDir, ProjectileInfor& infor);
  virtual void InitHiddenStatsProjectile(ProjectileInfor& infor);
  virtual engine::Routine OnShootRoutine(bool autoCalculateFireDir, ProjectileInfor infor);
  virtual void OnAutoAttack();
  // Makes a bullet at the fire point, below the level's object. An empty template means the skill's own. Nothing when
  // the skill has none either.
  virtual engine::Ref<Projectile> SpawnBullet(const engine::TemplateRef& original = nullptr);
  virtual float GetRateSkill() { return 1; }
  virtual bool CanAttack();
  virtual void Attack() {}
  virtual void ChangeTotalBullet(int amount, float shootDelay);
  virtual void SetQualityVFX(EQuality quality);

  void onStep() override { OnAutoAttack(); }
  void onDisabled() override;

  void SetDefaultRate(float rate) { dameRate = rate; }
  void SetDefaulExplosion(float radius) { explodeRadius = radius; }
  void SetDefaultCoolDown(float seconds) { delay = seconds; }
  void invokeCbResult1(const std::optional<DataCBAttack>& result) const;
  int DamageBullet(float damage) const;  // each bullet's share
  engine::Vec2 DirectionBullet() const;
  void ChangeLvBullet(int evolutionLevel);
  void PlayFXChannelling();
  void PlayFXFire(int bulletIndex);
  void PlaySFXShoot();
  void PlayShotSound(bool isQuiet = false) const;
  void PlaySFXChannelling();
  float TimeAutoSkillRemain() const;  // seconds
  float PercentTimeReMain() const;    // progress of the cooldown, from 0 to 1, where 1 is ready

 protected:
  // For the volleys that sound at every bullet or never.
  static constexpr int AnyBullet = 1;

  static bool IsSoundDue(int bulletIndex, int spacing) {
    return spacing == 0 ? bulletIndex == 0 : bulletIndex % spacing == 0;
  }

  // Counts physics steps; true once `length` seconds have passed, and then it starts anew.
  static bool isTickDue(float& timer, float length);

  ProjectileInfor BulletInfor(const ProjectileInfor& shot) const;
  int OwnBullets() const;      // without those that equipment adds
  float CooldownRate() const;  // its cooldown, as a part of that in the template

  // The unit has died or is set up anew: whatever the skill has switched on ends here. Its routines, its effects on the
  // unit and what it holds of the unit's `DmgReduce` have ended already.
  virtual void Interrupt() {}

  // OnHealthSet is called at every change of the unit's health, until the skill is interrupted.
  void WatchHealth();
  virtual void OnHealthSet() {}
  float HealthShare() const;  // 0 to 1

  bool MayFireByItself() const;
  bool HasCooledDown();
  void StartCooldown();
  void FireByItself();
  void FoundTarget(const engine::Collider& collider);

  // The effects become the unit's, beside what it has of their kinds from its equipment, and the skill's own.
  void GiveToOwner(const HiddenStatsList& effects);
  // Gives the unit and the skill those effects of whose kinds the unit has none yet. The first time, it also sets the
  // skill's own to work.
  void AddHiddenStats(const HiddenStatsList& effects);
  void StartBehaviours();  // those of its own effects, on its own object
  void EndBehaviours();

  HiddenStatsMap dicHidden;
  engine::OrderedMap<EHiddenSkill, std::vector<engine::Ref<BaseHiddenStats>>> dicBaseHidden;

 private:
  void EndAll();

  // The template's values of the fields that a battle changes.
  struct Authored {
    float delay, dameRate, dameRateSplit, explodeRadius, shootDelay;
    int totalBullet;
    engine::TemplateRef bullet;
  };
  std::optional<Authored> authored;  // from the first set-up on
};
