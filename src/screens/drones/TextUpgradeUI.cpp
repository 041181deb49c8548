#include "screens/drones/TextUpgradeUI.h"

#include "engine/interface/Label.h"
#include "framework/MasterHelper.h"
#include "progression/drones/DB_Drone.h"
#include "screens/drones/DroneLook.h"

DESCRIBE(TextUpgradeUI, engine::Component, txDetail, txCur, txMax, txUp)
DESCRIBE(HoldDroneStats, engine::Component, txATK, pfTxUp)

void TextUpgradeUI::Init(const std::string& detail, const std::string& strCur, bool isMaxLevel,
                         const std::string& strUp) {
  if (txDetail) txDetail->setText(detail);
  txCur->object().setActive(!isMaxLevel);
  txMax->object().setActive(isMaxLevel);
  (isMaxLevel ? txMax : txCur)->setText(strCur);
  txUp->setText(strUp);
}

void HoldDroneStats::Init(const DB_Drone& drone, int level, int nextLevel) {
  const auto show = [](TextUpgradeUI& line, const std::string& detail, const std::string& now,
                       const std::string& next) {
    line.object().show();
    line.Init(detail, now, now == next, next);
  };
  show(*txATK, {}, DroneLook::Damage(drone, level), DroneLook::Damage(drone, nextLevel));
  MasterHelper::InitListObj(drone.hiddenStats.size(), pfTxUp, listTxUp, &object(),
                            [&](TextUpgradeUI& line, std::size_t i) {
                              show(line, DroneLook::HiddenStatName(drone, i), DroneLook::HiddenStat(drone, i, level),
                                   DroneLook::HiddenStat(drone, i, nextLevel));
                            });
}
