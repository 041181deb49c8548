#pragma once

#include "engine/Describe.h"

// The names form stored keys and file names.
ENUM(PackType, StarterPack = 0, ChestPack1, ChestPack2, ChestPack3, SubPack, DailyPack, TechnologyPack, SupplyPack,
     EquipmentPack1, EquipmentPack2, GemPack1, GemPack2, GemPack3, GemPack4, GemPack5, GemPack6, SpinSpecialPack,
     BattlePassPack, ChapterPack, BossPack1, BossPack2, BossPack3, EvolutionPack, OptionalPack, NoMoreAdsPack,
     RollDicePack, SlotMachinePack, SupperSale1, SupperSale2, KorvanePack = 35, DailyPack1, DailyPack2, OptionAdsPack,
     EventBullPack, Minigame16SlotPack, HalloweenPack, DroneMeteorPack, BattlePass1Pack, BattlePass2Pack)

ENUM(PositionPack, LEFT = 0, RIGHT, UNLOCK_IN_UPDATE)

// When a pack is offered.
ENUM(EShowPack, Normal = 0, OnPassLevelDaily, OnLoseLevel, BossPack, ChapterPack, OnBattlePassHasUnit, CraftItemDone,
     Halloween)
