#pragma once

#include "framework/Singleton.h"
#include "records/DataResource.h"
#include "records/saved/DataGuild.h"
#include "records/tables/DB_Guild.h"

// What the game knows of guilds: the player's own, those that he has seen, and those that he has asked to join. Guilds
// live on the server; the account says which one is his, and what is kept here may lag behind.
//
// A callback may be empty. It hears NotRequest at once when the last such request is too recent, Error when the server
// doesn't answer, and nothing when a request of its kind is still on its way.
class GuildManager : public master::Singleton<GuildManager> {
  DESCRIBED(GuildManager)
 public:
  using JoinAnswer = std::function<void(EStatusJoinGuild)>;
  using MemberAnswer = std::function<void(EStatusMemberGuild)>;

  // The requests that are sent only so often, in milliseconds. The numbers stand in stored keys.
  enum class Kind { AllGuild = 0, ListGuild, CreateGuild, UpdateProfile, CheckJoinGuild };
  static constexpr std::int64_t TIMESPAN_RQ_ALL_GUILD = 3'600'000, TIMESPAN_RQ_LIST_GUILD = 1'800'000,
                                TIMESPAN_RQ_CREATE_GUILD = 900'000, TIMESPAN_RQ_UPDATE_PROFILE = 600'000,
                                TIMESPAN_RQ_CHECK_JOIN_GUILD = 150'000, TIMESPAN_RQ_INFO_GUILD = 150'000;

  // Authored tables.
  std::shared_ptr<DB_Guild> dfDbGuild;  // names and colours of roles always come from this one
  std::shared_ptr<DB_AvaBgFrameGuild> dbAvaBgFrame;
  std::shared_ptr<DB_LevelGuild> dbLevelGuild;

  std::shared_ptr<DB_Guild> dbGuild;  // the rights in force: the server's table, else the built-in one
  DataGuildRef dataGuild;             // the player's: nothing when none is known, one with id 0 after leaving
  std::optional<std::vector<DataGuildRef>> listGuild;
  std::optional<std::vector<DataShortGuild>> allGuild;
  std::vector<DataRequestGuild> dataRequestGuild;

  void onCreated() override;
  void onStarted() override;

  // ---- Finding guilds

  void RequestPermission(const std::string& verGuild);  // unless that version is here already
  void RequestAllGuild(JoinAnswer cb);
  void RequestListGuild(const std::string& guildId, JoinAnswer cb);
  // Also learns the player's role, or that he is out.
  void RequestGuildInfo(int guildId, MemberAnswer cb, bool isLimit);
  DataGuildRef FindGuild(int guildId) const;  // among those seen
  void GetDataGuild(int guildId, std::function<void(DataGuildRef)> cb, bool isRequest);
  // By a part of the name or by the id. Only guilds whose details have been seen are found.
  void SearchGuild(const std::string& keySearch, std::function<void(std::vector<DataGuildRef>)> cb);

  static std::int64_t GetTimestampRequest(Kind kind);
  static void SetTimestampRequest(Kind kind, std::int64_t time);
  static std::int64_t GetTimestampRequestInfo(int guildId);
  static void SetTimestampRequestInfo(int guildId, std::int64_t time);

  // ---- Joining, founding and leaving

  // The server may know of a membership that the game doesn't.
  static bool CanCheckJoinGuild();
  bool IsWaitingFor(int guildId) const;
  // The record of the guild that the account names is here, with the player in it.
  bool KnowsOwnGuild() const;

  void RequestCheckJoinGuild(JoinAnswer cb);
  void RequestJoinGuild(int guildId, JoinAnswer cb);  // -1: whichever takes him
  void RequestCancelJoinGuild(int guildId, JoinAnswer cb);
  // Costs `price` once the player knows that the guild is there.
  void RequestCreateGuild(const DataGuild& data, int price, MemberAnswer cb);
  void RequestLeaveGuild(MemberAnswer cb);

  // ---- Running a guild

  void RequestUpdateProfileGuild(const DataGuild& data, MemberAnswer cb);
  void RequestAcceptJoinGuild(const DataUser& applicant, MemberAnswer cb);
  void RequestRejectJoinGuild(const DataUser& applicant, MemberAnswer cb);
  void RequestKickUser(const DataUser& member, MemberAnswer cb);
  void RequestPromoteUser(const DataUser& member, MemberAnswer cb);
  void RequestDemoteUser(const DataUser& member, MemberAnswer cb);

  bool CanInviteUser(EPermissionGuild role) const;
  bool CanSettingGuild(EPermissionGuild role) const;
  bool CanPromote(EPermissionGuild role, EPermissionGuild target) const;
  bool CanDemote(EPermissionGuild role, EPermissionGuild target) const;
  bool CanKick(EPermissionGuild role, EPermissionGuild target) const;

  // ---- What is shown

  std::string GetPermissionKey(EPermissionGuild role) const;
  std::string GetColorPermission(EPermissionGuild role) const;  // hex digits
  static std::string GetVerificationKey(EGuildVerification type);
  const std::string& GetAva(int id) const;
  const std::string& GetBg(int id) const;
  int GetRequireLevelPoint(int level) const;
  // The player's guild, in which his own entry is what he is now rather than what he last pushed.
  DataGuildRef GetOwnGuildToShow();

  // Something waits to be done: a request to join, or an attack on the guild's boss.
  bool GetNotiGuild() const;
  static bool GetNotiGuild(int state);  // 0: a request to join
  static void SetNotiGuild(int state, bool value);
  static bool GetNotiGuildBoss();
  // What a fight against the guild's boss gives, drawn anew each time.
  static std::vector<DataResource> GetRewardGuildBoss();

 private:
  static DataUser& Me();
  static bool IsTooSoon(Kind kind, std::int64_t span);
  static void Stamp(Kind kind);
  bool HasGuildRecord() const { return dataGuild && dataGuild->id > 0; }

  // The answer of a request goes to `handle`, and what that makes of it to `cb`. No answer is an Error.
  template <class Status, class Handle>
  auto Answering(std::function<void(Status)> cb, Handle handle) {
    return [self = engine::Ref<GuildManager>(this), cb = std::move(cb), handle](auto answer) {
      if (!self) return;
      const Status status = answer ? handle(answer) : Status::Error;
      if (cb) cb(status);
    };
  }
  template <class Status>
  static void Tell(const std::function<void(Status)>& cb, Status status) {
    if (cb) cb(status);
  }

  void LoadDBGuild();
  void LoadAllGuild();
  void LoadListGuild();
  void LoadDataGuild();
  void LoadDataRequestGuild();
  void SaveDBGuild(std::shared_ptr<DB_Guild> table);
  void SaveDataGuild() const;
  static void DeleteDataGuild();
  void SaveListGuild() const;
  void SaveDataRequestGuild() const;
  void SaveAllGuild(const std::vector<DataShortGuild>& index);
  void UpdateListGuild(std::vector<DataGuildRef> guilds);
  void AddListGuild(const DataGuildRef& data);
  void OnSynchData(DataUser& newData);

  static void SetCanCheckJoinGuild(bool value);
  void SendCheckJoinGuild(JoinAnswer cb);
  void AddRequestGuild(int id, std::int64_t time, bool isRequestJoin);
  void AddRequestGuild(int id, bool isRequestJoin);
  void EndWaiting();
  static void OweWhatWasSetAside();
  static void PayForFounding();
  void SetGuildData(DataGuildRef data);
  void JoinGuild(const DataGuildRef& data);
  void CreateGuild(const DataGuildRef& data, int guildId);
  void UpdateGuild(const DataGuildRef& data);
  void LeaveGuild();

  EStatusMemberGuild OnDecision(EActionJoinGuild action, const DataUser& applicant, const DataGuild& answer);
  EStatusMemberGuild OnRoleChange(const std::string& memberId, const DataUser& answer);
  EStatusMemberGuild OnRefusal(const DataUser& answer);
  void UpdateProfileGuild(const DataGuild& data);
  void KickMember(const std::string& userIsKicked);
  void UpdatePermission(EPermissionGuild permissionGuild, const std::string& userId);
  void UpdateMember(const std::shared_ptr<DataUser>& data);
  void RemoveMemberRequest(const DataUser& data);
};
