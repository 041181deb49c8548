/*
 * Decides which factions may enter a tower and on which weekdays it is open, and lists the owned
 * tanks that fit by faction. TanksFor doesn't look at the day, so whoever needs both answers has
 * to ask for both.
 */
#include "data/modes/Towers.h"

#include "data/DataManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "platform/Device.h"

bool ETowerTypeExtension::IsCompatibleWithTower(EFactionUnit factionUnit, ETowerType towerType) {
  switch (towerType) {
    case ETowerType::TowerAll:
      // A range check, which relies on the playable factions lying between Neutral and Light in
      // the enum. A faction outside it is refused even here.
      return factionUnit >= EFactionUnit::Neutral && factionUnit <= EFactionUnit::Light;
    case ETowerType::TowerNeutral:
      return factionUnit == EFactionUnit::Neutral;
    case ETowerType::TowerDark:
      return factionUnit == EFactionUnit::Dark;
    case ETowerType::TowerLight:
      return factionUnit == EFactionUnit::Light;
  }
  return false;
}

bool Towers::IsOpenOn(ETowerType tower, MGTime::DayOfWeek day) {
  using enum MGTime::DayOfWeek;
  if (tower == ETowerType::TowerAll || day == Sunday) return true;
  if (day == Monday || day == Thursday) return tower == ETowerType::TowerNeutral;
  if (day == Tuesday || day == Friday) return tower == ETowerType::TowerDark;
  // Wednesday and Saturday are left. A value that is no tower fails each comparison and so counts
  // as open on Sundays only.
  return tower == ETowerType::TowerLight;
}

bool Towers::IsModeOpen(ETowerType tower) {
  // The offset is added before the weekday is taken, so the day changes at local midnight: two
  // hours ahead of UTC, Monday 23:00 UTC is already Tuesday.
  return IsOpenOn(tower, MGTime::TimestampToWeekDays(MGTime::GetUtcTime() + engine::Device::current().fromUtc()));
}

std::vector<DataTypeResource> Towers::TanksFor(ETowerType tower) {
  const DataManager& hub = *DataManager::Instance();
  std::vector<DataTypeResource> tanks;
  for (const auto& [tank, unit] : hub.AllDataTankOwn) {
    if (ETowerTypeExtension::IsCompatibleWithTower(hub.dbCharacter().GetDatabaseCharacter(tank).faction, tower))
      tanks.push_back(tank);
  }
  return tanks;
}
