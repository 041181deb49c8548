#pragma once

#include "engine/Describe.h"

ENUM(ERarity, Common = 0, Green, Blue, Purple, Orange, Red)

// The six places on a tank.
ENUM(EItemPosition, MainWeapon = 0, SubWeapon, Motor, Bullet, Shield, Gear)

ENUM(EItemAttributes, HP = 0, ATK, Defense, AttackSpeed, ArmorReduction, Accuracy, Dodge, CritRate, CritDamage)
