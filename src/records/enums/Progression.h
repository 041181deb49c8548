#pragma once

#include "engine/Describe.h"

ENUM(EMilitaryRank, NEWBIE = 0, CADET, PRIVATE, PRIVATE_FIRST_CLASS, CORPORAL, SERGEANT, STAFF_SERGEANT,
     SERGEANT_FIRST_CLASS, MASTER_SERGEANT, SECOND_LIEUTENANT, FIRST_LIEUTENANT, CAPTAIN, MAJOR, LIEUTENANT_COLONEL,
     COLONEL, BRIGADIER_GENNERAL, MAJOR_GENNERAL, LIEUTENANT_GENNERAL, GENNERAL, MARSHAL)

ENUM(EMiliraryRankValue, BuffDame = 0)

ENUM(EVipBonus, Dame = 0, BonusDungeon, BonusBaseDefense, HP)

// What a player can take into one battle.
ENUM(EBoostType, BoostDmg = 0, BoostHp, BoostAtkSpd, BoostCd)

// Ranks of the commander mode.
ENUM(EPVPRankName, Iron = 0, Bronze, Silver, GoldI, GoldII, PlatinumI, PlatinumII, DiamondI, DiamondII, Master,
     Challenger)
