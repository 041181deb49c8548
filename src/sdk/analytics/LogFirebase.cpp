/*
 * Builds click names by putting the caller's value or an enumerator's name into a fixed pattern,
 * without keeping any state.
 */
#include "sdk/analytics/LogFirebase.h"

#include "engine/Text.h"

using engine::format;
using engine::nameOf;

std::string LogFirebase::ClickWatchAdsBooster(EBoostType booster) {
  // The enumerator keeps its own upper and lower case here, unlike in ClickBtnPackMain.
  return format("click_ads_{0}", nameOf(booster));
}
std::string LogFirebase::ClickWatchAdsTicket(GameMode mode) {
  return format("click_ads_ticket_{0}", nameOf(mode));
}
// The value goes in the middle: ads gives click_ads_unlock_unit, the same text as the constant
// ClickAdsUnlockUnit.
std::string LogFirebase::ClickXUnlockUnit(std::string_view x) {
  return format("click_{0}_unlock_unit", x);
}
std::string LogFirebase::ClickPlusEvolutionPlayer(int x) {
  return format("click_plus_evolution_player_{0}", x);
}
std::string LogFirebase::ClickPlayBtn(std::string_view where) {
  return format("click_btn_play_{0}", where);
}
std::string LogFirebase::ClickMiniGame(std::string_view where) {
  return format("click_minigame_{0}", where);
}
std::string LogFirebase::ClickBtnPackMain(PackType pack) {
  return format("click_btn_packmain_{0}", engine::lowerCase(nameOf(pack)));
}
