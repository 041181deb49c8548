// Records of events: how they are built, written, compared and handed to the sinks.
#include <openssl/evp.h>

#include "engine/Owned.h"
#include "framework/MGTime.h"
#include "platform/Device.h"
#include "platform/Http.h"
#include "sdk/analytics/ILogEvent.h"
#include "sdk/analytics/LogEventManager.h"
#include "sdk/app/GameHelper.h"
#include "sdk/app/GameRes.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SDKManager.h"

using engine::Device;
using engine::format;
using engine::Json;

namespace {

// 20240229, in UTC.
int DateOf(std::int64_t time) {
  const std::chrono::year_month_day date(floor<std::chrono::days>(MGTime::TimestampToDateTime(time)));
  // Packs the date into decimal digits, 2024 * 10,000 + 2 * 100 + 29, so later dates are also
  // larger numbers.
  return int{date.year()} * 10'000 + static_cast<int>(unsigned{date.month()} * 100 + unsigned{date.day()});
}

int InstallDay(std::int64_t now) {
  const std::int64_t firstOpen = LogEventManager::FirstTimeJoinGame();
  // Before the first opening is stored its time is 0, which would give a date in 1970, so today
  // stands in for it.
  return DateOf(firstOpen == 0 ? now : firstOpen);
}

// 1 the player has allowed it, -1 he has refused, 0 he wasn't asked.
int IsAllowTracking() {
  return PrefsBase::getInt("user_allow_track_ads", 0);
}

// The number shown is one higher than the index, so index 0 gives 1 - Sunday. The index must lie
// between 0 and 6.
std::string WeekdayOf(std::int64_t time) {
  constexpr const char* Names[]{"Sunday", "Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday"};
  const int day = static_cast<int>(MGTime::TimestampToWeekDays(time));
  return format("{0} - {1}", day + 1, Names[day]);
}

std::string DeviceInfo() {
  const engine::DeviceFacts& it = Device::current().facts;
  return format("{0},{1},{2},{3},{4},{5}", it.model, it.name, it.memory, it.processor, it.cores, it.megahertz);
}

// A fraction of -1 stands for one that isn't known.
bool SaysNothing(const Json& value) {
  // The test against 0 also catches 0.0, as JSON numbers compare across types. A whole -1 is kept,
  // so a refused allow_tracking is written, while a 0 for not asked is left out.
  return value.is_null() || value == false || value == 0 || value == "" || (value.is_number_float() && value == -1);
}

// Every JSON form of a record goes through this, which leaves out the members that say nothing.
Json IgnoreEmptyStringResolver(const Json& json) {
  // Arrays come back unchanged, so empty values inside them stay.
  if (!json.is_object()) return json;
  Json kept = Json::object();
  for (const auto& [name, value] : json.items()) {
    // The test comes before the recursion, so an object whose members are all left out remains as
    // an empty object.
    if (!SaysNothing(value)) kept[name] = IgnoreEmptyStringResolver(value);
  }
  return kept;
}

}

LogEventManager::Record LogEventManager::BuildObjectLog(std::string_view eventName, const Json& propertys,
                                                        const Json& parameters) const {
  const std::int64_t now = GameHelper::CurrentTimeMilisReal();
  const SDKManager& sdk = *SDKManager::Instance();
  const Json usual{{"eventName", eventName},
                   {"sequenceId", NextLogSequenceID()},
                   {"_ts", now},
                   {"timestamp", now},
                   {"user_id", User_ID()},
                   {"app_name", "Kettle Brigade"},
                   {"app_version", Device::current().facts.version},
                   {"language", GameHelper::Instance().languageCode},
                   {"country", GameHelper::Instance().countryCode},
                   {"device_info", DeviceInfo()},
                   {"event_date", DateOf(now)},
                   {"session_number", SessionNumber()},
                   {"session_id", SessionID},
                   {"install_day", InstallDay(now)},
                   {"retention_day", RetentionDay()},
                   {"active_day", ActiveDay()},
                   {"local_hour", (now + Device::current().fromUtc()) / engine::Millis::Hour % 24},
                   {"local_weekday", WeekdayOf(now)},
                   {"allow_tracking", IsAllowTracking()},
                   {"connection_type", GetConnectionType()},
                   {"media_source", sdk.mediaSource},
                   {"campaign", sdk.mediaCampain},
                   {"af_adset", sdk.afAdset},
                   {"af_ad", sdk.afAd},
                   {"af_ad_id", sdk.afAdId},
                   {"ab_test", GetLogABTest()},
                   {"current_level", GameRes::LevelCommon()},
                   {"platform", "Linux"}};
  Record record;
  if (propertys.is_object()) record.log = propertys;
  // This assignment replaces a property of the caller that is also called eventData.
  if (!parameters.is_null()) record.log["eventData"] = parameters;
  // emplace leaves a name that is already there untouched, which is how the caller's values win.
  // It must therefore come after both assignments above.
  for (const auto& [name, value] : usual.items()) record.log.emplace(name, Json(value));
  return record;
}

int LogEventManager::NextLogSequenceID() {
  constexpr int Last = 2'147'483'645;
  const int logSequenceID = PrefsBase::getInt("logsequenceid", 1);
  // Goes back to 1 after the last number, before adding one could overflow an int. The number
  // returned is the one read, so the first call gives 1.
  PrefsBase::setInt("logsequenceid", logSequenceID >= Last ? 1 : logSequenceID + 1);
  return logSequenceID;
}

std::string_view LogEventManager::GetConnectionType() {
  switch (Device::current().reach()) {
    case Device::Reach::Nothing:
      return "offline";
    case Device::Reach::Carrier:
      return "mobile_data";
    case Device::Reach::LocalNetwork:
      return "wifi";
  }
  return "unknown";
}

// ---- Writing and comparing

std::string LogEventManager::ToDataBucket(const Record& log) {
  // The filter also drops sended and sendedServer while they are false, so a reader must take a
  // missing flag as false.
  return engine::writeJson(
      IgnoreEmptyStringResolver({{"log", log.log}, {"sended", log.sended}, {"sendedServer", log.sendedServer}}));
}

std::string LogEventManager::GetHash(const Record& log) {
  // Filtering first makes an empty field and an absent one compare as equal. The erasing below
  // works on this copy and reaches only the top level, so the same names inside eventData still
  // count.
  Json compared = IgnoreEmptyStringResolver(log.log);
  for (const char* everChanging : {"sequenceId", "_ts", "balance_hearttime"}) compared.erase(everChanging);
  return GetMD5Hash(engine::writeJson(compared));
}

std::string LogEventManager::GetMD5Hash(std::string_view text) {
  // An MD5 digest has 16 bytes, so the array fits exactly.
  std::array<unsigned char, 16> digest{};
  EVP_Digest(text.data(), text.size(), digest.data(), nullptr, EVP_md5(), nullptr);
  std::string hash;
  for (const unsigned char byte : digest) hash += engine::hexOf(byte);
  return hash;
}

bool LogEventManager::IsDuplicate(const Record& log) {
  const std::string hash = GetHash(log);
  // Stores the new hash and compares the old one in a single step, so asking changes the answer:
  // the same record asked about twice gives true the second time. Only neighbours are compared, so
  // A, B, A holds no duplicate.
  return std::exchange(recentLogHash, hash) == hash;
}

// ---- The sinks

void LogEventManager::LogEvent(const Record& log) {
  // The sinks get the record first, so it is handed over even when LogData then stops because the
  // manager isn't ready or there is no connection.
  for (const auto& sink : logEvents) sink->AddLogCache(log);
  LogData();
}

void LogEventManager::LogData() {
  // Until onStarted has run the sinks aren't initialized, so nothing is asked of them yet.
  if (!isReady) return;
  CheckInternetConnection([this](bool isOnline) {
    // Nothing is repeated here when offline; the next event or loss of focus calls LogData again.
    if (!isOnline) return;
    for (const auto& sink : logEvents) sink->LogData();
  });
}

void LogEventManager::CheckInternetConnection(std::function<void(bool)> callback) {
  // Online means that one test request succeeded, so the callback can also get false when the
  // network works but that address doesn't answer.
  const auto answered = [callback = std::move(callback)](const engine::HttpAnswer& answer) { callback(answer.ok); };
  engine::Http::shared().send({.url = PrefsBase::getString("url_internet_check", ""), .seconds = 10},
                              engine::owned(this, answered));
}
