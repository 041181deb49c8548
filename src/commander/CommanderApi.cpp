/*
 * Sends the two requests that carry parameters: a finished battle as a JSON body, and a rematch
 * with the other player's id in the query.
 */
#include "commander/CommanderApi.h"

namespace PVP {

void API_GetBattleResult::RequestData(const BattleLog& battleLog, Callback cb, int timeOut) {
  PostRequest(addQueueCallback(std::move(cb)), ApiManager::ServerUrl("/battle-log/save?") + ApiManager::PlayerQuery(),
              engine::HttpBody::json(engine::toJsonText(battleLog)), timeOut);
}

void API_RequestRematch::RequestData(const std::string& playerId, Callback cb, int timeOut) {
  std::string query = ApiManager::PlayerQuery();
  // The id goes in before the first '&', so a=1&b=2 becomes a=1&playerId=7&b=2. The query must
  // contain one, or insert throws.
  query.insert(query.find('&'), "&playerId=" + engine::percentEncode(playerId));
  GetRequest(addQueueCallback(std::move(cb)), ApiManager::ServerUrl("/pvp/find-player?") + query, timeOut);
}

}
