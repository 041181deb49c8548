/*
 * Reads, copies and clears the account record, four parts of which travel as JSON texts. InitData
 * turns the texts into records and must run before those records are used. Nothing here writes
 * changed records back into the texts.
 */
#include "records/saved/DataUser.h"

#include <nlohmann/json.hpp>

#include "engine/Log.h"
#include "records/saved/DataOther.h"
#include "records/saved/DataSkillTree.h"

REGISTER_TYPE(DataUser)
void DataUser::describe(engine::TypeBuilder<DataUser>& type) {
  ENGINE_FOR_EACH(ENGINE_ADD_MEMBER, DataUser, status, userId, deviceId, socialId, platform, name, country, verApp,
                  lastSave, power, avaId, frameId, vip, lvCommon, levelCampain, rank, skillTree, allUnit, formationPvP,
                  eloPvP, guildId, pointActivityGuild, permissionGuild, otherData, FormationPvP)
  type.nullWhenEmpty({"userId", "deviceId", "socialId", "platform", "name", "country", "verApp", "skillTree", "allUnit",
                      "formationPvP", "otherData"});
}

namespace {

template <class T>
bool readPart(const std::string& text, T& part, std::string_view name) {
  // An empty text is no failure, and the part stays as it is.
  if (text.empty()) return true;
  try {
    engine::Json json = engine::parseJson(text, name);
    engine::Reader reader;
    // Read into a fresh value first, so a text that fails halfway leaves the part untouched.
    T fresh{};
    engine::valueType<T>().read(&fresh, json, reader);
    part = std::move(fresh);
    return true;
  } catch (const std::exception& error) {
    engine::Log::error("CheckErr: SynchData - " + std::string(name) + " Err: " + error.what());
    return false;
  }
}

// Lists from the server may hold nulls, which are removed.
template <class... Lists>
void closeGaps(Lists&... lists) {
  (std::erase(lists, nullptr), ...);
}

}

bool DataUser::InitData() {
  bool whole = readPart(skillTree, SkillTree, "Skill Tree");
  // With &= each part is read even after an earlier one failed; && would skip the rest.
  whole &= readPart(otherData, OtherData, "Other Data");
  whole &= readPart(allUnit, AllUnit, "All Unit");
  whole &= readPart(formationPvP, FormationPvP, "PvP");
  // An empty or failed text can leave these pointers null, and OtherData is dereferenced just
  // below.
  if (!SkillTree) SkillTree = std::make_shared<DataSkillTree>();
  if (!OtherData) OtherData = std::make_shared<DataOther>();

  DataOther& other = *OtherData;
  closeGaps(AllUnit, other.eventUser, other.items, other.mails, other.quests, other.bossPack, other.eventBossSecret,
            other.packBattlePasses);
  // Runs after AllUnit has lost its nulls, since each unit is dereferenced.
  for (const DataUnitRef& unit : AllUnit) closeGaps(unit->ListItem, unit->drones);
  return whole;
}

void DataUser::SetDataSave(const DataUser& from) {
  userId = from.userId;
  deviceId = from.deviceId;
  socialId = from.socialId;
  name = from.name;
  avaId = from.avaId;
  frameId = from.frameId;
  guildId = from.guildId;
  pointActivityGuild = from.pointActivityGuild;
  permissionGuild = from.permissionGuild;
}

// Clears the texts, not the records that InitData made from them; a later InitData leaves those in
// place, because it skips empty texts.
void DataUser::IgnoreDataSaveLocal() {
  power = lvCommon = levelCampain = vip = 0;
  lastSave = 0;
  verApp = skillTree = otherData = allUnit = formationPvP = country = {};
}
