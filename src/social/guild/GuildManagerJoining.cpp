// How the player comes into a guild and out of it.
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "engine/Owned.h"
#include "framework/MGTime.h"
#include "framework/ui/UIManager.h"
#include "sdk/analytics/LogServer.h"
#include "social/guild/GuildManager.h"
#include "social/guild/GuildRequests.h"

bool GuildManager::CanCheckJoinGuild() {
  const DataManager& hub = *DataManager::Instance();
  return hub.GetIntValue(EKeyInt::check_join_guild) == 1 || hub.GetIntValue(EKeyInt::price_of_guild) > 0;
}
void GuildManager::SetCanCheckJoinGuild(bool value) {
  DataManager::Instance()->SetIntValue(EKeyInt::check_join_guild, value);
}

bool GuildManager::IsWaitingFor(int guildId) const {
  const auto request = std::ranges::find(dataRequestGuild, guildId, &DataRequestGuild::id);
  return request != dataRequestGuild.end() && request->IsRequestJoin();
}

bool GuildManager::KnowsOwnGuild() const {
  return HasGuildRecord() && dataGuild->id == Me().guildId && dataGuild->FindMember(Me().userId);
}

// ---- Requests

void GuildManager::RequestCheckJoinGuild(JoinAnswer cb) {
  using enum EStatusJoinGuild;
  if (IsTooSoon(Kind::CheckJoinGuild, TIMESPAN_RQ_CHECK_JOIN_GUILD)) return Tell(cb, NotRequest);
  if (!CanCheckJoinGuild()) return Tell(cb, Error);
  if (HasGuildRecord() || Me().guildId > 0) {
    EndWaiting();
    return Tell(cb, Error);
  }
  SendCheckJoinGuild(std::move(cb));
}

void GuildManager::SendCheckJoinGuild(JoinAnswer cb) {
  using enum EStatusJoinGuild;
  const auto take = [this](const DataGuildRef& answer) {
    const auto status = static_cast<EStatusJoinGuild>(answer->status);
    if (status == Success && answer->id < 1) return Error;
    Stamp(Kind::CheckJoinGuild);
    if (status == Success) JoinGuild(answer);
    if (status == Success || status == WaitAccept) return status;
    EndWaiting();
    return HasNotAccept;
  };
  API_CheckJoinGuild::Instance().RequestData(Answering(std::move(cb), take), ApiManager::TimeOut);
}

// The server may take the player in and its answer get lost, so a check is due from the moment of asking.
void GuildManager::RequestJoinGuild(int guildId, JoinAnswer cb) {
  using enum EStatusJoinGuild;
  if (Me().guildId > 0) return Tell(cb, Error);
  SetCanCheckJoinGuild(true);
  const auto take = [this, guildId](const DataGuildRef& answer) {
    const auto status = static_cast<EStatusJoinGuild>(answer->status);
    if (status == Success) {
      if (answer->id < 1) return Error;
      JoinGuild(answer);
      return Success;
    }
    AddRequestGuild(guildId, MGTime::GetUtcTime(), status == WaitAccept);
    SetCanCheckJoinGuild(std::ranges::any_of(dataRequestGuild, &DataRequestGuild::IsRequestJoin));
    return status == WaitAccept ? WaitAccept : HasNotAccept;
  };
  API_RequestJoinGuild::Instance().RequestData(guildId, Answering(std::move(cb), take), ApiManager::TimeOut);
}

void GuildManager::RequestCancelJoinGuild(int guildId, JoinAnswer cb) {
  const auto take = [this, guildId](int answer) {
    if (answer != 1) return EStatusJoinGuild::Error;
    AddRequestGuild(guildId, false);
    return EStatusJoinGuild::Success;
  };
  API_CancelJoinGuild::Instance().RequestData(guildId, Answering(std::move(cb), take), ApiManager::TimeOut);
}

// The server may found the guild and its answer get lost, so whoever gets no guild asks whether he is in one.
void GuildManager::RequestCreateGuild(const DataGuild& data, int price, MemberAnswer cb) {
  using enum EStatusMemberGuild;
  if (IsTooSoon(Kind::CreateGuild, TIMESPAN_RQ_CREATE_GUILD)) return Tell(cb, NotRequest);
  if (Me().guildId > 0) return Tell(cb, Error);
  DataManager::Instance()->SetIntValue(EKeyInt::price_of_guild, price);
  const auto take = [this, cb = std::move(cb), guild = std::make_shared<DataGuild>(data)](int guildId) {
    if (guildId < 1) {
      return SendCheckJoinGuild(
          [cb](EStatusJoinGuild found) { Tell(cb, found == EStatusJoinGuild::Success ? Success : Error); });
    }
    CreateGuild(guild, guildId);
    Tell(cb, Success);
  };
  API_CreateGuild::Instance().RequestData(data, engine::owned(this, take), ApiManager::TimeOut);
}

void GuildManager::RequestGuildInfo(int guildId, MemberAnswer cb, bool isLimit) {
  using enum EStatusMemberGuild;
  constexpr std::int64_t SpanOfOwnGuild = 100'000;
  const bool wasOwn = guildId > 0 && guildId == Me().guildId;
  const std::int64_t span = wasOwn ? SpanOfOwnGuild : TIMESPAN_RQ_INFO_GUILD;
  if (isLimit && MGTime::IsRecent(GetTimestampRequestInfo(guildId), span)) return Tell(cb, NotRequest);
  const auto take = [this, guildId, wasOwn](const DataGuildRef& answer) {
    if (answer->id < 1) return Error;
    answer->Init();
    AddListGuild(answer);
    SetTimestampRequestInfo(guildId, MGTime::GetUtcTime());
    // What was asked before the player joined says nothing about him.
    if (!wasOwn || answer->id != Me().guildId) return Success;
    UpdateGuild(answer);
    return Me().guildId > 0 ? Success : WasKicked;
  };
  API_RequestGuildInfor::Instance().RequestData(guildId, Answering(std::move(cb), take), ApiManager::TimeOut);
}

void GuildManager::RequestLeaveGuild(MemberAnswer cb) {
  const auto take = [this](int answer) {
    if (answer != 1) return EStatusMemberGuild::Error;
    LeaveGuild();
    return EStatusMemberGuild::Success;
  };
  API_LeaveGuild::Instance().RequestData(Answering(std::move(cb), take), ApiManager::TimeOut);
}

// ---- What changes on this device

void GuildManager::AddRequestGuild(int id, std::int64_t time, bool isRequestJoin) {
  const DataRequestGuild request{id, time, isRequestJoin};
  const auto known = std::ranges::find(dataRequestGuild, id, &DataRequestGuild::id);
  (known == dataRequestGuild.end() ? dataRequestGuild.emplace_back() : *known) = request;
  SaveDataRequestGuild();
}

void GuildManager::AddRequestGuild(int id, bool isRequestJoin) {
  const auto known = std::ranges::find(dataRequestGuild, id, &DataRequestGuild::id);
  AddRequestGuild(id, known == dataRequestGuild.end() ? MGTime::GetUtcTime() : known->time, isRequestJoin);
}

// The server holds no request of the player any more: he has been turned down, or is in a guild.
void GuildManager::EndWaiting() {
  for (DataRequestGuild& request : dataRequestGuild) request.isRqJoin = 0;
  SaveDataRequestGuild();
  SetCanCheckJoinGuild(false);
  PayForFounding();
}

// Older versions took the price out of the balance as soon as a guild was asked for. In an account that was saved then,
// the gems come back, and are owed as they would be now.
void GuildManager::OweWhatWasSetAside() {
  DataManager& hub = *DataManager::Instance();
  const int price = hub.GetIntValue(EKeyInt::gems_set_aside);
  if (price == 0) return;
  hub.SetIntValue(EKeyInt::gems_set_aside, 0);
  hub.SetIntValue(EKeyInt::price_of_guild, price);
  hub.AddRes({RES_type::Gem, 0}, price, LogServer::CreateGuild);
}

// The price stays noted until the player is in a guild, however often he has been told that he is in none: a slow
// server may found his guild later. Takes no more than he has, as he may have gone on spending.
void GuildManager::PayForFounding() {
  DataManager& hub = *DataManager::Instance();
  const int price = hub.GetIntValue(EKeyInt::price_of_guild);
  if (price == 0 || Me().guildId < 1) return;
  hub.SetIntValue(EKeyInt::price_of_guild, 0);
  if (Me().permissionGuild != EPermissionGuild::Leader) return;
  hub.AddRes({RES_type::Gem, 0}, -std::min(price, hub.GetRes(RES_type::Gem)), LogServer::CreateGuild);
  UIManager::Instance()->RefreshUI();
}

void GuildManager::SetGuildData(DataGuildRef data) {
  dataGuild = data ? std::move(data) : std::make_shared<DataGuild>();
  dataGuild->Init();
}

// The player's entry in the answer has his role, which is more than Member if he was in this guild without knowing.
void GuildManager::JoinGuild(const DataGuildRef& data) {
  const auto entry = data->FindMember(Me().userId);
  const EPermissionGuild role = entry ? entry->permissionGuild : EPermissionGuild::Member;
  DataManager::Instance()->SetGuildInfor(data->id, role);
  if (!entry) data->members.push_back(std::make_shared<DataUser>(Me()));
  SetGuildData(data);
  SaveDataGuild();
  AddRequestGuild(data->id, MGTime::GetUtcTime(), false);
  EndWaiting();
  GameManager::OnJoinGuild(*data);
}

void GuildManager::CreateGuild(const DataGuildRef& data, int guildId) {
  DataManager::Instance()->SetGuildInfor(guildId, EPermissionGuild::Leader);
  data->id = guildId;
  data->members = {std::make_shared<DataUser>(Me())};
  SetGuildData(data);
  SaveDataGuild();
  EndWaiting();
  Stamp(Kind::CreateGuild);
  GameManager::OnAddProgressTask(ETaskName::JoinGuild, 1, true);  // or a founder would have to leave to fulfil it
}

void GuildManager::UpdateGuild(const DataGuildRef& data) {
  const auto entry = data->FindMember(Me().userId);
  if (!entry) return LeaveGuild();
  const std::size_t before = dataGuild ? dataGuild->memberRequestJoin.size() : 0, now = data->memberRequestJoin.size();
  if (now > 0 && now != before) SetNotiGuild(0, true);
  SetGuildData(data);
  DataManager::Instance()->SetGuildInfor(data->id, entry->permissionGuild);
  SaveDataGuild();
}

void GuildManager::LeaveGuild() {
  if (const DataGuildRef listed = FindGuild(Me().guildId)) {
    std::erase(listed->members, listed->FindMember(Me().userId));
    if (listed->members.empty()) std::erase(*listGuild, listed);
    SaveListGuild();
  }
  SetGuildData(nullptr);
  DataManager::Instance()->SetGuildInfor(0, EPermissionGuild::None);
  DeleteDataGuild();
  SetNotiGuild(0, false);
}
