/*
 * Fills the lines that compare a drone's values at two levels. HoldDroneStats turns each value
 * into text through DroneLook and hands both texts to a TextUpgradeUI, which shows either the pair
 * or one value under txMax.
 */
#include "screens/drones/TextUpgradeUI.h"

#include "engine/interface/Label.h"
#include "framework/MasterHelper.h"
#include "records/tables/DB_Drone.h"
#include "screens/drones/DroneLook.h"

DESCRIBE(TextUpgradeUI, engine::Component, txDetail, txCur, txMax, txUp)
DESCRIBE(HoldDroneStats, engine::Component, txATK, pfTxUp)

namespace {

void SetText(const engine::Ref<engine::Label>& label, const std::string& text) {
  if (label) label->setText(text);
}

void SetStatusText(const engine::Ref<engine::Label>& label, bool isShown) {
  if (label) label->object().setActive(isShown);
}

}

void TextUpgradeUI::Init(const std::string& detail, const std::string& strCur, bool isMaxLevel,
                         const std::string& strUp) {
  SetText(txDetail, detail);
  SetStatusText(txCur, !isMaxLevel);
  SetStatusText(txMax, isMaxLevel);
  // The present value goes to whichever label was just switched on, so it can be read in both
  // cases.
  SetText(isMaxLevel ? txMax : txCur, strCur);
  SetText(txUp, strUp);
}

void HoldDroneStats::SetUpText(const DB_Drone& drone, int level, int nextLevel) {
  SetUpTextATK(drone, level, nextLevel);
  SpawnTxUp(drone, level, nextLevel);
}

void HoldDroneStats::SetUpTextATK(const DB_Drone& drone, int level, int nextLevel) {
  // The texts are compared, not the numbers, so two values that read alike count as the top. Equal
  // levels give equal texts, which is how a caller shows a drone that can't grow.
  const std::string now = DroneLook::Damage(drone, level), next = DroneLook::Damage(drone, nextLevel);
  txATK->object().show();
  txATK->Init({}, now, now == next, next);
}

void HoldDroneStats::SpawnTxUp(const DB_Drone& drone, int level, int nextLevel) {
  const auto fill = [&](TextUpgradeUI& line, std::size_t i) {
    const std::string now = DroneLook::HiddenStat(drone, i, level), next = DroneLook::HiddenStat(drone, i, nextLevel);
    line.object().show();
    line.Init(DroneLook::HiddenStatName(drone, i), now, now == next, next);
  };
  MasterHelper::InitListObj(drone.hiddenStats.size(), pfTxUp, listTxUp, &object(), fill);
}
