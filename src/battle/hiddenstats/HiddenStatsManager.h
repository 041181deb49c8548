#pragma once

#include "battle/hiddenstats/BaseHiddenStats.h"
#include "framework/Singleton.h"

using BehaviourMap = engine::OrderedMap<EHiddenSkill, std::vector<engine::Ref<BaseHiddenStats>>>;

// Knows which behaviour carries out which kind of effect, and puts behaviours on units. Only effects that ride on shots
// or act in battle need one; all others were worked into the unit's stats before.
class HiddenStatsManager : public Singleton<HiddenStatsManager> {
  DESCRIBED(HiddenStatsManager)

  // One behaviour a kind, with the visual that its copies show.
  std::vector<engine::Ref<BaseHiddenStats>> ListHiddenStats;

  void onCreated() override;

  // Behaviours for all records. The answer lists those of the first record of each kind: only they can be triggered.
  BehaviourMap InstanHiddenStats(const HiddenStatsMap& records, BaseCharacter& owner, engine::Object& holder);
  std::vector<engine::Ref<BaseHiddenStats>> SpawnHiddenStats(const HiddenStatsRef& record, BaseCharacter& owner,
                                                             engine::Object& holder);
  // Adds behaviours for the kinds of effect that the unit doesn't have yet.
  void AddInstanHiddenStats(const HiddenStatsMap& records, BehaviourMap& behaviours, BaseCharacter& owner,
                            engine::Object& holder);
  // Empty for a kind that the map doesn't have.
  static std::vector<engine::Ref<BaseHiddenStats>> GetBaseHiddenStats(const BehaviourMap& behaviours,
                                                                      EHiddenSkill kind);
  // Picks the effects that ride on shots.
  static HiddenStatsMap GetHiddenStatsAttack(const HiddenStatsMap& records);

 private:
  engine::OrderedMap<EHiddenSkill, engine::Ref<BaseHiddenStats>> DicBaseHiddenStats;
};
