/*
 * Builds event names by joining a fixed prefix with what the caller passes in. The argument goes
 * in as it is, without a check or a change of case, so an empty one leaves a name that ends in an
 * underscore. The functions keep no state and return a new string, so the caller's view has to
 * stay valid only during the call.
 */
#include "sdk/analytics/LogEvent.h"

#include "engine/Text.h"

using engine::format;
using engine::nameOf;

// The mode's enumerator name is put in lower case first, so a mode spelled Abc with tank 7 gives
// play_abc_7.
std::string LogEvent::PlayTank(GameMode mode, int tankId) {
  return format("play_{0}_{1}", engine::lowerCase(nameOf(mode)), tankId);
}
// Level 3 with the result win gives play_halloween_3_win.
std::string LogEvent::PlayHalloween(int level, std::string_view result) {
  return format("play_halloween_{0}_{1}", level, result);
}

std::string LogEvent::ClickBtnInUiMain(std::string_view what) {
  return "click_in_mainUi_" + std::string(what);
}
std::string LogEvent::ClickBtnInUiUpgrade(std::string_view what) {
  return "click_in_upgradeUi_" + std::string(what);
}
std::string LogEvent::ClickPlusInUiTop(std::string_view what) {
  return "click_plus_topUi_" + std::string(what);
}
std::string LogEvent::ClickBtnInUiShop(std::string_view what) {
  return "click_in_shopUi_" + std::string(what);
}
std::string LogEvent::ClickSpin(std::string_view what) {
  return "click_spin_" + std::string(what);
}
std::string LogEvent::AdsRewardOk(std::string_view what) {
  return "ads_reward_suc_" + std::string(what);
}
// The prefix begins with the one of ClickSpin, so a search for names that start with click_spin_
// finds both kinds.
std::string LogEvent::ClickSpinSlotMachine(std::string_view what) {
  return "click_spin_slotmachine_" + std::string(what);
}
std::string LogEvent::Replay(std::string_view what) {
  return "replay_" + std::string(what);
}
std::string LogEvent::GotoOnLose(std::string_view what) {
  return "goto_onlose_" + std::string(what);
}
std::string LogEvent::ClickPvP(std::string_view what) {
  return "click_pvp_" + std::string(what);
}
std::string LogEvent::ClickInFreeReward(std::string_view what) {
  return "click_in_freeReward_" + std::string(what);
}
std::string LogEvent::ClickEvolution(std::string_view what) {
  return "click_evolution_" + std::string(what);
}
std::string LogEvent::Click2Change(std::string_view what) {
  return "click_2change_" + std::string(what);
}
std::string LogEvent::ClickInSelecLevel(std::string_view what) {
  return "click_in_selectLevel_" + std::string(what);
}
std::string LogEvent::ClickInHalloween(std::string_view what) {
  return "click_in_halloweenUi_" + std::string(what);
}
std::string LogEvent::ClaimGiftSpinHalloween(std::string_view what) {
  return "claim_gift_spin_halloween_" + std::string(what);
}
std::string LogEvent::ClaimGiftBossHalloween(std::string_view what) {
  return "claim_gift_boss_halloween_" + std::string(what);
}
