/*
 * Sorts requests by their URL: the time page first, then the event log, then paths below the API
 * base, with a failure for the rest. The parts register handlers bound to themselves as they are
 * constructed, and later ones take earlier ones by reference, so the order in which the members
 * are declared matters.
 */
#include "server/LocalServer.h"

#include <ctime>

#include "engine/Log.h"
#include "engine/Preferences.h"
#include "platform/Device.h"

using engine::HttpAnswer;

namespace {

constexpr std::string_view Base = "/api/kestrel/";

// A web page that is only asked for the time in its header: "Wed, 21 Oct 2015 07:28:00 GMT".
HttpAnswer timePage(std::int64_t now) {
  // The header knows only whole seconds, so the milliseconds are dropped.
  const std::time_t seconds = now / 1000;
  std::tm date{};
  char text[40];
  std::strftime(text, sizeof text, "%a, %d %b %Y %H:%M:%S GMT", gmtime_r(&seconds, &date));
  return {.ok = true, .headers = {{"date", text}}};
}

}

LocalServer::LocalServer(const std::filesystem::path& folder)
    : accounts(folder, routes),
      mails(folder, routes),
      giftCodes(routes, accounts),
      events(folder, routes),
      tournament(folder, routes, accounts, mails),
      guilds(folder, routes, accounts, mails),
      eventLog(folder) {
  routes["event/get-utc"] = [](const server::Request& request) { return std::to_string(request.now); };
}

HttpAnswer LocalServer::Answer(const engine::HttpRequest& http) {
  const std::int64_t now = engine::Device::current().now();
  if (http.url == engine::Preferences::shared().readText("url_time_source", "")) return timePage(now);
  if (server::EventLog::IsFor(http.url)) return {.ok = true, .body = eventLog.Take(http)};
  // Only the path is looked for, so the host in front of it doesn't matter.
  const auto base = http.url.find(Base);
  if (base == http.url.npos) return HttpAnswer::failure("There is no network");

  const auto request =
      server::Request::From(http.url.substr(base + Base.size()), http.body ? http.body->bytes : "", now);
  const auto route = routes.find(request.path);
  if (route == routes.end()) return HttpAnswer::failure("HTTP/1.1 404 Not Found");
  try {
    return {.ok = true, .body = route->second(request)};
  } catch (const std::exception& error) {
    // An exception in one part fails only the request that caused it. The game gets an answer and
    // the log the reason.
    engine::Log::warning("the local server can't answer " + request.path + ": " + error.what());
    return HttpAnswer::failure("HTTP/1.1 500 Internal Server Error");
  }
}
