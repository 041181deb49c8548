/*
 * Adds the tank or drone on sale to a pack's popup. TankPack::InitContent walks the preview
 * figures, asks TankOf which tank each option holds, and passes the result to InitInfor, so
 * subclasses change only the choice of tank or the signs around it. The event pack also remembers
 * its event's id for the order, and the drone pack fills its own name and figure.
 */
#include "screens/packs/TankPacks.h"

#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/interface/Label.h"
#include "framework/MGTime.h"
#include "framework/ui/Localized.h"
#include "progression/drones/DroneManager.h"
#include "records/tables/DB_Event.h"
#include "widgets/stats/HoldStarUi.h"
#include "widgets/tanks/FigureUi.h"
#include "widgets/tanks/HoldTopInforUnit.h"

DESCRIBE(TankPack, BasePack, previewTank)
DESCRIBE(PackCharacter, TankPack, topInforUnit)
DESCRIBE(PackEventCharacter, PackCharacter)
DESCRIBE(UITankPackageNew, TankPack, holdStar, txtTankName)
DESCRIBE(UITankPackage, UITankPackageNew)
DESCRIBE(DroneMeteorPack, BasePack, txNameDrone, skeGra)

void TankPack::InitContent() {
  const DatabaseCharacterSO& units = DataManager::Instance()->dbCharacter();
  for (std::size_t i = 0; i < previewTank.size(); ++i) {
    // There may be more previews than options: with 3 previews and 2 options, the third gets no
    // tank and is hidden.
    const auto tank = i < data->groupData.size() ? TankOf(data->groupData[i]) : std::nullopt;
    previewTank[i]->object().setActive(tank.has_value());
    if (tank) previewTank[i]->ShowTank(*tank, 0);
    // Called for empty options too, with null, so that a sign left from an earlier drawing is
    // cleared.
    InitInfor(i, tank ? &units.GetDatabaseCharacter(*tank) : nullptr);
  }
}

void PackCharacter::InitInfor(std::size_t option, const DataBaseCharacter* tank) {
  // Every preview needs a sign at the same index, even one without a tank, since at() throws past
  // the end.
  HoldTopInforUnit& sign = *topInforUnit.at(option);
  sign.object().setActive(tank);
  if (tank) sign.Init(*tank, DataManager::Instance()->dbCharacter().NewUnit(tank->resType));
}

void PackEventCharacter::InitDbEvent(const DB_Event* dbEvent) {
  // Without an event that is still open the popup closes, and idEvent is not set.
  if (!dbEvent || dbEvent->GetStatus(MGTime::GetUtcTime()) == EEventStatus::Close) return Hide();
  idEvent = dbEvent->id;
}

PackOrder PackEventCharacter::OrderOf(int index) const {
  PackOrder order = BasePack::OrderOf(index);
  // InitDbEvent has to run before the purchase, or the order carries an empty id.
  order.idEvent = idEvent;
  return order;
}

void UITankPackageNew::InitInfor(std::size_t option, const DataBaseCharacter* tank) {
  txtTankName.at(option)->setText(tank ? LocalizedName(tank->name) : "");
  holdStar.at(option)->object().setActive(tank);
  // The stars come from the tank's base level, converted to an evolution. The index was already
  // checked by at() above.
  if (tank) holdStar[option]->InitStar(ConfigStats::ConvertLvToEvolution(tank->baseLevel), true, tank->mix);
}

std::optional<DataTypeResource> UITankPackage::TankOf(const GroupPackData& option) const {
  // The first gift that is a whole character is shown; an option with none, such as one of cards,
  // gives no tank.
  const auto tank = std::ranges::find_if(option.gifts, &DataResource::IsChar);
  return tank == option.gifts.end() ? std::nullopt : std::optional(tank->type);
}

void DroneMeteorPack::InitContent() {
  constexpr std::int16_t Meteor = 3;
  const auto drones = DroneManager::Instance();
  const DB_Drone* const drone = drones->ReturnDBDrone(Meteor);
  if (!drone) return;
  txNameDrone->setText(
      engine::format("<color={0}>{1}</color>", drones->ReturnColor(Meteor), LocalizedName(drone->name)));
  skeGra->ShowDrone(Meteor);
}
