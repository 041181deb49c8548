/*
 * Builds the addresses of requests and hands them to the shared Http, which calls back with the
 * answer. Plain requests pass on the body or the error, while the time is taken from the answer's
 * date header and its body is ignored. Host and player are read anew at each call, so a change
 * holds from the next address built.
 */
#include "framework/requests/ApiManager.h"

#include "engine/Log.h"
#include "engine/Preferences.h"
#include "platform/Device.h"

using engine::Http;
using engine::HttpAnswer;
using engine::Preferences;

engine::PerRun<std::function<ApiManager::Player()>> ApiManager::player;

namespace {

void send(engine::HttpRequest request, ApiManager::Result result) {
  Http::shared().send(std::move(request), [result = std::move(result)](const HttpAnswer& answer) {
    // A caller who doesn't care about the answer may pass an empty function.
    if (result) result(answer.ok, answer.ok ? answer.body : answer.error);
  });
}

// "Wed, 21 Oct 2015 07:28:00 GMT" in Unix milliseconds.
std::optional<std::int64_t> readHttpDate(std::string_view text) {
  std::tm date{};
  const std::string copy(text);
  const char* const end = strptime(copy.c_str(), "%a, %d %b %Y %H:%M:%S GMT", &date);
  // Text left over after GMT is refused as well as a date that doesn't fit the pattern.
  if (!end || *end) return {};
  // timegm takes the fields as UTC, where mktime would take them as local time. The date above
  // gives 1445412480 seconds, so 1445412480000; widening comes first to keep the product from
  // overflowing a smaller time type.
  return std::int64_t{timegm(&date)} * 1000;
}

}

void ApiManager::getRequest(std::string url, Result result, int timeout) {
  send({.url = std::move(url), .seconds = timeout}, std::move(result));
}
void ApiManager::postRequest(std::string url, engine::HttpBody body, Result result, int timeout) {
  send({.url = std::move(url), .seconds = timeout, .body = std::move(body)}, std::move(result));
}

void ApiManager::getTimeOnline(std::function<void(bool ok, std::int64_t time)> result) {
  Http::shared().send({.url = Preferences::shared().readText("url_time_source", "")},
                      [result = std::move(result)](const HttpAnswer& answer) {
                        const auto time = readHttpDate(answer.header("date"));
                        // A failed answer may still carry a date, and a good one may lack a
                        // readable date, so both are needed.
                        const bool ok = answer.ok && time;
                        result(ok, ok ? *time + engine::Device::current().fromUtc() : -1);
                      });
}

std::string ApiManager::ServerUrl(std::string_view path) {
  return "https://" + Preferences::shared().readText("server_host", "") + "/api/kestrel" + std::string(path);
}

bool ApiManager::HasRealServer() {
  return !engine::isPlaceholder(Preferences::shared().readText("server_host", ".invalid"));
}

std::string ApiManager::PlayerQuery() {
  // Until `player` is filled in, the three account fields go out empty, beside the version and
  // platform.
  const Player me = *player ? player() : Player{};
  // Encoded because an & or = inside a value would otherwise split the query.
  return "userId=" + engine::percentEncode(me.userId) + "&country=" + engine::percentEncode(me.country) +
         "&socialId=" + engine::percentEncode(me.socialId) + "&verApp=" + std::to_string(VersionOfApp) +
         "&platform=" + std::string(Platform);
}
