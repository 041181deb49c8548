#include "sdk/analytics/FIRhelper.h"

#include <deque>

#include "engine/Owned.h"
#include "engine/PerRun.h"
#include "engine/Text.h"
#include "platform/Push.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SdkUtil.h"
#include "sdk/promotion/PromoGameOb.h"

DESCRIBE(FIRhelper, engine::Component, isAdSkip)

using engine::Analytics;

namespace {

constexpr std::size_t MostWaiting = 1000;  // in case the service never gets ready
constexpr int LogErrors = 101;

struct Sink {
  engine::Ref<FIRhelper> instance;
  bool ready = false;
  std::deque<std::function<void()>> waiting;
};
engine::PerRun<Sink> sink;

void whenReady(std::function<void()> send) {
  if (sink->ready) return send();
  if (sink->waiting.size() == MostWaiting) sink->waiting.pop_front();
  sink->waiting.push_back(std::move(send));
}

void _logEvent(std::string_view eventName, const Analytics::Parameters& eventParams) {
  if (!sink->ready) SdkUtil::logd("fir memlog=" + std::string(eventName));
  whenReady([name = std::string(eventName), eventParams] {
    Analytics::current().send(name, eventParams);
    SdkUtil::logd("fir log event=" + name);
  });
}

}

engine::Ref<FIRhelper> FIRhelper::Instance() {
  return sink->instance;
}

void FIRhelper::onCreated() {
  if (sink->instance) return;
  sink->instance = this;
  Analytics::current().sendToEngine("Login", {{"Login", std::int64_t{1}}});
  checkOvertimePromoClick();
  t4tLoadrm = SdkUtil::CurrentTimeMilis();
}

void FIRhelper::onStarted() {
  SdkUtil::logd("fir Start 0");
  Analytics::current().prepare(engine::owned(this, [this](bool ready) {
    ready ? InitializeFirebase() : SdkUtil::logd("fir Could not resolve all Firebase dependencies");
  }));
  checkUpdate();
  requestPermissionNoti();
}

void FIRhelper::onDestroyed() {
  if (std::exchange(isListening, false)) engine::Push::current().listen({});
}

void FIRhelper::InitializeFirebase() {
  SdkUtil::logd("fir InitializeFirebase");
  sink->ready = true;
  StartMessaging();
  isListening = true;
  fetchDataConfig();
  Analytics::current().send("login", {});
  while (!sink->waiting.empty()) {
    sink->waiting.front()();
    sink->waiting.pop_front();
  }
}

void FIRhelper::logEvent(std::string_view eventName, const Parameters& dicParams) {
  _logEvent(eventName, dicParams);
  Analytics::current().sendToEngine(eventName, dicParams);
}

void FIRhelper::setUserProperty(std::string_view name, std::string_view property) {
  whenReady([name = std::string(name), property = std::string(property)] {
    Analytics::current().describePlayer(name, property);
  });
}

void FIRhelper::logEvent4CheckErr(std::string_view eventName) {
  if (PrefsBase::getInt("flag_log_4check_err", 0) == LogErrors) _logEvent(eventName, {});
}

void FIRhelper::logTime4Firebase(std::string_view key, std::int64_t milliseconds) {
  const auto seconds = std::clamp<std::int64_t>((milliseconds + 999) / 1000, 1, 10);
  logEvent(engine::format("fir_{0}_{1}", key, seconds));
}

std::string FIRhelper::AppId() {
  return PrefsBase::getString("app_store_id", "");
}
