#pragma once

#include <memory>
#include <string>
#include <vector>

#include "battle/units/HeldFlag.h"
#include "battle/units/ICanTakeDamage.h"
#include "engine/Component.h"
#include "engine/Layers.h"
#include "engine/Signal.h"
#include "framework/DetectQuality.h"
#include "records/enums/Battle.h"
#include "records/enums/Units.h"
#include "records/saved/DataUnit.h"
#include "records/Stats.h"

class BarCharacter;
class BaseAttack;
class BaseController;
class BaseDroneTank;
class BaseHiddenStats;
class CharacterDeath;

namespace engine {
class Body;
class Skeleton;
class SkeletonEntry;
}

using BehaviourMap = engine::OrderedMap<EHiddenSkill, std::vector<engine::Ref<BaseHiddenStats>>>;
using TrackEntryRef = std::shared_ptr<engine::SkeletonEntry>;

// How hard a hit looks: one of a chatter of small ones, a shot of the gun, or a critical one.
enum class Blow : std::uint8_t { Small, Usual, Heavy };

// Every fighting unit of a battle: tanks, bosses, drones, planes, towers and what can be destroyed. It owns the unit's
// numbers, its skills and its life from set-up to death. `Initialized` is the one way in; whoever spawns a unit gives
// it a Stats record of its own, since the battle changes it.
class BaseCharacter : public engine::Component, public ICanTakeDamage, public HasQuality {
  DESCRIBED(BaseCharacter)

  // ---- Authored on the unit's template. What it doesn't name is found among its children.
  engine::Ref<engine::Body> RbBody;  // the hull
  float moveSpeed = 20;
  engine::Ref<engine::Skeleton> skeletonAnimation;
  std::vector<engine::Ref<BaseAttack>> skillCf;             // normal skills
  std::vector<engine::Ref<BaseAttack>> autoSkillCf;         // they fire by themselves
  std::vector<engine::Ref<BaseAttack>> specialSkillConfig;  // only the first is ever fired
  bool isRandom = false;                                    // normal skills are drawn, not taken in turn
  engine::Ref<BarCharacter> barCharacter;
  engine::Ref<CharacterDeath> characterDeath;
  engine::Ref<engine::Object> ObjRig;  // these three are hidden at death
  engine::Ref<engine::Object> ObjWheels;
  engine::Ref<engine::Object> ObjHPBar;
  engine::Ref<engine::Object> PointTarget;         // where texts appear and aims point
  engine::Ref<engine::Object> ContainHiddenStats;  // made when it is missing
  float spawnTime = 1;                             // seconds left in which it can't be hurt
  float actionTime = 1;                            // seconds left before it moves
  bool trueStrike = false;
  bool pureDamage = false;
  std::string roarSound;  // as a boss shows himself; without one it is that of his special skill

  // ---- Who it is
  DataUnitRef Data;
  std::shared_ptr<Stats> stats;
  ETeam Team = ETeam::Friendly;
  int DicMove = 1;          // +1 faces right, -1 left, 0 stands on a tower
  bool isSummoned = false;  // by a unit whose type it bears, so its wounds and its death must not count as his
  engine::Ref<BaseController> baseController;
  engine::Ref<BaseDroneTank> baseDroneTank;
  engine::LayerMask layerTarget;  // what its attacks hit
  engine::LayerMask layerDetect;  // the other side's bodies

  // ---- Skills
  int indexAttack = 0;  // of the next normal skill
  int turnAttack = 0;
  float lastTimeAttack = 0;
  float delayAttack = 0;
  float lastTimeSkill = 0;
  float timeReleaseShoot = 0;  // how long the fire button was held at its last release
  int currentShoot2Crit = 1;
  int currentShoot2Dodge = 1;
  int currentShoot2Kill = 1;

  // ---- Life
  bool IsDeath = false;
  bool IsFreeze = false;  // stands in place, never moves
  HeldFlag IsUndying;     // takes no damage at all
  HeldFlag IsReflectDamage;
  float ImmortalDuration = 0;  // above 0 a death is refused
  bool BeImmortal = false;     // a death has been refused
  float DmgReduce = 1;         // factor on incoming damage
  float LifeSteal = 0;         // part of the dealt damage that heals
  bool reincarnation = false;  // it revives at its next death
  bool onReincarnation = false;
  bool isReincarnation = false;  // it has revived already, or isn't allowed to
  float timeReincarnation1 = 2;
  float timeReincarnation2 = 3.85f;
  HeldFlag isSlow, isStun, isRoot;
  HeldFlag IsCleanse;  // nothing slows, roots or stuns it
  bool Fallback = false;

  // ---- Movement
  float horizontalMove = 0;  // -1, 0 or 1
  float moveRate = 1;
  float moveForwardRate = 1;
  float moveBackwardRate = 0.9f;
  float slowPercent = 1;
  float baseSlowPercent = 1;
  float slowedPercent = 1;   // what `slowPercent` is while it is slowed,
  float hurriedPercent = 0;  // and while it hurries; 0 when it doesn't

  // ---- Hidden stats
  BehaviourMap DicBaseHiddenStats;
  BehaviourMap DicHiddenStatsDebuff;  // put on it by enemy shots

  // ---- Events
  engine::Signal<> actionSetHealth;  // after every assignment of the health
  engine::Signal<> OnActionDeath;
  engine::Signal<> OnDeath;  // emptied when it is raised: bind it again after a respawn
  engine::Signal<> OnSwitchPhase2;
  static engine::Signal<ETeam, RES_type, int>& OnTakeDame();

  int CurrentHealth() const { return _currentHealth; }
  void CurrentHealth(int value);  // raises actionSetHealth

  void onCreated() override { FindParts(); }

  // ---- Set-up. A revival or a new stage repeats it; it starts from what the template says every time.
  virtual void Initialized(std::shared_ptr<Stats> unitStats, DataUnitRef dataUnit, ETeam teamId, int dicMove,
                           engine::Ref<BaseController> controller);
  virtual void Respawn();
  virtual void InitCBAttack();
  virtual void InitParts() {}
  virtual void InitVFXTank() {}
  virtual void SetLayerTarget(ETeam team);
  virtual void SetLayerDetect(ETeam team);
  virtual void SetAllLayer(ETeam team);
  virtual void InitStats(std::shared_ptr<Stats> unitStats) { stats = std::move(unitStats); }
  virtual void InitSkill();
  virtual void InitController(engine::Ref<BaseController> controller);
  virtual std::string_view DefaultBrain() const { return "AICharacter"; }  // for a unit that comes without one
  void SetQuality(EQuality quality) override;
  virtual void SetGravityScale(float factor) { (void)factor; }
  virtual float GetIntroDuration() { return 2; }  // seconds in which a boss shows itself
  virtual void SpawnDrone() {}
  virtual void ModifyStats(const ModifyRate& rate);
  void InitRate();
  void InstanHiddenStats(const HiddenStatsMap& map);
  void HideSlots();
  void SetLayerOnDeath();
  void CharacterScale(float scale);
  void InitFreezeUnit();
  void SpeedUp(float rate);  // once nothing holds it any more
  void SpeedDown() { SpeedUp(0); }
  void SetPace(float pace);   // a factor, to which it returns after a stun, a root or a slow
  void RefreshSlowPercent();  // after one of these has begun or ended
  // Takes back what effects have changed, and removes them.
  void EndHiddenStats();
  // A unit that has turned into this one hands over what works on it. It runs on from this one's set-up.
  void InheritHiddenStats(BaseCharacter& former);

  // ---- Damage and death
  void TakeDamage(int damage, engine::Vec2 direction, float knockBack, bool isDps) override;
  std::optional<DataCBAttack> TakeDamage(ProjectileInfor& infor, engine::Vec2 direction, float knockBack,
                                         bool isDps) override;
  void TakeEffectDamage(float, float, int) override {}
  bool CanTakeDamage() override;
  bool CanAbsorbDamage() override { return false; }
  virtual void OnCBProjectile(const std::optional<DataCBAttack>& result);
  // Negative damage heals. The two durations are the seconds that the health bar and its trail take to follow.
  virtual void UpdateHealth(int damage, bool isDps, float barDuration, float trailDuration);
  virtual void Death(bool destroyOnDeath, int stateDeath);
  virtual void PlaySfxDeath();
  virtual void OnImmortal() {}
  // Armour and shields lie over `DmgReduce`, and over each other, while their skill holds them.
  void HoldDmgReduce(const BaseAttack& skill, float factor);
  void ReleaseDmgReduce(const BaseAttack& skill);
  float DmgTaken() const;
  void SetHealth(int health);
  void SetCurrentHealth(int health);
  void OnDeathImmediatly(bool callBack);  // it leaves without a sound: off the screen, or in its own blast
  void OnReincarnation();
  void InitReincarnation() { reincarnation = !isReincarnation; }
  static void KnockBack(engine::Body& body, engine::Vec2 direction, float force);
  // With another gravity for a while, which keeps the body from being turned over.
  static void KnockBack(engine::Body& body, engine::Vec2 direction, float force, float gravityScale, float duration);
  void ShowHealed(int amount) const;
  // It lights up, is thrown back and screws up its face.
  void Flinch(Blow blow, engine::Vec2 direction);
  void CheckReflectDamage(const ProjectileInfor& infor, int damage);
  void StartReflectDameByTime(float seconds);  // -1: as long as its own effect says
  void OnTakeEffectAttack(const HiddenStatsMap& map);

  // ---- Skills and animation
  virtual void AttackInitialized();
  virtual void OnIdle();
  virtual void Attack(int evolutionLevel);
  virtual void OnTankShoot() {}
  virtual void OnHoldAttack();
  virtual void OnReleaseAttack(float releaseTime) { timeReleaseShoot = releaseTime; }
  virtual void OnAnimStun();
  void Roar();  // as for its special skill, but nothing is fired
  void OnAutoSkill(int index);
  void SpecialSkill();
  bool IsGunReady() const;  // it has reloaded, and the last recoil is over
  bool SpecialSkillReady() const;
  bool hasAutoSkill() const { return !autoSkillCf.empty(); }
  bool hasSpecialSkill() const { return !specialSkillConfig.empty(); }
  float BulletReloadRate() const;
  float SpecialSKillReloadRate() const;
  ProjectileInfor SetProjectileInfo(bool pure, bool neverMisses);
  // Nothing when it can't start, or plays already.
  TrackEntryRef PlayAnimation(const std::string& animation, bool loop, float timeScale, int track,
                              bool playAfter = false);
  bool CheckAnimAvailable(const std::string& name) const;
  bool CheckSkinAvailable(const std::string& name) const;

  // ---- Drone and the faction's class skill
  static constexpr float SkillClassDelay = 20;  // seconds
  bool HasDrone() const { return bool(baseDroneTank); }
  void DroneShoot();
  float SpecialDroneReloadRate() const;
  void InstanceHiddenStatsSkillClass();
  float ReloadSkillClass() const;

  // ---- What hidden-stat behaviours adjust
  std::vector<float> GetMainRate() const;
  std::vector<float> GetSubRate() const;
  std::vector<float> GetSpecialRate() const;
  void SetMainRate(const std::vector<float>& rates);
  void SetSubRate(const std::vector<float>& rates);
  void SetSpecialRate(const std::vector<float>& rates);
  // The same call with the negative amount takes it back.
  void ChangeCooldownMain(float amount, bool isPercent);
  void ChangeCooldownSpecial(float amount, bool isPercent);
  void ChangeExplosionRange(float rate);
  void IncreaseDamage();
  void InitHiddenStats();
  void ActiveHiddenStatsFirst();
  // Hands `action` each effect of a kind that isn't waiting for `unit` to lose health, and `actionCB` the seconds of
  // those that have a time. `isMe` says whether `unit` is the one that has the effects, or its target.
  static void RegisterHiddenStats(const HiddenStatsMap& effects, EHiddenSkill kind, const BaseCharacter& unit,
                                  bool isMe, const std::function<void(const HiddenStats&)>& action,
                                  const std::function<void(float)>& actionCB = nullptr);

  // ---- Movement; a tank fills these in
  virtual void Movement() {}
  virtual void InitBarrel() {}
  virtual void RbMovement() {}
  virtual void MotorMovement() {}
  virtual void MoveLeft() {}   // backward
  virtual void MoveRight() {}  // forward
  virtual void StopMove() {}
  virtual void FreezeMove() {}
  virtual void UnFreezeMove() {}
  virtual void BarrelUp() {}
  virtual void BarrelDown() {}
  virtual void BarrelStop() {}
  virtual void Balance() {}
  virtual engine::Ref<engine::Object> GetBarrel() { return nullptr; }
  virtual void TargetBarrelY(float y) { (void)y; }
  virtual void ChangeTargetBarrel(float percentY) { (void)percentY; }

 protected:
  using Skills = std::vector<engine::Ref<BaseAttack>>;
  virtual void FindParts();
  Skills AllSkills() const;
  void BindSkills(const Skills& skills, int layer);
  void BindNormalSkills(int layer, float pace);  // a factor on their cooldown
  static void ShakeCamera();

 private:
  void FindSkills();
  void ResetSkills();
  void SetRates();
  void GetHiddenStatsBullet();
  void HiddenStatsHPFirst(const HiddenStats& effect);
  void ActiveHiddenStats(HiddenStatsList& waiting);

  bool CanBeHurt();
  static Blow BlowOf(const ProjectileInfor& infor, const DataCBAttack& hit);
  int ConvertDamage(int damage, bool isDps) const;
  void LoseHealth(int damage, bool isDps, engine::Vec2 direction, float knockBack);
  int ShareOfHit(const ProjectileInfor& infor, int damage);
  int ShareOfHealth(const ProjectileInfor& infor);
  bool IsExecuted(const ProjectileInfor& infor) const;
  void ReflectDamage(const HiddenStats& hidden, const ProjectileInfor& infor, int damage);
  engine::Routine ReflectFor(float seconds);
  void OnLifeSteal(int damageDealt);
  void ShowHealth(float barDuration, float trailDuration);
  engine::Vec2 TextPlace() const;
  void BecomeWreck();
  void ShowParts(bool shown);
  void TellDeath();
  engine::Routine Revive();

  void AutoSkill(int index);
  void Fire(BaseAttack& skill, bool autoCalculateFireDir, bool pure, bool neverMisses);
  bool StartAnimation(const BaseAttack& skill, bool loop, TrackEntryRef& entry);
  float AnimationSpeed(const BaseAttack& skill) const;
  void OnEvent(engine::SkeletonEntry& entry, const std::string& event);
  void GoOn(const engine::Ref<BaseAttack>& skill, const TrackEntryRef& entry);
  engine::Routine OnMidAnimation(engine::Ref<BaseAttack> skill, TrackEntryRef entry);
  engine::Routine OnEndAnimation(engine::Ref<BaseAttack> skill);
  TrackEntryRef PlayNext(const BaseAttack& skill, const std::string& animation);
  void IdleLater(const engine::SkeletonEntry& entry);
  engine::Routine ClearTrackIfEnd(TrackEntryRef entry);
  int NextSkill();

  // Authored too.
  std::vector<std::string> hideSlots;  // skeleton slots that are emptied at set-up
  std::string eventAtatck;             // the animation event that fires the normal skill
  std::string eventSkill;              // the one that fires the special skill

  engine::Ref<BaseAttack> currentSkill, currentSpecialSkill;
  int countRandomDuplicate = 0;
  float delaySkill = 0;
  float lastTimeSkillClass = 0;

  int _currentHealth = 0;
  double lastBlow = -1, lastWince = -1;  // game time
  std::vector<std::pair<const BaseAttack*, float>> heldDmgReduce;
  bool isSwitchPhase2 = false;
  bool isRefectByTime = false;
  engine::RoutineHandle corIETurnOnRefectDamage;

  HiddenStatsList HiddenStatsUnActive;
  HiddenStatsMap DicHiddenStatsBullet;  // these ride on each shot
  BehaviourMap DicBaseHiddenStatsSkillClass;
  bool isIncreaseDamageMain = false;
  bool isIncreaseDamageSub = false;
  bool isHeir = false;  // its set-up finds effects that go on
};
