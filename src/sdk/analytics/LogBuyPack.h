/*
 * Gives fixed texts as compile-time constants that can be used without an instance. Since C++17
 * such members are implicitly inline, so no source file has to define them. A value need not match
 * its name: OnNewDay holds new_day and Minigame16Slot holds 16_slot, so searches in logged data
 * must use the value.
 */
#pragma once

// Where an offer was opened from.
struct LogBuyPack {
  static constexpr char WinCampain[] = "win_campain";
  static constexpr char LoseCampain[] = "lose_campain";
  static constexpr char EvoComplete[] = "evo_complete";
  static constexpr char Shop[] = "shop";
  static constexpr char OnStartGame[] = "on_start_game";
  static constexpr char OnNewDay[] = "new_day";
  static constexpr char BattlePass[] = "battle_pass";
  static constexpr char Main[] = "main";
  static constexpr char TutComplete[] = "tut_complete";
  static constexpr char ButtonMain[] = "btn_main";
  static constexpr char SpecialSpin[] = "special_spin";
  static constexpr char UpMilitaryRank[] = "up_military_rank";
  static constexpr char RollDice[] = "roll_dice";
  static constexpr char SlotMachine[] = "slot_machine";
  static constexpr char CraftItemDone[] = "craft_item_done";
  static constexpr char GachaTank[] = "gacha_tank";
  static constexpr char Minigame16Slot[] = "16_slot";
  static constexpr char DronePack[] = "drone_pack";
};
