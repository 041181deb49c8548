#pragma once

#include "engine/Describe.h"

// What a player can own, spend or be shown as a reward. The numbers stand in save files and on the server; the names
// form text keys and file names.
ENUM(RES_type, None = -1, Char_Player, Char_Boss, Char_Enemy, Evolution_Player, Gold, Gem, Item_Tank, Item_Heal,
     Item_Dame, Item_TankDame, Energy, SpinTicket, Evolution, SpecialSpin, RandomItem_Common, RandomItem_Green,
     RandomItem_Blue, RandomItem_Purple, RandomItem_Orange, RandomItem, Chest, RandomEvolution, AdsUnlockUnit,
     Drone_Blue, SkinCharPlayer_1, EventCollection, Crystal, TicketPlayMode, VipPoint, Booster, CommanderCurrency,
     ChestGuildBoss, BookUpgradeItem, Drone, RockDrone)

// How the reward screen shows what was granted; fixed_ui takes a popup for up to six rewards.
ENUM(ETypeReceiveGiftt, none = 0, popup, full_screen, fixed_ui, subpack, unlockUnit)
