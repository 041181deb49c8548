#pragma once

#include <cstdint>
#include <deque>
#include <string>
#include <string_view>

#include "engine/Json.h"
#include "records/enums/Battle.h"

ENUM(MyEventLog, login = 0, logLevel, logInApp, logResource, logSessionMode, logAd, logDie, AdsMaxConversionData)
ENUM(AdsTypeLog, Interstitial = 0, Reward)

// One event that the server has not confirmed yet.
struct ObjectLog {
  std::int64_t logId = 0;  // when it happened, in Unix milliseconds
  std::string url;
  std::string jsonData;
  int tryCount = 0;

  std::string toString() const;
  static std::optional<ObjectLog> fromData(std::string_view line);
};

// Our own event log on a server. What it doesn't confirm is kept in log.dat and sent again later.
class LogEventApi {
 public:
  static LogEventApi& Instance();
  LogEventApi();

  void LogEvent(MyEventLog eventLog, const std::string& jsonData);
  // Sends the oldest waiting event again and, as long as that works, the next ones.
  void pushMemLog();

  void logLogin();
  void logLevel(int lv, std::string_view gameMode, ELevelDiff typeDif, LevelPassStatus passLevelStatus, int seconds,
                std::string_view where);
  void logInApp(std::string_view productId, std::string_view transactionId, std::string_view currencyCode, float price,
                std::string_view where);
  void logResource(int lv, std::string_view flowtype, std::string_view itemtype, int itemid, std::string_view currency,
                   int amount, int before, int after, std::string_view des);
  void logSessionMode(int lv, std::string_view mode, std::int64_t startTime, std::int64_t endTime, int duration);
  void LogAds(AdsTypeLog typeLog, std::string_view where);

 private:
  void Send(MyEventLog eventLog, const std::string& debugPrefix, const engine::Json& body);
  void readLog();
  void saveLog(ObjectLog log);
  void saveListLog() const;
  void removeLogwhenLogOkOrOvertime(std::int64_t logId);

  std::deque<ObjectLog> listQueueLog;  // oldest first
  bool pushing = false;
};
