/*
 * Turns effect records into behaviour components on a unit's holder. At creation the listed
 * behaviours are indexed by kind as prototypes; SpawnHiddenStats then adds a fresh component of
 * the prototype's type for a record and initializes it. InstanHiddenStats and AddInstanHiddenStats
 * both go through it, but differ in which records they spawn. Records that ride on shots get no
 * component here; GetHiddenStatsAttack picks them out instead.
 */
#include "battle/hiddenstats/HiddenStatsManager.h"

#include "battle/units/BaseCharacter.h"
#include "engine/drawing/Particles.h"

DESCRIBE(HiddenStatsManager, engine::Component, ListHiddenStats)

using Behaviours = std::vector<engine::Ref<BaseHiddenStats>>;

void HiddenStatsManager::onCreated() {
  Singleton::onCreated();
  for (const auto& entry : ListHiddenStats) {
    const EHiddenSkill kind = entry->hiddenStats->hiddenType;
    // Without this check a second prototype would replace the first unnoticed.
    if (DicBaseHiddenStats.contains(kind))
      throw std::invalid_argument("two behaviours for " + std::string(engine::nameOf(kind)));
    DicBaseHiddenStats[kind] = entry;
  }
}

Behaviours HiddenStatsManager::SpawnHiddenStats(const HiddenStatsRef& record, BaseCharacter& owner,
                                                engine::Object& holder) {
  const auto found = DicBaseHiddenStats.find(record->hiddenType);
  // An empty answer is a normal result: for a kind without a prototype, a shot buff or a record
  // whose isInGame is off.
  if (found == DicBaseHiddenStats.end() || record->isBulletBuff || !record->isInGame) return {};
  const BaseHiddenStats& entry = *found->second;
  auto& behaviour = dynamic_cast<BaseHiddenStats&>(holder.add(entry.type()));
  // The visual has to be in place before Initialize, because a self-starting effect can begin
  // inside that call.
  if (entry.VFX_Visual)
    behaviour.VFX_Visual = engine::World::copy(entry.VFX_Visual->object(), &holder)->get<engine::Particles>();
  behaviour.Initialize(record, owner);
  return {&behaviour};
}

BehaviourMap HiddenStatsManager::InstanHiddenStats(const HiddenStatsMap& records, BaseCharacter& owner,
                                                   engine::Object& holder) {
  BehaviourMap behaviours;
  for (const auto& [kind, list] : records) {
    for (const HiddenStatsRef& record : list) {
      Behaviours spawned = SpawnHiddenStats(record, owner, holder);
      // Later records of a kind still get their component on the holder, just no entry in the map.
      if (!behaviours.contains(record->hiddenType)) behaviours[record->hiddenType] = std::move(spawned);
    }
  }
  return behaviours;
}

void HiddenStatsManager::AddInstanHiddenStats(const HiddenStatsMap& records, BehaviourMap& behaviours,
                                              BaseCharacter& owner, engine::Object& holder) {
  for (const auto& [kind, list] : records) {
    // Unlike InstanHiddenStats, this spawns the first record of a kind and ignores the rest of its
    // list.
    if (!behaviours.contains(kind) && !list.empty()) behaviours[kind] = SpawnHiddenStats(list.front(), owner, holder);
  }
}

Behaviours HiddenStatsManager::GetBaseHiddenStats(const BehaviourMap& behaviours, EHiddenSkill kind) {
  const auto found = behaviours.find(kind);
  return found == behaviours.end() ? Behaviours() : found->second;
}

HiddenStatsMap HiddenStatsManager::GetHiddenStatsAttack(const HiddenStatsMap& records) {
  HiddenStatsMap riding;
  for (const auto& [kind, list] : records) {
    HiddenStatsList buffs;
    std::ranges::copy_if(list, std::back_inserter(buffs), &HiddenStats::isBulletBuff);
    if (!buffs.empty()) riding[buffs.front()->hiddenType] = std::move(buffs);
  }
  return riding;
}
