#pragma once

#include <string>
#include <vector>

#include "engine/OrderedMap.h"
#include "records/enums/Equipment.h"
#include "records/enums/HiddenSkills.h"

// A conditional effect that an item, a set, the skill tree, a booster, a drone, a faction or an attack gives a tank.
struct HiddenStats {
  DESCRIBED(HiddenStats)
  std::string keyDes;
  std::vector<std::string> valueDes;
  bool isInGame = false;     // acts in battle; otherwise it is worked into the tank's numbers before
  bool isBulletBuff = true;  // rides on the tank's shots
  EHiddenSkill hiddenType = EHiddenSkill::Dame;
  float amount = 0;     // a fraction when isPercent
  float maxAmount = 0;  // where an amount that adds up stops
  bool isPercent = true;
  EHiddenSkillCondition conditionType = EHiddenSkillCondition::None;
  float conditionValue = 0;
  float conditionRate = 0;  // 0 to 1
  int times = 0;
  float durationUse = 0;  // seconds
  float coolDown = 0;     // seconds

  // Whether both can be shown as one with the sum of their amounts.
  static bool CompareSameHiddenStats(const HiddenStats& a, const HiddenStats& b);
};

// Effects are shared by all who have them, so nobody may change one.
using HiddenStatsRef = std::shared_ptr<const HiddenStats>;
using HiddenStatsList = std::vector<HiddenStatsRef>;
using HiddenStatsMap = engine::OrderedMap<EHiddenSkill, HiddenStatsList>;

// The effects that an item has from one rarity on.
struct GroupHiddenStatsItem {
  DESCRIBED(GroupHiddenStatsItem)
  std::string name;
  ERarity rarity = ERarity::Common;
  HiddenStatsList hiddenStats;
};

// What the items of one place on a tank can have, in ascending rarity.
struct HiddenStatsItem {
  DESCRIBED(HiddenStatsItem)
  std::string name;
  EItemPosition positionItem = EItemPosition::MainWeapon;
  std::vector<GroupHiddenStatsItem> group;
};

// What an attack gives the unit that has it.
struct HiddenStatsInAttack {
  DESCRIBED(HiddenStatsInAttack)
  bool OnShoot = false;
  HiddenStatsList HiddenStats;
};

// The text key of a booster's effect; empty for kinds that no booster has.
std::string ToSkillDescription(EHiddenSkill kind);
