#pragma once

#include "engine/Describe.h"

ENUM(ETeam, Friendly = 0, Enemy)

ENUM(ERarityUnit, Common = 0, Purple, Orange, Red, Mix)

ENUM(EFactionUnit, Neutral = 1, Dark, Light)

// How a tank is won: with its cards or money, by merging two others, as the prize of a level …
ENUM(EUnlockUnit, Res = 0, Mix, PassCampaign, DailyGift, FirstInapp, Event, PVP)

ENUM(EEnemyType, None = 0, TankEnemy, MiniBoss, Boss)

ENUM(SkillType, NORMAL = 0, AUTO, SPECIAL)

ENUM(SkillRangeType, NEAR = 0, FAR)

// SEQUEN plays the skill's middle and end animations after the first.
ENUM(RequireAttack, NONE = 0, SEQUEN)
