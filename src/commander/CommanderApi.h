// The six requests of the commander mode.
#pragma once

#include "framework/requests/SingleTonApi.h"
#include "records/saved/DataCommander.h"

using BattleLogWrapper = DataWrapper<BattleLog>;

namespace PVP {

// A caller gets no envelope when the request has failed, and one without data when the server had nothing to say.
template <class Data>
using Envelope = std::optional<DataWrapper<std::optional<Data>>>;

// A request without parameters: it only says who is asking.
template <class Api, class Data>
class PlainRequest : public SingleTonApi<Api, Envelope<Data>> {
 public:
  void RequestData(std::function<void(Envelope<Data>)> cb, int timeOut) {
    this->GetRequest(this->addQueueCallback(std::move(cb)),
                     ApiManager::ServerUrl(Api::Path) + "?" + ApiManager::PlayerQuery(), timeOut);
  }
};

struct API_FindPlayer : PlainRequest<API_FindPlayer, DataUser> {
  static constexpr char Path[] = "/battle-log/find-player";
};
struct API_GetBattleLog : PlainRequest<API_GetBattleLog, std::vector<BattleLog>> {
  static constexpr char Path[] = "/battle-log/list";
};
struct API_RequestTopPlayer : PlainRequest<API_RequestTopPlayer, std::vector<std::shared_ptr<DataUser>>> {
  static constexpr char Path[] = "/battle-log/top-player";
};
struct API_RequestTournamentInfo : PlainRequest<API_RequestTournamentInfo, CommanderTournamentInfo> {
  static constexpr char Path[] = "/tournament/get-current-tournament";
};

struct API_GetBattleResult : SingleTonApi<API_GetBattleResult, Envelope<BattleResult>> {
  void RequestData(const BattleLog& battleLog, Callback cb, int timeOut);
};

struct API_RequestRematch : SingleTonApi<API_RequestRematch, DataWrapper<std::optional<DataUser>>> {
  void RequestData(const std::string& playerId, Callback cb, int timeOut);
};

}
