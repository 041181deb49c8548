#pragma once

#include "battle/hiddenstats/BaseHiddenStats.h"
#include "framework/Singleton.h"

using BehaviourMap = engine::OrderedMap<EHiddenSkill, std::vector<engine::Ref<BaseHiddenStats>>>;

// Knows which behaviour makes which kind of effect happen, and puts behaviours on units. A record rides on shots, or is
// one for the battle; all others have been worked into the unit's numbers before.
class HiddenStatsManager : public Singleton<HiddenStatsManager> {
  DESCRIBED(HiddenStatsManager)

  // One behaviour a kind, with the visual that its copies show.
  std::vector<engine::Ref<BaseHiddenStats>> ListHiddenStats;

  void onCreated() override;

  // Behaviours for all records. The answer lists those of the first record of each kind: only they can be triggered.
  BehaviourMap InstanHiddenStats(const HiddenStatsMap& records, BaseCharacter& owner, engine::Object& holder);
  std::vector<engine::Ref<BaseHiddenStats>> SpawnHiddenStats(const HiddenStatsRef& record, BaseCharacter& owner,
                                                             engine::Object& holder);
  // For the kinds that the unit doesn't have yet.
  void AddInstanHiddenStats(const HiddenStatsMap& records, BehaviourMap& behaviours, BaseCharacter& owner,
                            engine::Object& holder);
  // Those that ride on shots.
  static HiddenStatsMap GetHiddenStatsAttack(const HiddenStatsMap& records);

 private:
  engine::OrderedMap<EHiddenSkill, engine::Ref<BaseHiddenStats>> DicBaseHiddenStats;
};
