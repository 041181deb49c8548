/*
 * Sends the game's events to the analytics service and to the engine's own analytics. A sink
 * shared by the whole run holds the instance, the ready flag and a queue. onCreated claims the
 * instance, and onStarted asks the service to prepare. When it reports ready, InitializeFirebase
 * raises the flag, starts messaging, asks for the configuration and empties the queue. Until then
 * events and player properties for the service wait in the order they came.
 */
#include "sdk/analytics/FIRhelper.h"

#include "engine/Owned.h"
#include "engine/PerRun.h"
#include "engine/Text.h"
#include "framework/ui/BindClick.h"
#include "platform/Push.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SdkUtil.h"

DESCRIBE(FIRhelper, engine::Component, isAdSkip)

using engine::Analytics;

namespace {

constexpr int LogErrors = 101;

// An event that waits for the service or, with an `extral` of at least two characters, a property of the player.
struct QueueLogFir {
  std::string eventName;
  Analytics::Parameters memParams = {};
  std::string extral = {};
};

struct Sink {
  engine::Ref<FIRhelper> instance;
  bool statusInitFir = false;  // the service is ready
  std::vector<QueueLogFir> listWaitLog;
};
engine::PerRun<Sink> sink;

void SendHeld(const QueueLogFir& item) {
  if (item.extral.size() > 1) {
    Analytics::current().describePlayer(item.eventName, item.extral);
    return SdkUtil::logd(engine::format("fir set property wait name={0} Property={1}", item.eventName, item.extral));
  }
  Analytics::current().send(item.eventName, item.memParams);
  SdkUtil::logd((item.memParams.empty() ? "fir log wait1 event=" : "fir log wait2 event=") + item.eventName);
}

void _logEvent(std::string_view eventName, const Analytics::Parameters& eventParams) {
  const std::string name(eventName);
  // The queue keeps its own copies, because the caller's name and parameters need not live until
  // the service is ready.
  if (!sink->statusInitFir) {
    sink->listWaitLog.push_back({name, eventParams});
    return SdkUtil::logd("fir memlog=" + name);
  }
  Analytics::current().send(name, eventParams);
  SdkUtil::logd("fir log event=" + name);
}

}

engine::Ref<FIRhelper> FIRhelper::Instance() {
  return sink->instance;
}

void FIRhelper::onCreated() {
  // A second component stops here, so a click is not logged twice and the first one stays the
  // instance.
  if (sink->instance) return;
  sink->instance = this;
  OnClickEvent->add(this, [](const std::string& event) { logEvent(event); });
  Analytics::current().sendToEngine("Login", {{"Login", std::int64_t{1}}});
  checkOvertimePromoClick();
  t4tLoadrm = SdkUtil::CurrentTimeMilis();
}

void FIRhelper::onStarted() {
  SdkUtil::logd("fir Start 0");
  checkUpdate();
  Analytics::current().prepare(engine::owned(this, [this](bool ready) {
    ready ? InitializeFirebase() : SdkUtil::logd("fir Could not resolve all Firebase dependencies: Unavailable");
  }));
  requestPermissionNoti();
}

void FIRhelper::onDestroyed() {
  // Only a component that got as far as InitializeFirebase has a listener to take away, and the
  // exchange lets this happen once.
  if (std::exchange(isListening, false)) engine::Push::current().listen({});
}

void FIRhelper::InitializeFirebase() {
  SdkUtil::logd("fir InitializeFirebase");
  sink->statusInitFir = true;
  StartMessaging();
  isListening = true;
  fetchDataConfig();
  Analytics::current().send("login", {});
  // The list is taken out of the sink before the loop, so nothing logged meanwhile can change it
  // while it is walked.
  for (const QueueLogFir& item : std::exchange(sink->listWaitLog, {})) SendHeld(item);
}

void FIRhelper::logEvent(std::string_view eventName, const Parameters& dicParams) {
  _logEvent(eventName, dicParams);
  // The engine gets the event at once, ready or not, which is why SendHeld later addresses the
  // service alone.
  Analytics::current().sendToEngine(eventName, dicParams);
}

void FIRhelper::setUserProperty(std::string_view name, std::string_view property) {
  if (sink->statusInitFir) return Analytics::current().describePlayer(name, property);
  sink->listWaitLog.push_back({.eventName = std::string(name), .extral = std::string(property)});
}

void FIRhelper::logEvent4CheckErr(std::string_view eventName) {
  const int flagLog4CheckErr = PrefsBase::getInt("flag_log_4check_err", 0);
  // This goes through _logEvent, so the engine's own analytics does not get these events.
  if (flagLog4CheckErr == LogErrors) _logEvent(eventName, {});
}

void FIRhelper::logTime4Firebase(std::string_view key, std::int64_t milliseconds) {
  // Rounds up, then keeps within 1 to 10: 2300 ms gives 3, 0 gives 1 and 25000 gives 10, so a key
  // makes at most ten event names.
  const auto seconds = std::clamp<std::int64_t>((milliseconds + 999) / 1000, 1, 10);
  logEvent(engine::format("fir_{0}_{1}", key, seconds));
}

std::string FIRhelper::AppId() {
  return PrefsBase::getString("app_store_id", "");
}
