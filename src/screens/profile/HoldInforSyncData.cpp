/*
 * Fills the card of one account: its look, campaign level, number of tanks, day of the last save
 * and the tank in use with its power. Init keeps shared ownership of the account, and dataUser is
 * null until it has run. SetSelect changes only the mark, so the choice can move without filling
 * the card again.
 */
#include "screens/profile/HoldInforSyncData.h"

#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/MGTime.h"
#include "framework/ui/Localized.h"
#include "records/saved/DataOther.h"
#include "widgets/players/PlayerLook.h"
#include "widgets/tanks/FigureUi.h"
#include "widgets/tanks/HoldTopInforUnit.h"

DESCRIBE(HoldInforSyncData, engine::Component, look, holdTopInforUnit, figure, txtLastSave, txtTankOwn,
         txtLevelCampaign, btnSelect, objSelect, objUnselect)

namespace {

// The first tank stands in where the account names none that this game knows.
DataUnit tankInUse(const DataUser& account) {
  const auto& known = DataManager::Instance()->dbCharacter().dataPlayer;
  const DataUnitRef current = account.OtherData->curUnit;
  // A current unit whose type is missing from the table counts as none, so an account can't bring
  // in a type that the lookups in Init don't know.
  const bool isKnown = current && std::ranges::count(known, current->type, &DataBaseCharacter::resType) > 0;
  const DataUnit tank = isKnown ? *current : DataUnit{{RES_type::Char_Player, 0}};
  // The account's own entry of this type wins; the one built above is returned only when AllUnit
  // has none.
  const auto owned = std::ranges::find(account.AllUnit, tank.type, &DataUnit::type);
  return owned == account.AllUnit.end() ? tank : **owned;
}

}

void HoldInforSyncData::Init(std::shared_ptr<DataUser> data, bool isSelect) {
  SetSelect(isSelect);
  dataUser = std::move(data);
  dataUser->InitData();
  look->Show(*dataUser);
  txtLevelCampaign->setText(Localized("level_x", dataUser->levelCampain));
  txtTankOwn->setText(Localized("tank_owned_x", dataUser->AllUnit.size()));
  const std::string saved = engine::writeDate(MGTime::TimestampToDateTime(dataUser->lastSave));
  // Keeps the day, which stands before the T. If there is no T, find gives npos and the whole text
  // stays.
  txtLastSave->setText(saved.substr(0, saved.find('T')));

  // Without the factions' help, which is only known of the account in use.
  const DataUnit tank = tankInUse(*dataUser);
  const Stats stats = ConfigStats::GetStats(tank, dataUser->vip, dataUser->SkillTree.get(), {}, false);
  holdTopInforUnit->Init(DataManager::Instance()->dbCharacter().GetDatabaseCharacter(tank.type), tank,
                         ConfigStats::GetPower(stats));
  figure->ShowTank(tank.type, tank.skin);
}

void HoldInforSyncData::SetSelect(bool isSelect) {
  IsSelect = isSelect;
  objSelect->setActive(isSelect);
  objUnselect->setActive(!isSelect);
}
