/*
 * Carries a skill from set-up through targeting and cooldown to its shots. Set-up begins with
 * ResetAttack, which restores the template's numbers; InitAttack then ties the skill to its unit,
 * and later calls add bonuses on top. An automatic skill searches at each step and, on finding a
 * target, starts its cooldown and tells the unit. OnShoot adds the skill's effects to the packet
 * and starts a routine, which derived skills override to spawn bullets. EndAll undoes what runs or
 * hangs on the unit, both at a reset and when the skill is disabled.
 */
#include "battle/attacks/BaseAttack.h"

#include "battle/attacks/Battlefield.h"
#include "battle/bullets/Projectile.h"
#include "battle/effects/VFXTankManager.h"
#include "battle/hiddenstats/HiddenStatsManager.h"
#include "battle/units/BaseCharacter.h"
#include "data/GameManager.h"
#include "engine/drawing/Particles.h"
#include "engine/Numbers.h"
#include "engine/physics/Physics.h"
#include "engine/Time.h"
#include "framework/audio/AudioManager.h"
#include "records/Clamped.h"
#include "records/Const.h"

using engine::Time;

DESCRIBE(BaseAttack, engine::Component, idAttack, isUnlock, delay, skillType, require, animationName, animationNameMid,
         animationNameEnd, midAnimDuration, trackIndex, isAttackByEvent, isLoop, autoCalculateFireDir, mixDuration,
         timeScale, isHoldAttack, bullet, PrebBulletEvol, FirePoint, MidlePoint, fireFx, FXUnlockSkills, subFX,
         ChannellingFX, VFXTrail, color, totalBullet, dameRate, dameRateSplit, explodeRadius, shootDelay, firstDelay,
         speedBullet, rangeAttack, hiddenStatsInAttack, HiddenStatsInAttacks, shootFx, shotSound, isPlaySound,
         isPlaySoundFirst, numSFX, PlayFXFire)

// ---- Set-up

void BaseAttack::ResetAttack() {
  // The first call stores the template's values and later ones go back to them. With a delay of 4
  // and a bonus of 1, each set-up gives 3; without the store the second would give 2.
  if (!authored) authored = Authored{delay, dameRate, dameRateSplit, explodeRadius, shootDelay, totalBullet, bullet};
  const Authored& own = *authored;
  delay = own.delay;
  dameRate = own.dameRate;
  dameRateSplit = own.dameRateSplit;
  explodeRadius = own.explodeRadius;
  shootDelay = own.shootDelay;
  totalBullet = own.totalBullet;
  bullet = own.bullet;
  EndAll();
}

void BaseAttack::onDisabled() {
  // Dropped before EndAll, so nothing that ends there can still report a hit.
  cbProjectile = nullptr;
  EndAll();
}

void BaseAttack::EndAll() {
  stopRoutines();
  EndBehaviours();
  // The first reset may come before InitAttack, when there is no unit yet.
  if (baseCharacter) {
    baseCharacter->actionSetHealth.removeAll(this);
    baseCharacter->ReleaseDmgReduce(*this);
  }
  Interrupt();
}

void BaseAttack::InitUnlockAttack(bool value) {
  isUnlock = value;
  for (const auto& part : FXUnlockSkills) {
    if (part) part->setActive(value);
  }
}

void BaseAttack::InitAttack(BaseCharacter& owner, int place, float cooldown, int myLayer, engine::LayerMask targets) {
  index = place;
  delay = cooldown;
  object().setLayer(myLayer);
  layerTarget = targets;
  baseCharacter = &owner;
  // The search looks at the side opposite the owner's, whatever `targets` says about what the
  // bullets hit.
  layerDetect = engine::LayerMask::of(owner.Team == ETeam::Friendly ? Const::Layer_Enemies : Const::Layer_Player);
  dicHidden.clear();
  battlefield::showSide(object(), targets);
}

// The values are added, not set, so a second call without a reset between them counts double: a
// radius of 1 with 0.5 becomes 1.5, then 2.
void BaseAttack::InitHiddenStats(float dmgRate, float explode, float cooldown) {
  dameRate += dmgRate;
  explodeRadius += explode;
  delay -= cooldown;
}

void BaseAttack::ChangeTotalBullet(int amount, float pause) {
  if (!bullet) return;  // a beam or a strike would only share its damage with a bullet that never flies
  totalBullet += amount;
  // A skill that spaces its bullets already keeps its own pause.
  if (shootDelay == 0) shootDelay = pause;
}

void BaseAttack::ChangeLvBullet(int evolutionLevel) {
  if (PrebBulletEvol.empty()) return;
  // Levels count from 1 and indices from 0: level 3 asks for index 2. Level 0 gives -1 and leaves
  // the bullet as it is.
  evLevel = evolutionLevel - 1;
  if (evLevel >= 0) bullet = Clamped(PrebBulletEvol, evLevel);
}

void BaseAttack::SetQualityVFX(EQuality quality) {
  // This reaches the Projectile of the bullet's template, not one in flight.
  if (bullet) bullet->get<Projectile>()->SetQuality(quality);
  const auto thin = [quality](const engine::Ref<engine::Particles>& effect) {
    if (effect) VFXTankManager::SetEmissionVFX(effect->object(), quality);
  };
  thin(subFX);
  thin(ChannellingFX);
  for (const auto& effect : fireFx) thin(effect);
}

// ---- What it does to its own unit

void BaseAttack::InitHiddenStatsAttack() {
  if (!baseCharacter || !baseCharacter->stats) return;
  for (const HiddenStatsInAttack& given : HiddenStatsInAttacks) {
    if (!given.OnShoot) AddHiddenStats(given.HiddenStats);
  }
}

void BaseAttack::AddHiddenStats(const HiddenStatsList& effects) {
  for (const HiddenStatsRef& effect : effects) {
    // GiveToOwner enters the kind at once, so of two effects of one kind in the same list the
    // second is passed over too.
    if (!baseCharacter->stats->DicHiddenStats.contains(effect->hiddenType)) GiveToOwner({effect});
  }
  if (dicBaseHidden.empty()) StartBehaviours();
}

void BaseAttack::GiveToOwner(const HiddenStatsList& effects) {
  for (const HiddenStatsRef& effect : effects) {
    if (!effect) continue;
    // The skill keeps just the latest effect of a kind, while the unit's list gathers them.
    dicHidden[effect->hiddenType] = {effect};
    HiddenStatsList& known = baseCharacter->stats->DicHiddenStats[effect->hiddenType];
    if (!std::ranges::count(known, effect)) known.push_back(effect);  // a new set-up gives it again
  }
}

void BaseAttack::StartBehaviours() {
  if (dicHidden.empty()) return;
  dicBaseHidden = HiddenStatsManager::Instance()->InstanHiddenStats(dicHidden, *baseCharacter, object());
}

void BaseAttack::EndBehaviours() {
  for (const auto& [kind, behaviours] : dicBaseHidden) {
    for (const auto& behaviour : behaviours) {
      if (!behaviour) continue;
      if (behaviour->owner) behaviour->OnEndHiddenStats();
      // The visual is an object of its own and is reached through the behaviour, so it goes first.
      if (behaviour->VFX_Visual) behaviour->VFX_Visual->object().destroy();
      object().remove(*behaviour);
    }
  }
  dicBaseHidden.clear();
}

void BaseAttack::WatchHealth() {
  // Removing first keeps a second call from registering twice, which would run OnHealthSet twice
  // for one change.
  baseCharacter->actionSetHealth.removeAll(this);
  baseCharacter->actionSetHealth.add(this, &BaseAttack::OnHealthSet);
}

float BaseAttack::HealthShare() const {
  // The casts keep the fraction: 50 of 200 gives 0.25.
  return static_cast<float>(baseCharacter->CurrentHealth()) / static_cast<float>(baseCharacter->stats->health);
}

// ---- Firing by itself

void BaseAttack::OnAutoAttack() {
  if (!MayFireByItself()) return;
  // HasCooledDown also refreshes timeAutoSkillPass, which the two progress getters read. The
  // circle search comes last, so a skill that is still cooling down doesn't pay for it.
  if (GameManager::Instance()->subState == SubState::INTROBOSS || !HasCooledDown()) return;
  const auto found = engine::Physics::firstInCircle(object().position(), rangeAttack, layerDetect);
  if (found) FoundTarget(*found);
}

bool BaseAttack::MayFireByItself() const {
  if (!isUnlock || skillType != SkillType::AUTO || !baseCharacter || battlefield::isOver()) return false;
  if (baseCharacter->IsDeath || battlefield::isPassed(*baseCharacter)) return false;
  // A stun stops the skill unless the unit is also rooted; a rooted unit goes on firing.
  return !baseCharacter->isStun || baseCharacter->isRoot;
}

bool BaseAttack::HasCooledDown() {
  timeAutoSkillPass = Time::now() - lastTimeAutoSkill;
  return timeAutoSkillPass >= delayAutoSkill;
}

void BaseAttack::FoundTarget(const engine::Collider& collider) {
  const auto target = battlefield::targetOf(collider);
  // Leaving before FireByItself starts no cooldown, so the next step searches again.
  if (!target || !target->CanTakeDamage()) return;
  targetAtk = collider.object().getAbove<BaseCharacter>();
  FireByItself();
}

void BaseAttack::StartCooldown() {
  lastTimeAutoSkill = Time::now();
  // The length is copied, so HasCooledDown measures a running cooldown by the delay it started
  // with.
  delayAutoSkill = delay;
}

void BaseAttack::FireByItself() {
  StartCooldown();
  baseCharacter->OnAutoSkill(index);
}

bool BaseAttack::isTickDue(float& timer, float length) {
  // The timer is tested before it grows. With steps of 0.25 and a length of 0.5, two calls raise
  // it to 0.5 and the third returns true and sets it to 0.
  const bool isDue = timer >= length;
  timer = isDue ? 0 : timer + Time::step();
  return isDue;
}

float BaseAttack::TimeAutoSkillRemain() const {
  return std::max(0.0f, delay - timeAutoSkillPass);
}
float BaseAttack::PercentTimeReMain() const {
  return delay > 0 ? std::min(1.0f, timeAutoSkillPass / delay) : 1;
}

// ---- A shot

void BaseAttack::OnShoot(bool autoCalculateFireDir, ProjectileInfor& infor) {
  InitHiddenStatsProjectile(infor);
  // The effects go into the caller's packet, but the routine takes its own copy, because it runs
  // on after this call has returned.
  start(OnShootRoutine(autoCalculateFireDir, infor));
}

engine::Routine BaseAttack::OnShootRoutine(bool, ProjectileInfor) {
  co_await engine::Seconds(firstDelay);
}

// Adds the skill's effects to the shot, and stops at the first of a kind that the shot carries already.
void BaseAttack::InitHiddenStatsProjectile(ProjectileInfor& infor) {
  for (const HiddenStatsRef& effect : hiddenStatsInAttack) {
    // If the shot carries the first effect's kind, the second isn't added either, even when its
    // kind is new.
    if (infor.DicHiddenStats.contains(effect->hiddenType)) return;
    if (effect->conditionType == EHiddenSkillCondition::None) infor.DicHiddenStats[effect->hiddenType] = {effect};
  }
}

engine::Ref<Projectile> BaseAttack::SpawnBullet(const engine::TemplateRef& original) {
  const engine::TemplateRef& chosen = original ? original : bullet;
  if (!chosen) return nullptr;
  const auto spawned = battlefield::spawn(chosen, FirePoint->position(), FirePoint->rotation())->get<Projectile>();
  spawned->VFXTrail = VFXTrail;
  spawned->color = color;
  return spawned;
}

bool BaseAttack::CanAttack() {
  return !baseCharacter || !baseCharacter->IsDeath;
}

void BaseAttack::invokeCbResult1(const std::optional<DataCBAttack>& result) const {
  if (cbProjectile) cbProjectile(result);
}

int BaseAttack::DamageBullet(float damage) const {
  // Also keeps the division below from a zero count.
  if (totalBullet < 1) return 0;
  // A rate of 1.5 on 100 damage with a split of 1 and 3 bullets gives 50 each.
  return engine::toInt(dameRate * damage * dameRateSplit / static_cast<float>(totalBullet));
}

ProjectileInfor BaseAttack::BulletInfor(const ProjectileInfor& shot) const {
  ProjectileInfor own = shot;
  // The packet of the shot keeps its full damage. Pass that one in, not a bullet's, or the damage
  // is shared out twice.
  own.damage = DamageBullet(static_cast<float>(shot.damage));
  return own;
}

int BaseAttack::OwnBullets() const {
  return authored ? authored->totalBullet : totalBullet;
}

float BaseAttack::CooldownRate() const {
  const float own = authored ? authored->delay : delay;
  // A template delay of 4 cut to 3 gives 0.75.
  return own > 0 ? delay / own : 1;
}

engine::Vec2 BaseAttack::DirectionBullet() const {
  return (MidlePoint->position() - FirePoint->position()).normalized();
}

// ---- Effects and sounds

void BaseAttack::PlayFXChannelling() {
  battlefield::play(ChannellingFX);
  PlaySFXChannelling();
}

void BaseAttack::PlaySFXChannelling() {
  if (isPlaySoundFirst) PlayShotSound();
}

void BaseAttack::PlayFXFire(int bulletIndex) {
  battlefield::play(subFX);
  // With a spacing of 3, bullets 0, 3 and 6 sound.
  if (IsSoundDue(bulletIndex, numSFX)) PlaySFXShoot();
}

void BaseAttack::PlaySFXShoot() {
  if (!isPlaySound) return;
  PlayShotSound(skillType == SkillType::AUTO && baseCharacter && baseCharacter->Team == ETeam::Friendly);
}

void BaseAttack::PlayShotSound(bool isQuiet) const {
  const auto audio = AudioManager::Instance();
  if (!audio) return;
  const auto shot = isQuiet ? AudioManager::Shot::Quiet : AudioManager::Shot::Loud;
  shotSound.empty() ? audio->PlayShootFx(shootFx, shot) : audio->PlayShootFx(shotSound, shot);
}
