/*
 * Fills a cell of the drone list from a drone's record and the player's own data about it, and
 * hands the record to actionClick when pressed.
 */
#include "screens/drones/DronePickUI.h"

#include "data/tanks/CharacterManager.h"
#include "data/tanks/Portrait.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIExtention.h"
#include "progression/drones/DroneManager.h"
#include "screens/drones/DroneLook.h"
#include "widgets/stats/HoldStarUi.h"

DESCRIBE(DronePickUI, engine::Component, _btClick, canvasGroup, imIcon, bgDrone, imTankUse, gOTankUse, holdStarUi,
         spCommon, spGreen, spBlue, spPurple, spOrange)

void DronePickUI::onCreated() {
  BindClick(_btClick, this, [this] {
    // Presses before the first Init do nothing. After it actionClick has to be set, because
    // calling an empty std::function throws.
    if (dbDrone) actionClick(*dbDrone);
  });
}

void DronePickUI::Init(const DB_Drone& drone) {
  // The order has to follow the values of the rarity, which serves as the index. A value outside
  // the list gets spCommon.
  const std::array backgrounds{spCommon, spGreen, spBlue, spPurple, spOrange};
  const int rarity = static_cast<int>(drone.rarity);
  const DataDroneRef owned = DroneManager::Instance()->ReturnDataDrone(drone.id);
  // Just the address is kept, so the record has to outlive its use in this cell.
  dbDrone = &drone;
  object().name = drone.name;
  UIExtention::SetSprite(imIcon, drone.iconDrone);
  UIExtention::SetSprite(bgDrone, engine::hasIndex(backgrounds, rarity) ? engine::at(backgrounds, rarity) : spCommon);
  // A drone that the player doesn't own is shown at level 1.
  DroneLook::SetUpStar(*holdStarUi, owned ? owned->lv : 1);
  gOTankUse->setActive(owned && owned->equip);
  if (gOTankUse->active())
    UIExtention::SetSprite(imTankUse, PortraitOf(*CharacterManager::GetOwnedOrNew(*owned->equip)));
}

void DronePickUI::SetStatusSelect(bool isStatus) {
  canvasGroup->setAlpha(isStatus ? 1 : 0.5f);
}
