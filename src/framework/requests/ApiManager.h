#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

#include "engine/PerRun.h"
#include "platform/Http.h"

// The way to the game's servers. Requests run side by side; each answers once, on the main thread.
class ApiManager {
 public:
  // The answer's text, or why there is none.
  using Result = std::function<void(bool ok, const std::string& text)>;

  // Without a time-out, in seconds, a request may wait for ever.
  static void getRequest(std::string url, Result result, int timeout);
  static void postRequest(std::string url, engine::HttpBody body, Result result, int timeout);

  // Unix milliseconds plus the device's distance from UTC, from a public web page; -1 after a failure.
  static void getTimeOnline(std::function<void(bool ok, std::int64_t time)> result);

  // The address of a request to the game server. Most carry the player with them, between or beside their own fields:
  //   ServerUrl("/mail/list?") + PlayerQuery()
  static std::string ServerUrl(std::string_view path);
  static bool HasRealServer();  // else a stand-in on this device answers
  static std::string PlayerQuery();

  static constexpr int TimeOut = 15;  // seconds, of every request to the game server
  static constexpr int VersionOfApp = 21;
  static constexpr std::string_view Platform = "ANDROID";

  // Who is asking, filled in by whoever keeps the account.
  struct Player {
    std::string userId, country, socialId;
  };
  static engine::PerRun<std::function<Player()>> player;
};
