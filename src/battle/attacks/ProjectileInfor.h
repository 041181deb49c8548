#pragma once

#include "engine/Handle.h"
#include "records/HiddenStats.h"

class BaseCharacter;

// The shooter's combat numbers for one shot. Every bullet carries a copy of its own to what it hits.
struct ProjectileInfor {
  int damage = 0;
  int amorReduction = 0;       // armour that the shot ignores
  float critRate = 0;          // 0 to 1
  float critDamage = 0;        // percent
  float accurate = 0;          // against the target's dodge
  bool pureDamage = false;     // skips armour
  bool trueStrike = false;     // never misses
  int currentShoot2Crit = 0;   // the shooter's shots since its last critical hit
  int currentShoot2Dodge = 0;  // the target's hits since its last dodge, written by the target
  int currentShoot2Kill = 0;
  engine::Ref<BaseCharacter> Owner;
  HiddenStatsMap DicHiddenStats;  // effects that ride on the shot; the records are shared, the lists are its own
};
