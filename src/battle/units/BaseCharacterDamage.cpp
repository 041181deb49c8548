// Hits, from the shot that lands to the death of the unit, and what the shooter gets by them.
#include "battle/attacks/Battlefield.h"
#include "battle/effects/UnitGroup.h"
#include "battle/hiddenstats/HiddenStatsManager.h"
#include "battle/units/BarCharacter.h"
#include "battle/units/BaseCharacter.h"
#include "battle/units/CharacterDeath.h"
#include "data/ConfigStats.h"
#include "data/GameManager.h"
#include "engine/animation/Skeleton.h"
#include "engine/drawing/Graphic.h"
#include "engine/Log.h"
#include "engine/Numbers.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/Random.h"
#include "engine/Text.h"
#include "engine/Time.h"
#include "framework/audio/AudioManager.h"
#include "widgets/tanks/Mood.h"

using engine::toInt;
using engine::Vec2;

namespace {

constexpr float TrailDelay = 1;        // seconds in which the bar's trail follows the health
constexpr float WreckLifetime = 5;     // seconds until a dead unit's object goes
constexpr int ExecutionNumber = 9999;  // shown when a shot kills outright

// Beside the sound of the shot, which tells who has fired: that it was the player who was hit, or that he has hit well.
void soundBlow(const BaseCharacter& unit, Blow blow) {
  const auto player = battlefield::player();
  if (!player) return;
  if (player.get() == &unit) {
    AudioManager::Instance()->PlayMoment("Battle/dent");
  } else if (blow == Blow::Heavy && unit.Team != player->Team) {
    AudioManager::Instance()->PlayMoment("Battle/smash");
  }
}

}

engine::Signal<ETeam, RES_type, int>& BaseCharacter::OnTakeDame() {
  static engine::PerRun<engine::Signal<ETeam, RES_type, int>> signal;
  return *signal;
}

// ---- Hits

bool BaseCharacter::CanTakeDamage() {
  return spawnTime <= 0 && !onReincarnation && !IsDeath;
}

bool BaseCharacter::CanBeHurt() {
  return GameManager::Instance()->gameState == GameState::PLAYING && !IsUndying && spawnTime <= 0 && !onReincarnation &&
         !IsDeath;
}

std::optional<DataCBAttack> BaseCharacter::TakeDamage(ProjectileInfor& infor, Vec2 direction, float knockBack,
                                                      bool isDps) {
  if (!CanBeHurt()) return std::nullopt;

  infor.currentShoot2Dodge = currentShoot2Dodge;
  DataCBAttack hit = ConfigStats::CalculatorDamage(*stats, infor);
  int damage = ConvertDamage(toInt(DmgTaken() * static_cast<float>(hit.DamageDeal)), isDps);
  // After a dodge the next shot can't miss; from then on it gets likelier with every hit.
  currentShoot2Dodge = hit.IsMiss ? 0 : currentShoot2Dodge + 1;
  if (barCharacter) {
    hit.IsMiss ? barCharacter->ActiveMissMessage(TextPlace())
               : barCharacter->ActiveCritMessage(damage, hit.IsCrit, TextPlace());
  }

  int trueDamage = hit.IsMiss ? 0 : ShareOfHit(infor, damage);
  if (IsExecuted(infor)) {
    damage = _currentHealth;
    if (barCharacter) barCharacter->ActiveTrueDamageMessage(ExecutionNumber, false, TextPlace());
  }
  if (!hit.IsMiss) trueDamage = engine::addSaturated(trueDamage, ShareOfHealth(infor));
  hit.DamageDeal = engine::addSaturated(damage, trueDamage);

  ActiveHiddenStats(HiddenStatsUnActive);
  if (IsReflectDamage) {
    for (const HiddenStatsRef& reflection : stats->DicHiddenStats[EHiddenSkill::ReflectTrueDame])
      ReflectDamage(*reflection, infor, damage);
  }
  OnTakeEffectAttack(infor.DicHiddenStats);
  LoseHealth(hit.DamageDeal, isDps, direction, knockBack);
  if (!hit.IsMiss) Flinch(isDps ? Blow::Small : BlowOf(infor, hit), direction);
  return hit;
}

void BaseCharacter::TakeDamage(int damage, Vec2 direction, float knockBack, bool isDps) {
  if (!CanBeHurt()) return;
  const int taken = ConvertDamage(toInt(DmgTaken() * static_cast<float>(damage)), isDps);
  if (barCharacter) barCharacter->ActiveCritMessage(taken, false, TextPlace());
  LoseHealth(taken, isDps, direction, knockBack);
  if (taken > 0) Flinch(isDps ? Blow::Small : Blow::Usual, direction);
}

// A skill that fires by itself does less than half of what the gun does.
Blow BaseCharacter::BlowOf(const ProjectileInfor& infor, const DataCBAttack& hit) {
  if (hit.IsCrit) return Blow::Heavy;
  return infor.Owner && infor.damage < infor.Owner->stats->damage / 2 ? Blow::Small : Blow::Usual;
}

void BaseCharacter::Flinch(Blow blow, Vec2 direction) {
  constexpr int Track = 8;  // above those of all skills, and of the mood
  constexpr engine::Color Hurt{1, 0.45f, 0.35f}, Struck;
  if (IsDeath || !skeletonAnimation) return;
  // A boss who is hit again and again would flicker in white and never open its eyes, and nobody could see its face.
  constexpr double Pause = 0.5, EyesOpen = 1;  // seconds
  const double now = engine::Time::now();
  const bool isDim = blow == Blow::Small || now < lastBlow + Pause;
  const float brightness = isDim ? 0.35f : blow == Blow::Usual ? 0.75f : 1;
  skeletonAnimation->flash((Team == ETeam::Friendly ? Hurt : Struck).faded(brightness));
  if (blow == Blow::Small) return;
  if (!isDim) soundBlow(*this, blow);
  lastBlow = now;
  if (now >= lastWince + EyesOpen) {
    lastWince = now;
    ShowMood(*skeletonAnimation, Mood::Hurt);
  }
  if (const auto whole = object().get<UnitGroup>(); whole && direction.x != 0)
    whole->ThrowBack(std::copysign(blow == Blow::Heavy ? 1.2f : 0.6f, direction.x));
  if (isStun || !CheckAnimAvailable("Hit")) return;
  if (const auto entry = PlayAnimation(blow == Blow::Heavy ? "Reel" : "Hit", false, 1, Track))
    start(ClearTrackIfEnd(entry));
}

void BaseCharacter::HoldDmgReduce(const BaseAttack& skill, float factor) {
  ReleaseDmgReduce(skill);
  heldDmgReduce.emplace_back(&skill, factor);
}

void BaseCharacter::ReleaseDmgReduce(const BaseAttack& skill) {
  std::erase_if(heldDmgReduce, [&skill](const auto& held) { return held.first == &skill; });
}

float BaseCharacter::DmgTaken() const {
  float taken = DmgReduce;
  for (const auto& [skill, factor] : heldDmgReduce) taken *= factor;
  return taken;
}

void BaseCharacter::LoseHealth(int damage, bool isDps, Vec2 direction, float knockBack) {
  UpdateHealth(damage, isDps, 0, TrailDelay);
  if (knockBack != 0) KnockBack(*RbBody, direction, knockBack);
  if (!isSwitchPhase2 && _currentHealth < static_cast<float>(stats->health) * 0.5f) {
    isSwitchPhase2 = true;
    OnSwitchPhase2();
  }
}

// Extra damage as a share of the hit, which armour doesn't lessen again.
int BaseCharacter::ShareOfHit(const ProjectileInfor& infor, int damage) {
  const auto* const effect = ConfigStats::FirstOf(infor.DicHiddenStats, EHiddenSkill::TrueDame_ToTalDame);
  if (!effect) return 0;
  const int share = ConfigStats::GetTrueDamage(static_cast<float>(damage), effect->amount, effect->conditionRate);
  if (barCharacter) barCharacter->ActiveTrueDamageMessage(share, false, TextPlace());
  return share;
}

// Extra damage as a share of this unit's full health; bosses lose a different share than plain enemies.
int BaseCharacter::ShareOfHealth(const ProjectileInfor& infor) {
  const auto* const effect = ConfigStats::FirstOf(infor.DicHiddenStats, EHiddenSkill::TrueDame_HpEnemyNBoss);
  const bool isBoss = Data->type.resType == RES_type::Char_Boss;
  if (!effect || (!isBoss && Data->type.resType != RES_type::Char_Enemy)) return 0;
  const int share = ConfigStats::GetTrueDamage(static_cast<float>(stats->health),
                                               isBoss ? effect->maxAmount : effect->amount, effect->conditionRate);
  if (barCharacter) barCharacter->ActiveTrueDamageMessage(share, false, TextPlace());
  return share;
}

// Some shots finish an enemy that has little health left, even when they miss.
bool BaseCharacter::IsExecuted(const ProjectileInfor& infor) const {
  if (Data->type.resType != RES_type::Char_Enemy) return false;
  const auto* const effect = ConfigStats::FirstOf(infor.DicHiddenStats, EHiddenSkill::KillEnemyRate);
  return effect && effect->amount >= static_cast<float>(_currentHealth) / static_cast<float>(stats->health) &&
         engine::Random::shared().fraction(0, 1) <= effect->conditionRate;
}

// A split bar counts hits: each costs the same share, whatever it would have done. What burns or beams on is no hit.
int BaseCharacter::ConvertDamage(int damage, bool isDps) const {
  if (isDps || !barCharacter || barCharacter->barType == HPBarType::NORMAL) return damage;
  const int hits = barCharacter->HitCount;
  if (hits == 0) return 0;
  const int share = engine::divide(stats->health, hits);
  return share * hits < stats->health ? share + 1 : share;  // or the rest would ask for one hit more
}

void BaseCharacter::KnockBack(engine::Body& body, Vec2 direction, float force) {
  body.addImpulse(direction.normalized() * force);
}

void BaseCharacter::KnockBack(engine::Body& body, Vec2 direction, float force, float gravityScale, float duration) {
  KnockBack(body, direction, force);
  battlefield::weighDown(body, gravityScale, duration);
}

void BaseCharacter::ShowHealed(int amount) const {
  if (barCharacter) barCharacter->ActiveHpRegen(amount, TextPlace());
}

Vec2 BaseCharacter::TextPlace() const {
  return PointTarget ? PointTarget->position() : object().position();
}

// ---- Health

void BaseCharacter::CurrentHealth(int value) {
  _currentHealth = value;
  actionSetHealth();
}

// Whoever watches the health hears of it twice: as the hit or the cure has left it, which may be less than nothing or
// more than all, and as it then counts.
void BaseCharacter::SetCurrentHealth(int health) {
  CurrentHealth(health);
  CurrentHealth(std::clamp(health, 0, std::max(0, stats->health)));
}

void BaseCharacter::UpdateHealth(int damage, bool, float barDuration, float trailDuration) {
  if (IsDeath) return;
  if (barCharacter && barCharacter->ShieldTakes(damage)) return barCharacter->ShieldBar(damage);
  if (damage > 0 && !isSummoned) OnTakeDame()(Team, Data->type.resType, std::min(_currentHealth, damage));
  SetCurrentHealth(engine::addSaturated(_currentHealth, engine::multiplySaturated(damage, -1)));
  if (_currentHealth < 1) return Death(true, 0);
  ShowHealth(barDuration, trailDuration);
}

void BaseCharacter::SetHealth(int health) {
  SetCurrentHealth(health);
  if (_currentHealth < 1) return Death(true, 0);
  ShowHealth(0, TrailDelay);
}

void BaseCharacter::ShowHealth(float barDuration, float trailDuration) {
  if (!barCharacter) return;
  constexpr float Delay = 0.25f;
  barCharacter->HealthBar(stats->health, _currentHealth, barDuration, Delay);
  barCharacter->ShrinkBar(stats->health, _currentHealth, trailDuration, Delay);
}

// ---- What the shooter hears

void BaseCharacter::OnCBProjectile(const std::optional<DataCBAttack>& result) {
  if (!result) return;
  if (!result->IsMiss) OnLifeSteal(result->DamageDeal);
  currentShoot2Crit = result->IsCrit ? 1 : currentShoot2Crit + 1;
}

void BaseCharacter::OnLifeSteal(int damageDealt) {
  if (IsDeath || LifeSteal == 0) return;
  const int healed = toInt(LifeSteal * static_cast<float>(damageDealt));
  UpdateHealth(engine::multiplySaturated(healed, -1), false, 0, TrailDelay);
  ShowHealed(healed);
}

// ---- Effects of hits

void BaseCharacter::ActiveHiddenStats(HiddenStatsList& waiting) {
  for (std::size_t i = 0; i < waiting.size();) {
    const HiddenStatsRef effect = waiting[i];
    if (stats->DicHiddenStats.contains(effect->hiddenType)) return;
    if (effect->conditionType != EHiddenSkillCondition::Time) {
      ++i;
      continue;
    }
    stats->DicHiddenStats[effect->hiddenType] = {effect};
    waiting.erase(waiting.begin() + static_cast<std::ptrdiff_t>(i));
  }
}

void BaseCharacter::OnTakeEffectAttack(const HiddenStatsMap& map) {
  if (map.empty()) return;
  HiddenStatsManager& effects = *HiddenStatsManager::Instance();
  if (DicHiddenStatsDebuff.empty()) {
    DicHiddenStatsDebuff = effects.InstanHiddenStats(map, *this, *ContainHiddenStats);
  } else {
    effects.AddInstanHiddenStats(map, DicHiddenStatsDebuff, *this, *ContainHiddenStats);
  }
  for (const auto& [kind, records] : map) {
    // A poison may cost the ship a stage, and the set-up for the next one removes all effects.
    for (const auto& effect : HiddenStatsManager::GetBaseHiddenStats(DicHiddenStatsDebuff, kind)) {
      if (!effect || records.empty()) continue;
      effect->hiddenStats = records.front();
      effect->OnActionHiddenStats();
    }
  }
}

void BaseCharacter::ReflectDamage(const HiddenStats& hidden, const ProjectileInfor& infor, int damage) {
  const int reflected = toInt(hidden.isPercent ? hidden.amount * static_cast<float>(damage) : hidden.amount);
  engine::Log::information(engine::format("Dmg_Take_{0}_DmgReflect_{1}", damage, reflected));
  if (infor.Owner) infor.Owner->TakeDamage(reflected, {}, 0, false);
}

void BaseCharacter::CheckReflectDamage(const ProjectileInfor& infor, int damage) {
  const auto* const effect = ConfigStats::FirstOf(stats->DicHiddenStats, EHiddenSkill::ReflectTrueDame);
  if (effect && (effect->conditionType != EHiddenSkillCondition::Time || isRefectByTime))
    ReflectDamage(*effect, infor, damage);
}

void BaseCharacter::StartReflectDameByTime(float seconds) {
  corIETurnOnRefectDamage.stop();
  isRefectByTime = false;
  if (seconds == -1) {
    const auto* const effect = ConfigStats::FirstOf(stats->DicHiddenStats, EHiddenSkill::ReflectTrueDame);
    if (!effect || effect->conditionType != EHiddenSkillCondition::Time) return;
    seconds = effect->conditionValue;
  }
  corIETurnOnRefectDamage = start(ReflectFor(seconds));
}

engine::Routine BaseCharacter::ReflectFor(float seconds) {
  isRefectByTime = true;
  co_await engine::Seconds(seconds);
  isRefectByTime = false;
}

// ---- Death

void BaseCharacter::Death(bool destroyOnDeath, int) {
  if (reincarnation) {
    ShakeCamera();
    OnReincarnation();
    return;
  }
  if (ImmortalDuration > 0) {
    BeImmortal = true;
    return;
  }
  PlaySfxDeath();
  if (characterDeath) characterDeath->OnExplosion(true);
  BecomeWreck();
  TellDeath();
  ShakeCamera();
  if (destroyOnDeath) object().destroyAfter(WreckLifetime);
}

void BaseCharacter::OnDeathImmediatly(bool callBack) {
  BecomeWreck();
  if (callBack) TellDeath();
  object().destroyAfter(WreckLifetime);
}

void BaseCharacter::BecomeWreck() {
  constexpr int Behind = -11;  // the ground, which hides the smoke that spreads downward
  IsDeath = true;
  ShowParts(false);
  if (const auto whole = object().get<engine::Group>()) whole->order = Behind;
  if (const auto collider = object().get<engine::Collider>()) collider->setTrigger(true);
  SetLayerOnDeath();
  RbBody->setKind(engine::BodyKind::Static);
}

void BaseCharacter::ShowParts(bool shown) {
  for (const auto& part : {ObjHPBar, ObjRig, ObjWheels}) {
    if (part) part->setActive(shown);
  }
}

void BaseCharacter::TellDeath() {
  OnActionDeath();
  OnDeath();
  OnDeath.clear();
}

void BaseCharacter::PlaySfxDeath() {
  AudioManager::Instance()->PlayDeadFx(true);
}

void BaseCharacter::OnReincarnation() {
  start(Revive());
}

engine::Routine BaseCharacter::Revive() {
  reincarnation = false;
  onReincarnation = isReincarnation = IsDeath = true;
  if (characterDeath) characterDeath->OnExplosion(false);
  ShowParts(false);
  RbBody->setKind(engine::BodyKind::Static);

  co_await engine::Seconds(timeReincarnation1);
  if (characterDeath) characterDeath->OnReincarnation();
  co_await engine::Seconds(timeReincarnation2);
  onReincarnation = false;
  Respawn();
}
