// Push messages. They arrive on the service's threads and are only looked at on the main one.
#include "engine/MainThreadQueue.h"
#include "platform/Push.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SdkUtil.h"

using engine::MainThreadQueue;
using engine::Push;

namespace {

constexpr char KeyEnabled[] = "is_enable_push_notification", KeyToken[] = "get_gcm_id";

void OnTokenReceived(std::string token) {
  MainThreadQueue::shared().post([token = std::move(token)] {
    if (!token.empty()) PrefsBase::setString(KeyToken, token);
  });
}

void OnMessageReceived(std::string from, engine::NamedTexts data) {
  MainThreadQueue::shared().post([from = std::move(from), data = std::move(data)] {
    SdkUtil::logd("fir OnMessageReceived a new message");
    if (!from.empty()) SdkUtil::logd("fir OnMessageReceived from: " + from);
    if (!data.empty()) SdkUtil::logd("fir OnMessageReceived data:");
    for (const auto& [key, value] : data) SdkUtil::logd(engine::format("fir OnMessageReceived {0}: {1}", key, value));
  });
}

}

std::string FIRhelper::gcm_id() {
  return PrefsBase::getString(KeyToken, "");
}

void FIRhelper::StartMessaging() {
  Push::current().listen({OnTokenReceived, OnMessageReceived});
  SetActivePushNotificationsForUser(PrefsBase::getInt(KeyEnabled, 1) == 1);
}

void FIRhelper::SetActivePushNotificationsForUser(bool active) {
  PrefsBase::setInt(KeyEnabled, active);
  Push::current().follow("/topics/all", active);
  engine::Log::information(active ? "Subscribed to notifications" : "Unsubscribed from notifications");
}

// A player who keeps refusing is asked more and more rarely.
void FIRhelper::requestPermissionNoti() {
  if (!Push::current().lacksPermission()) return;
  const int count = PrefsBase::getInt("mem_count_req_noti", 0);
  const int interval = (count < 2 ? 1 : count < 4 ? 2 : 5) * SdkUtil::SecondsADay;
  const int now = static_cast<int>(SdkUtil::CurrentTimeSeconds());
  if (now - PrefsBase::getInt("mem_t_req_noti", 0) < interval) return;
  PrefsBase::setInt("mem_t_req_noti", now);
  PrefsBase::setInt("mem_count_req_noti", count + 1);
  Push::current().askPermission();
}
