#pragma once

#include <memory>
#include <vector>

#include "engine/Delay.h"
#include "engine/Json.h"
#include "framework/Singleton.h"

class ILogEvent;
namespace mygame::sdk {
struct ObjectLog;
}

// Counts sessions and days, and builds records of events that carry those counts for its sinks. The game has no sink,
// so only the counting runs.
class LogEventManager : public Singleton<LogEventManager> {
  DESCRIBED(LogEventManager)
 public:
  using Record = mygame::sdk::ObjectLog;

  // ---- Sessions and days (LogEventManager.cpp)

  static constexpr std::int64_t SectionTime = 1'800'000;  // a longer absence, in ms, ends a session

  std::string SessionID;
  bool isFirstOpen = false;  // this run is the first since the game was installed

  static std::string User_ID();
  static int SessionNumber();
  static std::int64_t FirstTimeJoinGame();  // Unix ms
  static int ActiveDay();                   // days in UTC on which the game was opened, after the first
  static int RetentionDay();                // whole days since it was first opened

  // The remote keys whose values say in which groups of experiments the player is. They come as a JSON array.
  std::vector<std::string> ABTestKeys;
  void SetABTestKey(const std::string& text);
  std::string GetLogABTest() const;

  void onCreated() override;
  void onStarted() override;
  void onPaused(bool paused) override;
  void onFocus(bool hasFocus) override;

  // ---- Records (LogEventManagerRecords.cpp)

  std::vector<std::shared_ptr<ILogEvent>> logEvents;  // the sinks

  // Where the ad manager reports, with times in seconds. The game makes no records of ads, so they do nothing.
  using Text = std::string_view;
  static void LogAdLoad(Text /*ad_format*/, Text /*ad_platform*/, Text /*ad_network*/, Text /*position*/,
                        bool /*is_load*/, float /*load_time*/) {}
  static void LogAdsShow(Text /*position*/, Text /*ad_format*/, Text /*ad_platform*/, Text /*ad_network*/,
                         bool /*is_show*/, Text /*reason*/, float /*duration*/) {}
  static void LogAdClick(Text /*ad_format*/, Text /*ad_platform*/, Text /*ad_network*/, Text /*position*/) {}
  static void LogAdsRevenue(Text /*ad_format*/, Text /*position*/, Text /*ad_network*/, Text /*ad_platform*/,
                            double /*ad_value*/) {}

  // Both are JSON objects, or null. The caller's properties win over the usual ones.
  Record BuildObjectLog(std::string_view eventName, const engine::Json& propertys,
                        const engine::Json& parameters) const;
  void LogEvent(const Record& log);
  void LogData();

  // For the sinks.
  void CheckInternetConnection(std::function<void(bool)> callback);
  // Whether it says the same as the record that was asked about before it.
  bool IsDuplicate(const Record& log);
  static std::string GetHash(const Record& log);
  static std::string GetMD5Hash(std::string_view text);
  static std::string ToDataBucket(const Record& log);  // as JSON
  static int NextLogSequenceID();
  static std::string_view GetConnectionType();

 private:
  void ResetSession();
  static void CheckNewDay();
  void WatchTheDay();

  bool isReady = false;
  std::int64_t sessionStartTime = 0;  // Unix ms; each pause moves it
  engine::Delay nextDayCheck;
  std::string recentLogHash;
};
