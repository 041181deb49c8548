#pragma once

#include "records/HiddenStats.h"

// The combat numbers of one unit. A battle changes them, so every unit gets a record of its own.
struct Stats {
  DESCRIBED(Stats)
  int health = 0;
  int damage = 0;
  int armor = 0;
  float critRate = 0;     // 0 to 1
  float critDamage = 75;  // percent
  int amorReduction = 0;  // armour points that its shots ignore
  float dodge = 0;        // percent
  float accurate = 0;
  float attackSpeed = 1;
  HiddenStatsMap DicHiddenStats;

  // The numbers alone, without the hidden stats.
  Stats Numbers() const;
  // Gives the numbers of a plain unit and leaves the hidden stats.
  void InitDefault();
};

// What a mode multiplies the numbers of a unit with, right after it has spawned.
struct ModifyRate {
  float HpRate = 1;
  float DmgRate = 1;
  float MoveSpeedRate = 1;
  float MainAtkRangeRate = 1;
  float StopMoveRangeRate = 1;
  float BackMoveRangeRate = 1;
};
