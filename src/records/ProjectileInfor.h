#pragma once

#include "engine/Handle.h"
#include "records/HiddenStats.h"

class BaseCharacter;

// What a shot carries to its target: the shooter's numbers, and the counters that raise the chances of a critical hit
// and of a dodge.
struct ProjectileInfor {
  int damage = 0;
  int amorReduction = 0;
  float critRate = 0;    // 0 to 1
  float critDamage = 0;  // percent
  float accurate = 0;
  bool pureDamage = false;     // armour doesn't matter
  bool trueStrike = false;     // never misses
  float extraReach = 0;        // of its blasts, beyond their radius; who was within it already is hurt as before
  int currentShoot2Crit = 0;   // shots since the shooter's last critical one
  int currentShoot2Dodge = 0;  // hits since the target's last dodge; the target fills it in
  int currentShoot2Kill = 0;
  engine::Ref<BaseCharacter> Owner;
  HiddenStatsMap DicHiddenStats;  // effects that ride on the shot
};

// What a hit did, as the shooter hears it.
struct DataCBAttack {
  bool IsMiss = false;
  bool IsCrit = false;
  int DamageDeal = 0;
  bool IsKill = false;  // the shot could kill at once
};
