/*
 * Declares static functions that build an event name around a part known only at run time, and one
 * name that is complete as it stands. The functions depend on nothing but their arguments, so they
 * can be called at any moment and in any order.
 */
#pragma once

#include <string>
#include <string_view>

#include "records/enums/Battle.h"

// Names of clicks and plays, for GameManager::LogEvent.
struct LogEvent {
  // Returned by value, like the other names here, so the caller owns the text and may keep it
  // after the argument is gone.
  static std::string PlayTank(GameMode mode, int tankId);
  static std::string ClickBtnInUiMain(std::string_view what);
  static std::string ClickBtnInUiUpgrade(std::string_view what);
  static std::string ClickPlusInUiTop(std::string_view what);
  static std::string ClickBtnInUiShop(std::string_view what);
  static std::string ClickSpin(std::string_view what);
  static std::string AdsRewardOk(std::string_view what);
  static std::string ClickSpinSlotMachine(std::string_view what);
  static std::string Replay(std::string_view what);
  static std::string GotoOnLose(std::string_view what);
  static std::string ClickPvP(std::string_view what);
  static std::string ClickInFreeReward(std::string_view what);
  static std::string ClickEvolution(std::string_view what);
  static std::string Click2Change(std::string_view what);
  static std::string ClickInSelecLevel(std::string_view what);
  static std::string ClickInHalloween(std::string_view what);
  static std::string ClaimGiftSpinHalloween(std::string_view what);
  static std::string ClaimGiftBossHalloween(std::string_view what);
  static std::string PlayHalloween(int level, std::string_view result);
  // Nothing varies in this name, so it is a constant and costs no allocation.
  static constexpr char DropFreeTicketHalloween[] = "drop_free_ticket_halloween";
};
