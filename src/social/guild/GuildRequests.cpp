/*
 * Turns each guild request into a path with its query and hands it to Send, together with the
 * callback and the time limit. Whether a body is given decides the method: questions pass Get,
 * changes pass a body and are posted. That body is mostly empty, because the values travel in the
 * query; founding a guild is the exception and sends JSON. Most addresses start with withPlayer,
 * which opens the query, so whatever is added afterwards has to begin with "&".
 */
#include "social/guild/GuildRequests.h"

#include "data/DataManager.h"

using engine::HttpBody;
using engine::percentEncode;

namespace {

// Stands for no body at all, which makes Send use GET. HttpBody::empty() is still a body, so a
// request with that one is posted.
constexpr std::nullopt_t Get = std::nullopt;

std::string withPlayer(const std::string& path) {
  return path + "?" + ApiManager::PlayerQuery();
}
// The field that names what is meant comes before the player.
std::string withPlayer(const std::string& path, const std::string& field, const std::string& value) {
  // For "/guild/show", "guildId" and "7" this gives "/guild/show?guildId=7&" and then the player's
  // part. Only the value is encoded, so the field has to be a plain name.
  return path + "?" + field + "=" + percentEncode(value) + "&" + ApiManager::PlayerQuery();
}

// Begins with "&" and so fits only behind a query that is already open. Name and description are
// free text and are encoded, or an "&" in them would start a new field. The second format counts
// its places from 0 again.
std::string getParam(const DataGuild& data) {
  return engine::format("&guildId={0}&name={1}&description={2}&avaId={3}&frameId={4}&backgroundId={5}", data.id,
                        percentEncode(data.name), percentEncode(data.description), data.avaId, data.frameId,
                        data.backgroundId) +
         engine::format("&rqMilitary={0}&verificationType={1}", static_cast<int>(data.rqMilitary),
                        static_cast<int>(data.verificationType));
}

// Accepting and rejecting share one path; `actionType` alone tells them apart, so the path's last
// word must not be taken for the outcome.
std::string decision(EActionJoinGuild action, const std::string& requestUserId) {
  return withPlayer("/guild-request/destroy", "requestUserId", requestUserId) +
         "&actionType=" + std::to_string(static_cast<int>(action));
}

// Promoting and demoting likewise differ only in `actionType`. The role wanted is not sent; the
// server answers with the one that results.
std::string roleChange(EActionGuild action, const std::string& memberId) {
  return withPlayer("/guild-member/update-member-role", "memberId", memberId) +
         "&actionType=" + std::to_string(static_cast<int>(action));
}

}

void API_RequestAllGuild::RequestData(Callback cb, int timeOut) {
  Send(withPlayer("/guild/index-all"), Get, std::move(cb), timeOut);
}

void API_RequestListGuild::RequestData(const std::string& guildId, Callback cb, int timeOut) {
  Send(withPlayer("/guild/index", "guildId", guildId), Get, std::move(cb), timeOut);
}

void API_RequestGuildInfor::RequestData(int guildId, Callback cb, int timeOut) {
  asked = guildId;
  Send(withPlayer("/guild/show", "guildId", std::to_string(guildId)), Get, std::move(cb), timeOut);
}
// Puts a guild without members in place of a null answer, so callbacks can read it without a
// check. If it carries the id of the player's own guild, UpdateGuild finds no entry for him in it
// and he leaves.
void API_RequestGuildInfor::onLoadOk(std::int64_t idRequest, DataGuildRef data) {
  SingleTonApi::onLoadOk(idRequest, data ? std::move(data) : std::make_shared<DataGuild>(DataGuild{.id = asked}));
}

void API_GetPermission::RequestData(Callback cb, int timeOut) {
  Send(withPlayer("/guild-role/get-permission"), Get, std::move(cb), timeOut);
}

void API_CreateGuild::RequestData(const DataGuild& data, Callback cb, int timeOut) {
  // The whole guild goes into the body as JSON, so its texts need no percent encoding here, unlike
  // in getParam.
  Send(withPlayer("/guild/store"), HttpBody::json(engine::toJsonText(data)), std::move(cb), timeOut);
}

void API_CancelJoinGuild::RequestData(int guildId, Callback cb, int timeOut) {
  Send(withPlayer("/guild-request/self-destroy", "guildId", std::to_string(guildId)), HttpBody::empty(), std::move(cb),
       timeOut);
}

void API_LeaveGuild::RequestData(Callback cb, int timeOut) {
  Send(withPlayer("/guild-member/destroy") + "&memberId=", HttpBody::empty(), std::move(cb), timeOut);
}

void API_RequestJoinGuild::RequestData(int guildId, Callback cb, int timeOut) {
  // Asks on behalf of the player himself, with his record as it is at this moment.
  RequestData(DataManager::Instance()->GetMyInfo(), guildId, std::move(cb), timeOut);
}

void API_RequestJoinGuild::RequestData(const DataUser& data, int guildId, Callback cb, int timeOut) {
  // Only an id below zero leaves the choice to the server: -1 is not sent as a number, while 0
  // goes out as "0" like any other id.
  const std::string id = guildId < 0 ? "" : std::to_string(guildId);
  // Does without withPlayer, as the applicant is described by the record passed in and not by the
  // player query.
  const std::string address = engine::urlWith("/guild-request/store", {{"guildId", id},
                                                                       {"userId", data.userId},
                                                                       {"country", data.country},
                                                                       {"socialId", data.socialId},
                                                                       {"verApp", ApiManager::VersionOfApp},
                                                                       {"platform", ApiManager::Platform},
                                                                       {"rank", static_cast<int>(data.rank)}});
  Send(address, HttpBody::empty(), std::move(cb), timeOut);
}

void API_CheckJoinGuild::RequestData(Callback cb, int timeOut) {
  Send(withPlayer("/guild-member/get-accept-join-guild"), Get, std::move(cb), timeOut);
}

void API_AcceptJoinGuild::RequestData(EActionJoinGuild action, const std::string& requestUserId, Callback cb,
                                      int timeOut) {
  Send(decision(action, requestUserId), HttpBody::empty(), std::move(cb), timeOut);
}

void API_RejectJoinGuild::RequestData(const std::string& requestUserId, Callback cb, int timeOut) {
  // The same request as API_AcceptJoinGuild sends for RejectJoin, but counted on its own, so one
  // of each can be on its way.
  Send(decision(EActionJoinGuild::RejectJoin, requestUserId), HttpBody::empty(), std::move(cb), timeOut);
}

void API_UpdateProfileGuild::RequestData(const DataGuild& data, Callback cb, int timeOut) {
  // withPlayer has to come first, since it supplies the "?" that getParam's fields follow.
  Send(withPlayer("/guild/update") + getParam(data), HttpBody::empty(), std::move(cb), timeOut);
}

void API_KickUserInGuild::RequestData(const std::string& memberId, Callback cb, int timeOut) {
  Send(withPlayer("/guild-member/destroy-member", "memberId", memberId), HttpBody::empty(), std::move(cb), timeOut);
}

void API_PromoteUserInGuild::RequestData(const std::string& memberId, Callback cb, int timeOut) {
  Send(roleChange(EActionGuild::Promote, memberId), HttpBody::empty(), std::move(cb), timeOut);
}

void API_DemoteUserInGuild::RequestData(const std::string& memberId, Callback cb, int timeOut) {
  Send(roleChange(EActionGuild::Demote, memberId), HttpBody::empty(), std::move(cb), timeOut);
}
