#pragma once

#include "engine/Describe.h"

ENUM(EEventName, Fill = 0, Exchange, BattlePass, PiggyBank, GuildBoss, SlotMachine, RollDice, Halloween)

// Where an event is shown; also which local calendar makes it.
ENUM(EEventPosition, Daily = 0, Weekly, Monthly, Specially, BattlePassInMain, PiggyBank, Community, GuildBoss,
     ForthWeekly, SecondWeekly, Halloween)

// The reward tracks of an event; FirstVip is granted with the paid track itself.
ENUM(EEventGiftName, Normal = 0, Vip, Rank, FirstVip)

ENUM(EEventStatus, StartPreview = 0, Active, EndPreview, Close)

// The red dots.
ENUM(ENotiEvent, Noti_UpgradeCharacter = 0, Noti_EvolutionCharacter, Noti_UpgradeItem, Noti_CraftItem, Noti_EquipItem,
     Noti_SkillTree, Noti_DailyQuest, Noti_WeeklyQuest, Noti_AchievementQuest, Noti_BeginnerQuest, Noti_Gacha,
     Noti_ClaimStory, Noti_DailyGift, Noti_UnlockUnit, Noti_Faction, Noti_BattlePass1, Noti_BattlePass2)
