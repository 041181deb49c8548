// The hidden stats at work on a unit, what they adjust of it, and the class skill of its faction.
#include "battle/attacks/BaseAttack.h"
#include "battle/control/BaseController.h"
#include "battle/effects/VFXTankManager.h"
#include "battle/hiddenstats/HiddenStatsManager.h"
#include "battle/units/BarCharacter.h"
#include "battle/units/BaseCharacter.h"
#include "data/ConfigStats.h"
#include "data/tanks/CharacterManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/drawing/Particles.h"
#include "engine/Log.h"
#include "engine/Numbers.h"
#include "engine/Text.h"
#include "engine/Time.h"

using engine::Time;
using engine::toInt;

// ---- Hidden stats

void BaseCharacter::InstanHiddenStats(const HiddenStatsMap& map) {
  // InheritHiddenStats sets isHeir; clearing it here makes the next call bind skills as usual. The
  // map is ignored for an heir, as its effects came over with their container. They get their new
  // owner in a first round and go on in a second, so none resumes while another still points to
  // the former unit.
  if (std::exchange(isHeir, false)) {
    const auto inherited = ContainHiddenStats->all<BaseHiddenStats>();
    for (BaseHiddenStats* const effect : inherited) effect->SetOwner(*this);
    for (BaseHiddenStats* const effect : inherited) effect->GoOn();
    return;
  }
  // A second phase binds new skills, while the effects of the unit go on.
  if (DicBaseHiddenStats.empty() && !map.empty())
    DicBaseHiddenStats = HiddenStatsManager::Instance()->InstanHiddenStats(map, *this, *ContainHiddenStats);
}

void BaseCharacter::GetHiddenStatsBullet() {
  DicHiddenStatsBullet = HiddenStatsManager::GetHiddenStatsAttack(stats->DicHiddenStats);
}

// Ends all effects at work on the unit, and those that its skills keep on objects of their own.
void BaseCharacter::EndHiddenStats() {
  // Inactive effects are searched too, or one that is switched off would outlive the clean-up. The
  // effect's own ending runs first, while its visual and its component still exist.
  for (BaseHiddenStats* const effect : object().allBelow<BaseHiddenStats>(engine::Inactive::Include)) {
    effect->OnEndHiddenStats();
    if (effect->VFX_Visual) effect->VFX_Visual->object().destroy();
    effect->object().remove(*effect);
  }
  // Left as they are, the maps would go on naming effects that have just been removed.
  DicBaseHiddenStats.clear();
  DicHiddenStatsDebuff.clear();
  DicBaseHiddenStatsSkillClass.clear();
  lastTimeSkillClass = Time::now() - SkillClassDelay;
}

// Takes over the running effects of a former unit, whose container must exist. They let go before
// the container moves and go on in the next InstanHiddenStats, which has to follow. The former
// unit is left with no container and empty maps, so the two share nothing of these.
void BaseCharacter::InheritHiddenStats(BaseCharacter& former) {
  isHeir = true;
  for (BaseHiddenStats* const effect : former.ContainHiddenStats->all<BaseHiddenStats>()) effect->LetGo();
  if (ContainHiddenStats) ContainHiddenStats->destroy();
  ContainHiddenStats = std::exchange(former.ContainHiddenStats, nullptr);
  ContainHiddenStats->setParent(&object(), engine::Place::KeepLocal);
  if (barCharacter && former.barCharacter) barCharacter->TakeShield(*former.barCharacter);
  DicBaseHiddenStats = std::exchange(former.DicBaseHiddenStats, {});
  DicHiddenStatsDebuff = std::exchange(former.DicHiddenStatsDebuff, {});
  DicBaseHiddenStatsSkillClass = std::exchange(former.DicBaseHiddenStatsSkillClass, {});
  lastTimeSkillClass = former.lastTimeSkillClass;
}

// ---- The faction's class skill

void BaseCharacter::InstanceHiddenStatsSkillClass() {
  if (IsDeath) return;
  CharacterManager& characters = *CharacterManager::Instance();
  const HiddenStatsMap skill = characters.GetFactionSkill(*Data);
  // Leaves before the clock is touched, so a faction without a skill, or a call that comes too
  // soon, does not restart the reload.
  if (skill.empty() || Time::now() - lastTimeSkillClass < SkillClassDelay) return;
  lastTimeSkillClass = Time::now();

  const auto* const character = characters.dbCharacter->FindCharacter(Data->type);
  if (const auto effects = VFXTankManager::Instance(); effects && character)
    effects->ActiveUIClass(character->faction, baseController->object());

  // The first use creates the effects and keeps them; later uses replay the same ones instead of
  // piling up new objects. EndHiddenStats empties the map, so the use after it creates them again.
  if (DicBaseHiddenStatsSkillClass.empty()) {
    DicBaseHiddenStatsSkillClass = HiddenStatsManager::Instance()->InstanHiddenStats(skill, *this, *ContainHiddenStats);
    return;
  }
  for (const auto& [kind, effects] : DicBaseHiddenStatsSkillClass) {
    for (const auto& effect : effects) effect->OnReplayHiddenStats();
  }
}

float BaseCharacter::ReloadSkillClass() const {
  return engine::clamp01((Time::now() - lastTimeSkillClass) / SkillClassDelay);
}

// ---- What hidden-stat behaviours adjust

namespace {

using SkillList = std::vector<engine::Ref<BaseAttack>>;

std::vector<float> ratesOf(const SkillList& skills) {
  std::vector<float> rates;
  for (const auto& skill : skills) rates.push_back(skill->dameRate);
  return rates;
}
void note(std::string_view what, const std::vector<float>& rates) {
  for (const float rate : rates) engine::Log::information(engine::format(what, rate));
}
void setRates(const SkillList& skills, const std::vector<float>& rates) {
  // The rates go by position, so the list needs at least one for each skill. A shorter one throws
  // from at(), with the earlier skills already changed; surplus rates are ignored.
  for (std::size_t i = 0; i < skills.size(); ++i) skills[i]->dameRate = rates.at(i);
}

void changeCooldown(const SkillList& skills, float amount, bool isPercent) {
  for (const auto& skill : skills) {
    if (!isPercent) {
      skill->delay -= amount;
    } else if (std::abs(amount) < 1) {  // a change of 100 % could not be taken back
      // Dividing for a negative amount makes it the reverse of the positive one: 0.2 turns 10
      // seconds into 8, and -0.2 turns 8 / 0.8 back into 10. Multiplying by 1.2 would give 9.6.
      skill->delay = amount > 0 ? skill->delay - skill->delay * amount : skill->delay / (amount + 1);
    }
  }
}

}

std::vector<float> BaseCharacter::GetMainRate() const {
  const std::vector<float> rates = ratesOf(skillCf);
  note("main_rate_get{0}", rates);
  return rates;
}
std::vector<float> BaseCharacter::GetSubRate() const {
  return ratesOf(autoSkillCf);
}
std::vector<float> BaseCharacter::GetSpecialRate() const {
  return ratesOf(specialSkillConfig);
}
void BaseCharacter::SetMainRate(const std::vector<float>& rates) {
  setRates(skillCf, rates);
  note("main_rate_set{0}", rates);
}
void BaseCharacter::SetSubRate(const std::vector<float>& rates) {
  setRates(autoSkillCf, rates);
}
void BaseCharacter::SetSpecialRate(const std::vector<float>& rates) {
  setRates(specialSkillConfig, rates);
}

// Acts on the delay of the skill itself. Attack has copied the old one into delayAttack, so a
// reload under way keeps its length and the change counts from a later shot.
void BaseCharacter::ChangeCooldownMain(float amount, bool isPercent) {
  changeCooldown(skillCf, amount, isPercent);
}
void BaseCharacter::ChangeCooldownSpecial(float amount, bool isPercent) {
  changeCooldown(specialSkillConfig, amount, isPercent);
}

void BaseCharacter::ChangeExplosionRange(float rate) {
  for (const auto& skill : AllSkills()) skill->InitHiddenStats(0, rate, 0);
}

// The weapon effects that need no condition, once each.
void BaseCharacter::IncreaseDamage() {
  const auto raise = [this](EHiddenSkill kind, const Skills& skills, bool& isDone) {
    const auto* const effect = ConfigStats::FirstOf(stats->DicHiddenStats, kind);
    // The flag is set after these tests, so a call that finds no fitting effect does not use up
    // the one raise.
    if (isDone || !effect || effect->conditionType == EHiddenSkillCondition::Time) return;
    isDone = true;
    // The bonus is a share of the skill's own rate: an amount of 0.2 at a dameRate of 1.5 passes
    // 0.3.
    for (const auto& skill : skills) skill->InitHiddenStats(effect->amount * skill->dameRate, 0, 0);
  };
  raise(EHiddenSkill::MainWeaponDame, skillCf, isIncreaseDamageMain);
  raise(EHiddenSkill::SubWeaponDame, autoSkillCf, isIncreaseDamageSub);
}

void BaseCharacter::InitHiddenStats() {
  const auto all = [this](EHiddenSkill kind, float base) {
    return ConfigStats::SetTankHiddenStats(stats->DicHiddenStats, kind, base);
  };
  // Each bonus is worked out from the present value and then applied to it. No flag guards this,
  // so a second call would build on figures already changed.
  DmgReduce -= all(EHiddenSkill::DmgReduce, DmgReduce);
  moveSpeed += all(EHiddenSkill::Speed, moveSpeed);
  LifeSteal += all(EHiddenSkill::Lifesteal, LifeSteal);
  ImmortalDuration += all(EHiddenSkill::Immortal, ImmortalDuration);
}

// Starts the waiting effects that need no condition. One that raises the health fills it to the new maximum.
void BaseCharacter::ActiveHiddenStatsFirst() {
  for (const HiddenStatsRef& effect : HiddenStatsUnActive) {
    if (effect->conditionType == EHiddenSkillCondition::None) stats->DicHiddenStats[effect->hiddenType] = {effect};
  }
  RegisterHiddenStats(stats->DicHiddenStats, EHiddenSkill::HP, *this, true,
                      [this](const HiddenStats& effect) { HiddenStatsHPFirst(effect); });
}

void BaseCharacter::HiddenStatsHPFirst(const HiddenStats& effect) {
  // The amount is a share of the maximum: 0.2 on 1000 gives 1200, and a second such effect 1440.
  // The saturated sum stops at the limit of the type instead of wrapping round.
  stats->health = engine::addSaturated(stats->health, toInt(effect.amount * static_cast<float>(stats->health)));
  SetHealth(stats->health);
}

void BaseCharacter::RegisterHiddenStats(const HiddenStatsMap& effects, EHiddenSkill kind, const BaseCharacter& unit,
                                        bool isMe, const std::function<void(const HiddenStats&)>& action,
                                        const std::function<void(float)>& actionCB) {
  using Condition = EHiddenSkillCondition;
  const auto* const list = ConfigStats::GetHiddenStats(effects, kind);
  if (!list) return;
  for (const HiddenStatsRef& effect : *list) {
    // A percentage counts from the unit's maximum: 0.3 of 1000 puts the threshold at 300, where
    // 300 left passes and 301 does not. isMe tells which of the two health conditions is measured
    // on this unit.
    const float threshold = effect->conditionValue * (effect->isPercent ? static_cast<float>(unit.stats->health) : 1);
    const bool asksForHealth = effect->conditionType == (isMe ? Condition::HpRemaining : Condition::HpEnemyRemaining);
    if (asksForHealth && static_cast<float>(unit.CurrentHealth()) > threshold) continue;
    action(*effect);
    // A timed effect acts at once; its conditionValue then goes to actionCB, if the caller gave
    // one.
    if (effect->conditionType == Condition::Time && actionCB) actionCB(effect->conditionValue);
  }
}
