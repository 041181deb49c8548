// The tanks that the player owns, their skins, and how any tank comes into a scene.
#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/Log.h"
#include "engine/Numbers.h"
#include "engine/Owned.h"
#include "framework/DetectQuality.h"
#include "framework/store/SaveLoadUtil.h"
#include "records/saved/DataOther.h"
#include "records/saved/DataSkillTree.h"
#include "sdk/app/PrefsBase.h"

namespace {

// Holds the owned tanks in memory with one file for each, and makes the objects that show any
// tank. Changes go to the shared record in AllDataTankOwn and then through WriteTank to its file,
// while the current tank is only a key into that map. Loading has to fill the map before the
// current tank is chosen. The default skins live apart in the preferences, because they can be
// given before the tank itself.
constexpr char FILE_DATA_TANK[] = "data_tank_";
constexpr char FILE_CURRENT_DATA_TANK[] = "data_current_tank.ace";
constexpr char LOAD_PATH[] = "Tanks/";
// Every number ends with a comma, so SetDefaultSkin can simply append: "0," and skin 3 make
// "0,3,".
constexpr char BornWithFirstSkin[] = "0,";
const DataTypeResource StartingTank{RES_type::Char_Player, 0};

std::string getPathLoadDataTank(const DataTypeResource& tank) {
  // The name is built from kind and id alone, so a change to any part of it leaves the tanks
  // already saved unfound.
  return FILE_DATA_TANK + KindName(tank.resType) + std::to_string(tank.id) + ".aade";
}

}

bool DataManager::IsOwned(const DataTypeResource& tank) const {
  return AllDataTankOwn.contains(tank);
}
DataUnitRef DataManager::GetOwned(const DataTypeResource& tank) const {
  if (!IsOwned(tank)) throw std::out_of_range("the player has no " + DataTypeResource::GetKeyRes(tank));
  return AllDataTankOwn.at(tank);
}
DataUnitRef DataManager::GetCurrentDataUnit() const {
  return GetOwned(_myDataTank);
}

void DataManager::LoadAllDataUnitOwn() {
  AllDataTankOwn.clear();
  // Goes by the table, so the file of a tank that has left the table isn't read.
  for (const DataBaseCharacter& tank : dbCharacter().dataPlayer) {
    if (auto owned = SaveLoadUtil::LoadData<DataUnitRef>(getPathLoadDataTank(tank.resType)))
      AllDataTankOwn[(*owned)->type] = *owned;
  }
  // Guarantees at least one tank, which LoadCurrentDataUnit relies on when it takes the first of
  // the map.
  if (AllDataTankOwn.empty()) SaveDataTank(std::make_shared<DataUnit>(DataUnit{.type = StartingTank}));
}

void DataManager::LoadCurrentDataUnit() {
  const auto saved = SaveLoadUtil::LoadData<DataUnit>(FILE_CURRENT_DATA_TANK);
  if (saved && IsOwned(saved->type)) {
    // Only the type is taken from this file. Level, skins and the rest come from the tank's own
    // file, so a stale copy here does no harm.
    _myDataTank = saved->type;
  } else {
    SaveCurrentDataTank(IsOwned(StartingTank) ? StartingTank : AllDataTankOwn.begin()->first);
  }
}

void DataManager::SaveCurrentDataTank(const DataTypeResource& tank) {
  // GetOwned throws for a tank that isn't owned, before the file or the current choice has
  // changed.
  SaveLoadUtil::SaveData(*GetOwned(tank), FILE_CURRENT_DATA_TANK);
  _myDataTank = tank;
}

void DataManager::SaveDataTank(const DataUnitRef& tank) {
  if (!tank) return;
  // Has to come before the insertion below, after which the tank would count as owned and miss its
  // default skins.
  if (!IsOwned(tank->type)) tank->listSkin = GetDefaultSkin(tank->type);
  AllDataTankOwn[tank->type] = tank;
  WriteTank(*tank);
}
void DataManager::WriteTank(const DataUnit& tank) const {
  SaveLoadUtil::SaveData(tank, getPathLoadDataTank(tank.type));
}

void DataManager::UpgradeUnit(const DataTypeResource& tank) {
  DataUnit& owned = *GetOwned(tank);
  ++owned.level;
  WriteTank(owned);
}
void DataManager::EvolutionUnit(const DataTypeResource& tank) {
  // Evolution raises the level as well, and UpgradeUnit writes both in one go: level 10 with
  // evolution 1 becomes level 11 with evolution 2.
  ++GetOwned(tank)->levelEvolution;
  UpgradeUnit(tank);
}
void DataManager::ClaimStoryGift(const DataTypeResource& tank) {
  DataUnit& owned = *GetOwned(tank);
  owned.stateStory = 1;
  WriteTank(owned);
}
void DataManager::SetDroneToDataUnit(const DataTypeResource& tank, const DataDroneRef& drone) {
  if (!IsOwned(tank)) return;
  DataUnit& owned = *GetOwned(tank);
  // A tank carries at most one drone, so the old one goes first, and a null drone leaves it with
  // none.
  owned.drones.clear();
  if (drone) owned.drones.push_back(drone);
  WriteTank(owned);
}

void DataManager::ReplaceTanks(const std::vector<DataUnitRef>& tanks, const std::vector<DataDfSkin>& skins) {
  // The map is emptied first so that IsOwned below asks the new set. With tanks 0 and 2 before and
  // 2 and 5 in the copy, 2 and 5 are written and the file of 0 is deleted.
  const auto before = std::exchange(AllDataTankOwn, {});
  for (const DataUnitRef& tank : tanks) {
    // Stored directly, since SaveDataTank would replace the copy's skins with this device's
    // defaults.
    AllDataTankOwn[tank->type] = tank;
    WriteTank(*tank);
  }
  for (const auto& [type, tank] : before) {
    if (!IsOwned(type)) SaveLoadUtil::DeleteFile(getPathLoadDataTank(type));
  }
  for (const DataBaseCharacter& tank : dbCharacter().dataPlayer) {
    const auto skin = std::ranges::find_if(
        skins, [&](const DataDfSkin& s) { return s.res == tank.resType.resType && s.id == tank.resType.id; });
    // Tanks that the copy doesn't mention are blanked too, or this device's earlier default skins
    // would outlive the takeover.
    PrefsBase::setString(SkinKey(tank.resType), skin == skins.end() ? "" : skin->dfSkin);
  }
}

std::string DataManager::SkinKey(const DataTypeResource& tank) {
  return "df_skin_unit" + KindName(tank.resType) + std::to_string(tank.id);
}

std::vector<std::uint8_t> DataManager::GetDefaultSkin(const DataTypeResource& tank) const {
  std::vector<std::uint8_t> skins{0};
  const std::string text = PrefsBase::getString(SkinKey(tank), BornWithFirstSkin);
  for (const std::string& part : engine::itemsOf(text, ',')) {
    const auto skin = engine::readWhole(part);
    // One bad part discards the whole text: "0,300," gives skin 0 alone, because 300 doesn't fit
    // in a byte.
    if (!skin || !std::in_range<std::uint8_t>(*skin)) {
      engine::Log::error("CheckErr ex: default skin: " + text);
      return {0};
    }
    skins.push_back(static_cast<std::uint8_t>(*skin));
  }
  return skins;
}

void DataManager::SetDefaultSkin(const DataTypeResource& tank, const std::vector<int>& skins) {
  std::string text = PrefsBase::getString(SkinKey(tank), BornWithFirstSkin);
  // Numbers are appended unchecked, so they must be from 0 to 255, or GetDefaultSkin falls back to
  // skin 0. Repeats do no harm, as the list is only asked whether it contains a skin.
  for (const int skin : skins) text += std::to_string(skin) + ",";
  PrefsBase::setString(SkinKey(tank), text);
}

void DataManager::UnlockSkin(const DataTypeResource& tank, std::uint8_t skin) {
  DataUnit& owned = *GetOwned(tank);
  // An empty list takes the defaults first; with the new skin in it, it would no longer be empty
  // and they would never be added.
  if (owned.listSkin.empty()) owned.listSkin = GetDefaultSkin(tank);
  if (std::ranges::count(owned.listSkin, skin) > 0) return;
  owned.listSkin.push_back(skin);
  owned.skin = skin;
  WriteTank(owned);
}
void DataManager::SelectSkin(const DataTypeResource& tank, std::uint8_t skin) {
  // Whether the skin is unlocked isn't checked here, so that is up to the caller.
  if (!IsOwned(tank) || GetOwned(tank)->skin == skin) return;
  GetOwned(tank)->skin = skin;
  WriteTank(*GetOwned(tank));
}
bool DataManager::HasSkin(const DataTypeResource& skin) const {
  // A skin carries the id of its tank, which is how the owner is found.
  const DataTypeResource tank{RES_type::Char_Player, skin.id};
  const auto skins = IsOwned(tank) ? GetOwned(tank)->listSkin : GetDefaultSkin(tank);
  return DataTypeResource::IsSkinUnit(skin) && std::ranges::count(skins, skin.SkinNumber()) > 0;
}

engine::TemplateRef DataManager::LoadCharacter(const DataUnit& unit) const {
  const auto character = engine::Template::load(LOAD_PATH + dbCharacter().GetLoadPath(unit));
  const auto thinned = character ? character->get<HasQuality>() : nullptr;
  // The template is changed before it is handed on, so objects made from it are already thinned.
  if (thinned) detectQuality->SetQualityUnit(*thinned, unit.type.resType, unit.type.id);
  return character;
}

void DataManager::LoadCharacterAsync(engine::Handled& asker, const DataUnit& unit,
                                     std::function<void(engine::TemplateRef)> onDone) const {
  // The unit is captured by value, as the caller's reference may not last until the load runs.
  engine::Content::later(
      asker, engine::owned(this, [this, unit, onDone = std::move(onDone)] { onDone(LoadCharacter(unit)); }));
}

engine::Ref<engine::Object> DataManager::SpawnCharacter(const DataUnit& unit, engine::Object* parent,
                                                        engine::Vec2 position) const {
  const auto character = engine::instantiate(LoadCharacter(unit), parent, {.position = position});
  character->setActive(true);
  return character;
}
engine::Ref<engine::Object> DataManager::SpawnCharacter(std::string_view path, engine::Object* parent,
                                                        engine::Vec2 position) {
  // Loads by path without LoadCharacter, so no quality setting is applied.
  const auto character = engine::instantiate(engine::Template::load(path), parent, {.position = position});
  character->setActive(true);
  return character;
}

engine::Ref<engine::Object> DataManager::SpawnUIUnit(const DataUnit& unit, engine::Object& hold) const {
  // The skin comes from the player's own record, not from the unit passed in; a tank that isn't
  // owned is shown in skin 0.
  const int skin = IsOwned(unit.type) ? GetOwned(unit.type)->skin : 0;
  return engine::instantiate(engine::Template::load(dbCharacter().GetDbSkin(unit.type, skin)->loadPathUI), &hold);
}

void DataManager::SpawnUIUnitAsync(std::string path, engine::Object& hold,
                                   std::function<void(engine::Ref<engine::Object>)> cb) {
  if (!cb) return;
  // The holder is captured by reference, which works only because the call is tied to that same
  // holder.
  engine::Content::later(hold, [path = std::move(path), &hold, cb = std::move(cb)] {
    cb(engine::instantiate(engine::Template::load(path), &hold));
  });
}

int DataManager::GetCurrentPower() const {
  return ConfigStats::GetPower(ConfigStats::GetPlayerStats(*GetCurrentDataUnit(), false));
}
// The factions of other players aren't known.
int DataManager::GetPower(const DataUser& user, const DataUnit& tank) {
  // A user with the player's own userId is rated from the local state, whatever vip level and
  // skill tree the record carries.
  const bool isOwn = user.userId == Instance()->_dataUser->userId;
  return ConfigStats::GetPower(isOwn ? ConfigStats::GetPlayerStats(tank, false)
                                     : ConfigStats::GetStats(tank, user.vip, user.SkillTree.get(), {}, false));
}
