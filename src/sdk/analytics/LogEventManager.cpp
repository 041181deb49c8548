// Sessions, days and the groups of experiments.
#include "sdk/analytics/LogEventManager.h"

#include "engine/Random.h"
#include "sdk/analytics/ILogEvent.h"
#include "sdk/app/GameHelper.h"
#include "sdk/app/PrefsBase.h"

DESCRIBE(LogEventManager, engine::Component)

namespace {

constexpr char KeyUser[] = "log_user_id", KeySession[] = "log_session_number";
constexpr char KeyFirstOpen[] = "log_first_time_join_game", KeyLastDay[] = "log_last_day_login";
constexpr char KeyActiveDay[] = "active_day", CF_LogABTestKey[] = "cf_log_ab_test_key";

std::int64_t Now() {
  return GameHelper::CurrentTimeMilisReal();
}

// Compares day numbers in UTC, not elapsed time: a login at 23:59 is a day old at 00:01. A clock
// that was set back gives false.
bool IsNewDay(std::int64_t timeLogin) {
  return Now() / engine::Millis::Day > timeLogin / engine::Millis::Day;
}

}

void LogEventManager::onCreated() {
  if (Instance() != this) return;  // the first scene was loaded again, and the first manager stays
  SetABTestKey(PrefsBase::getString(CF_LogABTestKey, ""));
  // Must be read before the time is stored on the next line, or no run would ever look like the
  // first.
  isFirstOpen = FirstTimeJoinGame() == 0;
  if (isFirstOpen) PrefsBase::setTime(KeyFirstOpen, Now());
}

void LogEventManager::onStarted() {
  if (Instance() != this) return;
  // The sinks are set up before isReady lets LogData reach them.
  for (const auto& sink : logEvents) sink->Initialized();
  ResetSession();
  isReady = true;
  CheckNewDay();
  WatchTheDay();
}

void LogEventManager::onPaused(bool paused) {
  // A pause can come before onStarted, when there is no session to measure yet.
  if (!isReady) return;
  if (paused) {
    // From here the field holds the start of the pause, so the return can tell how long the player
    // was away. SessionID keeps the original start time.
    sessionStartTime = Now();
  } else {
    CheckNewDay();
    // An absence of exactly 30 minutes still continues the session; one millisecond more starts a
    // new one.
    if (Now() - sessionStartTime > SectionTime) ResetSession();
  }
  onFocus(!paused);
}

void LogEventManager::onFocus(bool hasFocus) {
  // Gaining focus restarts the timer, and losing it stops the timer after the sinks are asked to
  // send, as the app may not come back.
  if (hasFocus) return WatchTheDay();
  LogData();
  nextDayCheck.cancel();
}

// The id joins user and start time, so user u at 5000 gives u:5000. The stored number grows by one
// and lasts across runs.
void LogEventManager::ResetSession() {
  sessionStartTime = Now();
  SessionID = engine::format("{0}:{1}", User_ID(), sessionStartTime);
  PrefsBase::setInt(KeySession, SessionNumber() + 1);
}

void LogEventManager::CheckNewDay() {
  const std::int64_t lastDayLogin = PrefsBase::getTime(KeyLastDay);
  if (!IsNewDay(lastDayLogin)) return;
  PrefsBase::setTime(KeyLastDay, Now());
  PrefsBase::setInt(KeyActiveDay, ActiveDay() + 1);
}

// Each check arranges the next, so a midnight passed while playing is noticed within about 10
// seconds. Cancelling first keeps repeated calls from running several chains side by side.
void LogEventManager::WatchTheDay() {
  constexpr float Interval = 10;  // seconds
  const auto check = [this] {
    CheckNewDay();
    WatchTheDay();
  };
  nextDayCheck.cancel();
  nextDayCheck = engine::Delay::call(*this, Interval, check, engine::Clock::Real);
}

std::string LogEventManager::User_ID() {
  // The id is created when first asked for and stored, so later runs get the same one.
  if (PrefsBase::getString(KeyUser, "").empty()) PrefsBase::setString(KeyUser, engine::newId());
  return PrefsBase::getString(KeyUser, "");
}

int LogEventManager::SessionNumber() {
  return PrefsBase::getInt(KeySession, 0);
}

std::int64_t LogEventManager::FirstTimeJoinGame() {
  return PrefsBase::getTime(KeyFirstOpen);
}

int LogEventManager::ActiveDay() {
  // Starts at -1 so that the first day counted brings it to 0.
  return PrefsBase::getInt(KeyActiveDay, -1);
}

int LogEventManager::RetentionDay() {
  // Counts full spans of 24 hours since the first opening, not calendar days: 47 hours give 1.
  return FirstTimeJoinGame() == 0 ? 0 : static_cast<int>((Now() - FirstTimeJoinGame()) / engine::Millis::Day);
}

// A text that can't be read leaves no keys for this run, and the stored ones for the next.
void LogEventManager::SetABTestKey(const std::string& text) {
  if (text.empty()) return;
  ABTestKeys.clear();
  const auto keys = engine::jsonOrNull(text);
  // An array with even one member that isn't a string is refused whole, so get_to can't throw and
  // only readable text is stored.
  if (!keys.is_array() || !std::ranges::all_of(keys, &engine::Json::is_string)) return;
  keys.get_to(ABTestKeys);
  PrefsBase::setString(CF_LogABTestKey, text);
}

// Joins the groups in the order of the keys and skips unset and default ones: a, default and b
// give a,b.
std::string LogEventManager::GetLogABTest() const {
  std::string groups;
  for (const std::string& key : ABTestKeys) {
    const std::string group = PrefsBase::getString(key, "");
    if (!group.empty() && group != "default") groups += (groups.empty() ? "" : ",") + group;
  }
  return groups.empty() ? "default" : groups;
}
