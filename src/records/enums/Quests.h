#pragma once

#include "engine/Describe.h"

// The names form save file names.
ENUM(EQuestType, Daily = 0, Weekly, Achievement, MinigameRollDice, MinigameSlotMachine, Beginner)

// What a quest can count. Save files hold the numbers.
ENUM(ETaskName, Login = 0, PlayDungeon, KillBoss, KillEnemies, ClearFloorOfTowerOfTrials, BuyShop, OpenCommonChest,
     UpgradeSkillTree, PlaySecretTreasureMode, EvolutionUnit, UpgradeUnit, PlayCampainEasy, PlayCampainNormal,
     PlayCampainHard, SpendGem, WatchAdsFreeReward, PlayTowerOfTrials, Spin, KillMiniboss, OwnUnitGen0, OwnUnitGen1,
     ReachMilitaryRank, PlayPVP, CraftItemXTimes, GachaItemXTimes, GachaCharacterXTimes, OwnUnit2Star, OwnUnit3Star,
     OwnUnit4Star, OwnUnit5Star, OwnUnit6Star, OwnUnit7Star, OwnUnit8Star, OwnUnit9Star, OwnUnit10Star, OwnUnit11Star,
     ClearChapterCampainEasy = 37, FinishAllDailyQuest = 40, EquipXItem, PassTowerOfTrialsAllLevelX, LikeFanpage,
     WinPVP, ReachRankXPvP, JoinGuild, OwnEpicItem, PlayGuildBoss, PassTowerOfTrialsNeutralLevelX,
     PassTowerOfTrialsDarkLevelX, PassTowerOfTrialsLightLevelX, OwnItem, BuyDailyEventRollDice,
     BuyDailyEventSlotMachine, OwnItemLevelX)
