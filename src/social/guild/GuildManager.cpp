// The files, the guilds that the player has seen, and what the screens ask.
#include "social/guild/GuildManager.h"

#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/ListenToSync.h"
#include "engine/Color.h"
#include "engine/Numbers.h"
#include "engine/Owned.h"
#include "engine/Random.h"
#include "engine/Text.h"
#include "framework/MGTime.h"
#include "framework/store/LoadOrNew.h"
#include "quests/events/EventManager.h"
#include "records/Clamped.h"
#include "records/Const.h"
#include "sdk/app/PrefsBase.h"
#include "social/guild/GuildRequests.h"

DESCRIBE(GuildManager, engine::Component, dfDbGuild, dbAvaBgFrame, dbLevelGuild)

namespace {

constexpr char FILE_DB_GUILD[] = "db_guild.limc";
constexpr char FILE_ALL_GUILD[] = "all_guild.vcdt";
constexpr char FILE_LIST_GUILD[] = "list_guild.nmset";
constexpr char FILE_DATA_GUILD[] = "data_guild.vmeet";
constexpr char FILE_REQUEST_GUILD[] = "request_guild.nmset";

std::string notiKey(int state) {
  return "noti_guild_" + std::to_string(state);
}
std::string stampKey(GuildManager::Kind kind) {
  // AllGuild gives timestamp_request_guild0. Renumbering Kind would make one request read the
  // stored time of another.
  return "timestamp_request_guild" + std::to_string(static_cast<int>(kind));
}
std::string infoStampKey(int guildId) {
  return "timestamp_request_guildinfor" + std::to_string(guildId);
}

}

void GuildManager::onCreated() {
  Singleton::onCreated();
  LoadDBGuild();
  LoadAllGuild();
  LoadListGuild();
  LoadDataGuild();
  LoadDataRequestGuild();
  // Comes after the loading, so that OnSynchData compares the new account with the record from the
  // file.
  ListenToSync(this, &GuildManager::OnSynchData, "CheckErr SynchData Guild = {0}");
}

// A guild that the account names but whose record is missing is fetched when its screen opens.
void GuildManager::onStarted() {
  OweWhatWasSetAside();
  PayForFounding();  // an account that was taken over may bring both a guild and its price
  RequestCheckJoinGuild({});
  RequestAllGuild({});
}

DataUser& GuildManager::Me() {
  return DataManager::Instance()->GetMyInfo();
}

void GuildManager::LoadDBGuild() {
  // Without a readable file both pointers share the built-in table, so a change made through one
  // would show in the other.
  dbGuild = SaveLoadUtil::LoadDispensable<std::shared_ptr<DB_Guild>>(FILE_DB_GUILD).value_or(dfDbGuild);
}
void GuildManager::LoadAllGuild() {
  // Stays without a value when nothing could be loaded, which is not the same as an empty index:
  // SearchGuild then turns to listGuild.
  allGuild = SaveLoadUtil::LoadDispensable<std::vector<DataShortGuild>>(FILE_ALL_GUILD);
}
void GuildManager::LoadListGuild() {
  listGuild = SaveLoadUtil::LoadDispensable<std::vector<DataGuildRef>>(FILE_LIST_GUILD);
}
void GuildManager::LoadDataGuild() {
  dataGuild = SaveLoadUtil::LoadDispensable<DataGuildRef>(FILE_DATA_GUILD).value_or(nullptr);
}
void GuildManager::LoadDataRequestGuild() {
  dataRequestGuild = *LoadOrNew<std::vector<DataRequestGuild>>(FILE_REQUEST_GUILD);
}

void GuildManager::SaveDBGuild(std::shared_ptr<DB_Guild> table) {
  dbGuild = std::move(table);
  SaveLoadUtil::SaveData(dbGuild, FILE_DB_GUILD);
}
void GuildManager::SaveDataGuild() const {
  SaveLoadUtil::SaveData(dataGuild, FILE_DATA_GUILD);
}
void GuildManager::DeleteDataGuild() {
  SaveLoadUtil::DeleteFile(FILE_DATA_GUILD);
}
void GuildManager::SaveListGuild() const {
  // Needs a list to be there; UpdateListGuild and AddListGuild both set one before they call this.
  SaveLoadUtil::SaveData(*listGuild, FILE_LIST_GUILD);
}
void GuildManager::SaveDataRequestGuild() const {
  SaveLoadUtil::SaveData(dataRequestGuild, FILE_REQUEST_GUILD);
}

void GuildManager::OnSynchData(DataUser& newData) {
  dataRequestGuild.clear();  // the other account's
  SaveDataRequestGuild();
  // The record is kept if the new account is in the same guild. The requests above are dropped in
  // either case.
  if (!dataGuild || dataGuild->id == newData.guildId) return;
  dataGuild = nullptr;
  DeleteDataGuild();
}

// ---- How often the server is asked

std::int64_t GuildManager::GetTimestampRequest(Kind kind) {
  return PrefsBase::getTime(stampKey(kind));
}
void GuildManager::SetTimestampRequest(Kind kind, std::int64_t time) {
  PrefsBase::setTime(stampKey(kind), time);
}
std::int64_t GuildManager::GetTimestampRequestInfo(int guildId) {
  return PrefsBase::getTime(infoStampKey(guildId));
}
void GuildManager::SetTimestampRequestInfo(int guildId, std::int64_t time) {
  PrefsBase::setTime(infoStampKey(guildId), time);
}

// Spans are in milliseconds: TIMESPAN_RQ_LIST_GUILD, 1'800'000, is half an hour. The time is
// stored, so the wait goes on after a restart.
bool GuildManager::IsTooSoon(Kind kind, std::int64_t span) {
  return MGTime::IsRecent(GetTimestampRequest(kind), span);
}
void GuildManager::Stamp(Kind kind) {
  SetTimestampRequest(kind, MGTime::GetUtcTime());
}

// ---- Finding guilds

void GuildManager::RequestPermission(const std::string& verGuild) {
  if (verGuild == ConfigStats::cfVerGuild()) return;
  const auto take = [this, verGuild](const std::shared_ptr<DB_Guild>& table) {
    // An empty answer changes neither the table nor the version, so the next call with this
    // version asks again.
    if (!table || table->permissions.empty()) return;
    SaveDBGuild(table);
    // Set only after the table is saved, because this version is what stops further requests for
    // it.
    ConfigStats::cfVerGuild = verGuild;
  };
  API_GetPermission::Instance().RequestData(engine::owned(this, take), ApiManager::TimeOut);
}

void GuildManager::RequestAllGuild(JoinAnswer cb) {
  if (IsTooSoon(Kind::AllGuild, TIMESPAN_RQ_ALL_GUILD)) return Tell(cb, EStatusJoinGuild::NotRequest);
  const auto take = [this](const auto& index) {
    // Stamped when an answer arrives, not when the request is sent, so a request that ended in
    // Error may be repeated at once.
    Stamp(Kind::AllGuild);
    SaveAllGuild(*index);
    return EStatusJoinGuild::Success;
  };
  API_RequestAllGuild::Instance().RequestData(Answering(std::move(cb), take), ApiManager::TimeOut);
}

// The index only grows: a guild that the server no longer lists stays in it.
void GuildManager::SaveAllGuild(const std::vector<DataShortGuild>& index) {
  if (!allGuild) allGuild.emplace();
  for (const DataShortGuild& entry : index) {
    const auto known = std::ranges::find(*allGuild, entry.id, &DataShortGuild::id);
    if (known == allGuild->end()) {
      allGuild->push_back(entry);
    } else {
      // Only the name of a known guild is refreshed; the rest of its entry stays as first
      // received.
      known->name = entry.name;
    }
  }
  SaveLoadUtil::SaveData(*allGuild, FILE_ALL_GUILD);
}

void GuildManager::RequestListGuild(const std::string& guildId, JoinAnswer cb) {
  if (IsTooSoon(Kind::ListGuild, TIMESPAN_RQ_LIST_GUILD)) return Tell(cb, EStatusJoinGuild::NotRequest);
  const auto take = [this](const auto& guilds) {
    Stamp(Kind::ListGuild);
    UpdateListGuild(*guilds);
    return EStatusJoinGuild::Success;
  };
  API_RequestListGuild::Instance().RequestData(guildId, Answering(std::move(cb), take), ApiManager::TimeOut);
}

void GuildManager::UpdateListGuild(std::vector<DataGuildRef> guilds) {
  // Nulls must go before Init is called, and also because FindGuild and AddListGuild read the id
  // through each pointer of the list.
  std::erase(guilds, nullptr);
  for (const DataGuildRef& guild : guilds) guild->Init();
  // The answer replaces the whole list, so a guild that AddListGuild put there is lost unless the
  // answer has it too.
  listGuild = std::move(guilds);
  SaveListGuild();
}

// A guild that nobody is in any more leaves the list.
void GuildManager::AddListGuild(const DataGuildRef& data) {
  if (!listGuild) listGuild.emplace();
  // The new record takes the place of the one with the same id, so a guild stands in the list
  // once. `data` must not be null.
  const auto known = std::ranges::find(*listGuild, data->id, &DataGuild::id);
  if (data->members.empty()) {
    if (known != listGuild->end()) listGuild->erase(known);
  } else if (known == listGuild->end()) {
    listGuild->push_back(data);
  } else {
    *known = data;
  }
  SaveListGuild();
}

DataGuildRef GuildManager::FindGuild(int guildId) const {
  // Null stands both for a list that was never received and for a guild that isn't in it.
  if (!listGuild) return nullptr;
  const auto found = std::ranges::find(*listGuild, guildId, &DataGuild::id);
  return found == listGuild->end() ? nullptr : *found;
}

void GuildManager::GetDataGuild(int guildId, std::function<void(DataGuildRef)> cb, bool isRequest) {
  // A known guild is handed over at once. So is null for an unknown one when isRequest is false,
  // since the caller then wants no wait.
  if (FindGuild(guildId) || !isRequest) return cb(FindGuild(guildId));
  // The status is ignored and the list is searched again: if the request failed and the guild
  // still isn't there, the callback gets null.
  RequestGuildInfo(guildId, [this, guildId, cb](EStatusMemberGuild) { cb(FindGuild(guildId)); }, true);
}

void GuildManager::SearchGuild(const std::string& keySearch, std::function<void(std::vector<DataGuildRef>)> cb) {
  // One test serves both DataShortGuild and DataGuild, as each has an id and a name. Searching
  // "12" matches the guild with id 12 and those with "12" in their names; text that isn't a number
  // looks for id 0, while a guild on record has an id above 0.
  const auto matches = [part = engine::lowerCase(keySearch),
                        idSearch = engine::readWhole(keySearch).value_or(0)](const auto& guild) {
    return guild.id == idSearch || engine::contains(engine::lowerCase(guild.name), part);
  };
  // The search runs whatever the status is: after NotRequest or Error it simply uses the index
  // that is already here.
  RequestAllGuild([this, matches, cb](EStatusJoinGuild) {
    std::vector<DataGuildRef> found;
    if (allGuild) {
      for (const DataShortGuild& entry : *allGuild) {
        if (matches(entry) && FindGuild(entry.id)) found.push_back(FindGuild(entry.id));
      }
    } else if (listGuild) {
      // Reached only when no index was ever loaded or received. The entries here are full records,
      // so they need no second lookup.
      std::ranges::copy_if(*listGuild, std::back_inserter(found), [&](const auto& guild) { return matches(*guild); });
    }
    cb(std::move(found));
  });
}

// ---- Rights

bool GuildManager::CanInviteUser(EPermissionGuild role) const {
  // This and the four checks below ask dbGuild, so a table taken by RequestPermission changes the
  // answers at once.
  return dbGuild->Allows(role, &DB_PermissionGuild::invite);
}
bool GuildManager::CanSettingGuild(EPermissionGuild role) const {
  return dbGuild->Allows(role, &DB_PermissionGuild::updateProfile);
}
bool GuildManager::CanPromote(EPermissionGuild role, EPermissionGuild target) const {
  return dbGuild->Allows(role, &DB_PermissionGuild::promote, target);
}
bool GuildManager::CanDemote(EPermissionGuild role, EPermissionGuild target) const {
  return dbGuild->Allows(role, &DB_PermissionGuild::demote, target);
}
bool GuildManager::CanKick(EPermissionGuild role, EPermissionGuild target) const {
  return dbGuild->Allows(role, &DB_PermissionGuild::kick, target);
}

// ---- What is shown

std::string GuildManager::GetPermissionKey(EPermissionGuild role) const {
  const DB_PermissionGuild* const entry = dfDbGuild->Find(role);
  // A role without an entry in the built-in table gives an empty key.
  return entry ? entry->name : "";
}

std::string GuildManager::GetColorPermission(EPermissionGuild role) const {
  const DB_PermissionGuild* const entry = dfDbGuild->Find(role);
  if (!entry) return std::string(Const::COLOR_YELLOW);
  const auto [r, g, b, a] = entry->color;
  return engine::Color{r, g, b, a}.toText().substr(1);  // without its "#"
}

std::string GuildManager::GetVerificationKey(EGuildVerification type) {
  if (type == EGuildVerification::AnyoneCanJoin) return "anyone_can_join_guild";
  // Any type other than the two named ones counts as needing verification.
  return type == EGuildVerification::UnableToJoin ? "unable_join_guild" : "verification_needed_guild";
}

const std::string& GuildManager::GetAva(int id) const {
  return Clamped(dbAvaBgFrame->avatars, id);
}
const std::string& GuildManager::GetBg(int id) const {
  return Clamped(dbAvaBgFrame->bg, id);
}
int GuildManager::GetRequireLevelPoint(int level) const {
  // Levels count from 1 and the table from 0: level 3 reads entry 2. Level 0 or less is raised to
  // 1 and reads entry 0.
  return Clamped(dbLevelGuild->rqPoint, std::max(level, 1) - 1);
}

// Renews the player's entry in dataGuild itself and returns that same record, not a copy. The file
// is not written here.
DataGuildRef GuildManager::GetOwnGuildToShow() {
  if (!dataGuild) return nullptr;
  if (const auto entry = dataGuild->FindMember(Me().userId)) {
    // Put aside because the next step overwrites the whole entry: a member with 40 points in the
    // record still has 40 afterwards, whatever Me() holds.
    const int points = entry->pointActivityGuild;  // only the server counts them
    *entry = Me();
    entry->pointActivityGuild = points;
  }
  // Runs after the entry was renewed, and also when the player isn't among the members.
  dataGuild->Init();
  return dataGuild;
}

bool GuildManager::GetNotiGuild() const {
  // The order matters: HasGuildRecord rules out a null record before its id is read, and also the
  // one with id 0 that stays after leaving. A record of a guild other than the account's shows
  // nothing. The boss is asked about only when no request to join waits.
  return HasGuildRecord() && dataGuild->id == Me().guildId && (GetNotiGuild(0) || GetNotiGuildBoss());
}

bool GuildManager::GetNotiGuild(int state) {
  // A state that was never stored counts as nothing waiting.
  return PrefsBase::getInt(notiKey(state), 0) == 1;
}
void GuildManager::SetNotiGuild(int state, bool value) {
  PrefsBase::setInt(notiKey(state), value);
}

bool GuildManager::GetNotiGuildBoss() {
  try {
    return EventManager::Instance()->GetNotiGuildBoss();
  } catch (const std::exception&) {
    return false;  // an event that the server wrote badly is not worth a dot
  }
}

std::vector<DataResource> GuildManager::GetRewardGuildBoss() {
  // The three amounts are drawn independently, and gold comes in hundreds: a draw of 7 gives 700.
  // Each call draws again, so a caller that shows the reward and then grants it must keep the one
  // result.
  engine::Random& chance = engine::Random::shared();
  return {DataResource::Init(RES_type::Gold, 0, 100 * chance.whole(5, 11)),
          DataResource::Init(RES_type::Gem, 0, chance.whole(1, 5)),
          DataResource::Init(RES_type::RandomEvolution, 0, chance.whole(5, 11))};
}
