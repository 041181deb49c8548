// What the game asks the server about guilds. What an answer changes is up to GuildManager.
#pragma once

#include "framework/requests/SingleTonApi.h"
#include "records/saved/DataGuild.h"
#include "records/tables/DB_Guild.h"

// One request of each kind is on its way at most. A second one is dropped, and its caller never hears of it.
template <class T, class TObj>
class GuildRequest : public SingleTonApi<T, TObj> {
 public:
  using Callback = std::function<void(TObj)>;

 protected:
  // A POST when there is a body.
  void Send(const std::string& pathAndQuery, std::optional<engine::HttpBody> body, Callback cb, int timeOut) {
    if (countRequest >= maxRequest) return;
    ++countRequest;
    const std::int64_t id = this->addQueueCallback([this, cb = std::move(cb)](TObj answer) {
      --countRequest;
      if (cb) cb(std::move(answer));
    });
    const std::string url = ApiManager::ServerUrl(pathAndQuery);
    body ? this->PostRequest(id, url, std::move(*body), timeOut) : this->GetRequest(id, url, timeOut);
  }

 private:
  static constexpr int maxRequest = 1;
  int countRequest = 0;
};

struct API_RequestAllGuild : GuildRequest<API_RequestAllGuild, std::optional<std::vector<DataShortGuild>>> {
  void RequestData(Callback cb, int timeOut);
};
struct API_RequestListGuild : GuildRequest<API_RequestListGuild, std::optional<std::vector<DataGuildRef>>> {
  void RequestData(const std::string& guildId, Callback cb, int timeOut);
};
struct API_RequestGuildInfor : GuildRequest<API_RequestGuildInfor, DataGuildRef> {
  void RequestData(int guildId, Callback cb, int timeOut);
  // No guild at all is one that nobody is in any more.
  void onLoadOk(std::int64_t idRequest, DataGuildRef data) override;

 private:
  int asked = 0;
};
struct API_GetPermission : GuildRequest<API_GetPermission, std::shared_ptr<DB_Guild>> {
  void RequestData(Callback cb, int timeOut);
};

// The answer is the new guild's id.
struct API_CreateGuild : GuildRequest<API_CreateGuild, int> {
  void RequestData(const DataGuild& data, Callback cb, int timeOut);
};
// 1: done.
struct API_CancelJoinGuild : GuildRequest<API_CancelJoinGuild, int> {
  void RequestData(int guildId, Callback cb, int timeOut);
};
struct API_LeaveGuild : GuildRequest<API_LeaveGuild, int> {
  void RequestData(Callback cb, int timeOut);
};

// These answer with a guild, whose `status` is the outcome.
struct API_RequestJoinGuild : GuildRequest<API_RequestJoinGuild, DataGuildRef> {
  // With a negative id the server chooses the guild.
  void RequestData(int guildId, Callback cb, int timeOut);
  void RequestData(const DataUser& data, int guildId, Callback cb, int timeOut);
};
struct API_CheckJoinGuild : GuildRequest<API_CheckJoinGuild, DataGuildRef> {
  void RequestData(Callback cb, int timeOut);
};
struct API_AcceptJoinGuild : GuildRequest<API_AcceptJoinGuild, DataGuildRef> {
  void RequestData(EActionJoinGuild action, const std::string& requestUserId, Callback cb, int timeOut);
};
struct API_RejectJoinGuild : GuildRequest<API_RejectJoinGuild, DataGuildRef> {
  void RequestData(const std::string& requestUserId, Callback cb, int timeOut);
};

// These answer with an account: its `status` is the outcome, its role the member's new one, or after a refusal the
// player's own.
struct API_UpdateProfileGuild : GuildRequest<API_UpdateProfileGuild, std::shared_ptr<DataUser>> {
  void RequestData(const DataGuild& data, Callback cb, int timeOut);
};
struct API_KickUserInGuild : GuildRequest<API_KickUserInGuild, std::shared_ptr<DataUser>> {
  void RequestData(const std::string& memberId, Callback cb, int timeOut);
};
struct API_PromoteUserInGuild : GuildRequest<API_PromoteUserInGuild, std::shared_ptr<DataUser>> {
  void RequestData(const std::string& memberId, Callback cb, int timeOut);
};
struct API_DemoteUserInGuild : GuildRequest<API_DemoteUserInGuild, std::shared_ptr<DataUser>> {
  void RequestData(const std::string& memberId, Callback cb, int timeOut);
};
