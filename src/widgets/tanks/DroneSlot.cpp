#include "widgets/tanks/DroneSlot.h"

#include "data/DataManager.h"
#include "engine/interface/Button.h"
#include "framework/ui/UIManager.h"
#include "widgets/tanks/FigureUi.h"

DESCRIBE(DroneSlot, engine::Component, btDrone, skeGra, goDemodrone)

void DroneSlot::onCreated() {
  btDrone->clicked.add(this, &DroneSlot::OnClickDrone);
}

void DroneSlot::SetUpDrone(const DataUnit& unit) {
  idTank = unit.type.id;
  btDrone->setUsable(DataManager::Instance()->IsOwned(unit.type));
  goDemodrone->setActive(!CheckEquipDrone(unit));
  skeGra->object().setActive(CheckEquipDrone(unit));
  // The check comes first because front() is undefined on an empty list.
  if (CheckEquipDrone(unit)) skeGra->ShowDrone(unit.drones.front()->id);
}

void DroneSlot::OnClickDrone() {
  UIBase::PlayClickBtnFx();
  UIManager::Instance()->ShowUI<DroneScreen>(UIName::UISelectDrone)->Init(idTank, DroneScreen::FittedDrone);
}
