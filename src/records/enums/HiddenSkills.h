#pragma once

#include "engine/Describe.h"

// Passive effects of items, tanks and boosters. Authored data holds the numbers.
ENUM(EHiddenSkill, Dame = 0, Armor, Speed, MainWeaponDame, SubWeaponDame, SpreadDameRange, SpecialSkillDame, DmgReduce,
     CritRate, CritDame, AttackSpeed, Immortal, ArmorReduction, SpecialSkillCooldown, KillEnemyRate, Lifesteal, HP,
     ReduceCritDame, HealOneTimes, DameOnKillEnemy, ImmuneToDame, ReflectTrueDame, SilentRate, HealLostHp, SlowEnemy,
     Heal, RemoveEffectOnStart, DropGoldRate, TrueDame_ToTalDame, TrueDame_HpEnemyNBoss, Accuracy, Dodge, StunEnemyrate,
     RootEnemyrate, ReduceTargetDamage, Shield, DameDPS, IncreaseMainBullet, IncreaseSubBullet, DamageByTime, Cleanse,
     ShieldBlock)

ENUM(EHiddenSkillCondition, None = 0, HpRemaining, HpEnemyRemaining, Time)
