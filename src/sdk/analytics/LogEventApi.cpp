/*
 * Posts events to a log server and keeps those that the answer doesn't confirm in a queue. A
 * confirmed new event starts pushMemLog, which sends the front of the queue again and goes on to
 * the next entry until a try fails or the queue is empty. The file log.dat follows the queue: a
 * new entry is normally appended, while a counted try, a removal or an overflow rewrites it whole.
 * An entry's logId links a late answer to it, and the pushing flag keeps a second resend from
 * starting while one is under way.
 */
#include "sdk/analytics/LogEventApi.h"

#include <fstream>
#include <nlohmann/json.hpp>

#include "engine/Files.h"
#include "engine/Numbers.h"
#include "engine/PerRun.h"
#include "framework/MGTime.h"
#include "framework/requests/ApiManager.h"
#include "sdk/app/GameHelper.h"
#include "sdk/app/GameRes.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SdkUtil.h"

using engine::Json;
using engine::nameOf;
using engine::writeJson;

namespace {

engine::PerRun<LogEventApi> instance;

constexpr char File[] = "log.dat";
// The JSON comes last in a line, so it may contain this text itself without spoiling the split.
constexpr std::string_view Separator = ";s;";
constexpr std::int64_t LongestAge = 3 * MGTime::Day;
constexpr int FewestTries = 4;             // before an old event is given up
constexpr std::size_t MostWaiting = 1000;  // the oldest go first

// The finished address is stored with a failed event and used again as it is, so createTime still
// tells when the event was first sent, however late the retry. It is in whole seconds: 5999 ms
// gives 5.
std::string getbaseParam(MyEventLog eventLog) {
  const auto& device = GameHelper::Instance();
  return engine::urlWith(PrefsBase::getString("mem_url_log", "") + "/" + std::string(nameOf(eventLog)),
                         {{"gameid", PrefsBase::getInt("log_game_id", 1)},
                          {"deviceid", device.Identity()},
                          {"version", ApiManager::VersionOfApp},
                          {"platform", ApiManager::Platform},
                          {"country", device.countryCode},
                          {"createTime", GameHelper::CurrentTimeMilisReal() / 1000}});
}

// A successful request isn't enough, as the server must also report status 1. The answer is
// searched as plain text and not parsed, so a space after the colon would make it unconfirmed.
bool confirmed(bool ok, const std::string& answer) {
  return ok && engine::contains(answer, R"("status":1)");
}

}

// One entry is one line, so neither the url nor the JSON may hold a raw line break, or readLog
// would see two broken lines.
std::string ObjectLog::toString() const {
  const std::string separator(Separator);
  return std::to_string(logId) + separator + std::to_string(tryCount) + separator + url + separator + jsonData + "\n";
}

std::optional<ObjectLog> ObjectLog::fromData(std::string_view line) {
  std::array<std::string_view, 3> parts;
  for (auto& part : parts) {
    const auto end = line.find(Separator);
    if (end == line.npos) return {};
    part = line.substr(0, end);
    line.remove_prefix(end + Separator.size());
  }
  const auto logId = engine::readWhole<std::int64_t>(parts[0]);
  const auto tryCount = engine::readWhole(parts[1]);
  // A damaged number rejects the whole line, since the id and the count decide how long an entry
  // is kept.
  if (!logId || !tryCount) return {};
  return ObjectLog{*logId, std::string(parts[2]), std::string(line), *tryCount};
}

LogEventApi& LogEventApi::Instance() {
  return *instance;
}

LogEventApi::LogEventApi() {
  try {
    readLog();
  } catch (const engine::FileError& error) {
    // A file that can't be read costs the waiting events but doesn't stop the start; the queue is
    // then empty.
    SdkUtil::logW(std::string("ex=") + error.what());
  }
}

void LogEventApi::readLog() {
  // No file yet counts as an empty one, which is normal before the first failure.
  const auto content = engine::Files::read(File).value_or("");
  const std::int64_t now = GameHelper::CurrentTimeMilisReal();
  std::istringstream lines(content);
  for (std::string line; std::getline(lines, line);) {
    const auto log = ObjectLog::fromData(line);
    if (!log) SdkUtil::logW(std::string("ex=Can't read a line of ") + File);
    // An entry is dropped only when it is both old and often tried. One with 3 tries stays at any
    // age, one with 9 tries stays while it is recent enough. Dropped lines remain in the file
    // until the next saveListLog.
    if (log && (log->tryCount < FewestTries || now - log->logId <= LongestAge)) listQueueLog.push_back(*log);
  }
}

void LogEventApi::saveLog(ObjectLog log) {
  listQueueLog.push_back(std::move(log));
  // Appending can't remove the first line of the file, so an overflow has to rewrite it all.
  if (listQueueLog.size() > MostWaiting) {
    listQueueLog.pop_front();
    return saveListLog();
  }
  std::ofstream file(engine::Files::folder() / File, std::ios::app);
  // The flush comes before the test, so a failed write shows up here and not unnoticed in the
  // destructor.
  if (!(file << listQueueLog.back().toString() << std::flush)) SdkUtil::logW(std::string("ex=Can't add to ") + File);
}

void LogEventApi::saveListLog() const {
  std::string content;
  for (const auto& log : listQueueLog) content += log.toString();
  try {
    engine::Files::write(File, content);
  } catch (const engine::FileError& error) {
    SdkUtil::logW(std::string("ex=") + error.what());
  }
}

// Only the oldest event is ever sent again. A full queue may have dropped it meanwhile.
void LogEventApi::removeLogwhenLogOkOrOvertime(std::int64_t logId) {
  // saveLog may have dropped the entry while its answer was on the way. The front is then a
  // different event, which must not be removed in its place.
  if (!listQueueLog.empty() && listQueueLog.front().logId == logId) listQueueLog.pop_front();
  saveListLog();
}

void LogEventApi::LogEvent(MyEventLog eventLog, const std::string& jsonData) {
  // The flag stops new events before they are sent or queued. It isn't checked in pushMemLog, so
  // entries that already wait can still go out.
  if (PrefsBase::getInt("mem_flag_log", 1) != 1) return;
  const std::string url = getbaseParam(eventLog);
  ApiManager::postRequest(
      url, engine::HttpBody::form(jsonData),
      [this, url, jsonData](bool ok, const std::string& answer) {
        if (confirmed(ok, answer)) {
          SdkUtil::logd("LogEvent new ok");
          // The confirmation shows that the server can be reached, which makes this a good moment
          // for the waiting events.
          return pushMemLog();
        }
        SdkUtil::logd("LogEvent new err");
        // The id is taken when the failure is known, and tryCount starts at 0 because only resends
        // are counted.
        saveLog({GameHelper::CurrentTimeMilisReal(), url, jsonData});
      },
      0);
}

void LogEventApi::pushMemLog() {
  if (listQueueLog.empty() || pushing) return;
  SdkUtil::logd("pushMemLog");
  pushing = true;
  // Counted and saved before the request, so a try still counts if the app ends before the answer
  // comes.
  ++listQueueLog.front().tryCount;
  saveListLog();
  const ObjectLog log = listQueueLog.front();
  ApiManager::postRequest(
      log.url, engine::HttpBody::form(log.jsonData),
      [this, id = log.logId](bool ok, const std::string& answer) {
        // Cleared before anything else, or a failed try would block all later resends and the call
        // below would return at once.
        pushing = false;
        // A failure ends the chain and leaves the entry at the front, to be tried again at the
        // next call of pushMemLog.
        if (!confirmed(ok, answer)) return SdkUtil::logd("LogEvent try err");
        SdkUtil::logd("LogEvent try ok");
        removeLogwhenLogOkOrOvertime(id);
        pushMemLog();
      },
      0);
}

void LogEventApi::Send(MyEventLog eventLog, const std::string& debugPrefix, const Json& body) {
  const std::string jsonData = writeJson(body);
  SdkUtil::logd(debugPrefix + jsonData);
  LogEvent(eventLog, jsonData);
}

void LogEventApi::logLogin() {
  Send(MyEventLog::login, "logLogin:=", Json{{"country", GameHelper::Instance().countryCode}});
}

void LogEventApi::logLevel(int lv, std::string_view gameMode, ELevelDiff typeDif, LevelPassStatus passLevelStatus,
                           int seconds, std::string_view where) {
  Send(MyEventLog::logLevel, "loglevel:=",
       Json{{"level", lv},
            {"mode", gameMode},
            {"levelDifficulty", nameOf(typeDif)},
            {"duration", std::to_string(seconds)},
            {"passLevelStatus", nameOf(passLevelStatus)},
            {"where", where}});
}

void LogEventApi::logInApp(std::string_view productId, std::string_view transactionId, std::string_view currencyCode,
                           float price, std::string_view where) {
  Send(MyEventLog::logInApp, "loginapp:=",
       Json{{"level", GameRes::LevelCommon()},
            {"productId", productId},
            {"transactionId", transactionId},
            {"purchaseToken", "purchaseToken"},  // the real token never leaves the device
            {"currencyCode", currencyCode},
            {"price", price},
            {"where", where}});
}

void LogEventApi::logResource(int lv, std::string_view flowtype, std::string_view itemtype, int itemid,
                              std::string_view currency, int amount, int before, int after, std::string_view des) {
  Send(MyEventLog::logResource, "logresource:=",
       Json{{"level", lv},
            {"flowType", flowtype},
            {"itemType", itemtype},
            {"itemId", itemid},
            {"currency", currency},
            {"amount", amount},
            {"valueBefore", before},
            {"valueAfter", after},
            {"dictionaryDetail", des}});
}

void LogEventApi::logSessionMode(int lv, std::string_view mode, std::int64_t startTime, std::int64_t endTime,
                                 int duration) {
  Send(MyEventLog::logSessionMode, "logsession:=",
       Json{{"level", lv}, {"mode", mode}, {"startTime", startTime}, {"endTime", endTime}, {"duration", duration}});
}

void LogEventApi::LogAds(AdsTypeLog typeLog, std::string_view where) {
  // Both types of ad share this counter. It is raised after the event is built, so the first ad
  // carries 1, and it rises even when the log is switched off.
  const int count = PrefsBase::getInt("gameResCountAds", 1);
  Send(MyEventLog::logAd, "logads:=",
       Json{{"level", GameRes::LevelCommon()}, {"typeAd", nameOf(typeLog)}, {"where", where}, {"count", count}});
  PrefsBase::setInt("gameResCountAds", count + 1);
}
