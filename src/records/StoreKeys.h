#pragma once

#include "engine/Describe.h"

// The player's counters. The numbers stand in the save file.
ENUM(EKeyInt, count_spin = 0, index_spin, last_special_spin, count_ads_spin, count_ads_x4_dropgold, total_login,
     count_not_special_spin, step_tutorial, step_tutorial_campain, id_gift_month, state_gift_month, check_join_guild,
     count_ads_x2_campaign, count_ads_x2_dungeon, count_ads_x2_secrettreasure, count_ads_x2_toweroftrials,
     check_quest_own_unit, check_clear_chapter_easy, check_synch_data, check_clear_chapter_normalNHard, count_free_spin,
     idx_day_beginner_quest, idx_day_gift7Day, state_claim_daily_gift7Day, count_chest_common_open, has_change_name,
     count_change_name, count_chest_common_open_daily, count_chest_common_open_ads_daily, has_play_free_battleship,
     stage_battleship, tut_battleship, gems_set_aside, price_of_guild)

// The player's times in Unix milliseconds, and the spin wheel's long values. The numbers stand in the save file.
ENUM(EKeyLong, Spin = 0, HasSpecialSpin, last_time_reset_freereward, last_time_login, last_time_request_event,
     last_time_active_giftmonth, last_time_active_gift7Day, last_time_active_beginner_quest)

// The steps of the tutorial, kept in EKeyInt::step_tutorial. Beyond the last one it is over.
ENUM(ETutorialStep, FirstBattle = 0, UpgradeTank, WinLevel2, FirstTankDraw, EvolveTank, WinLevel3, FreeDraw,
     EquipFirstItem, StarterOffer)
