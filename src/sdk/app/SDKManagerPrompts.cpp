// What the app asks of the player by itself.
#include "engine/Content.h"
#include "engine/Template.h"
#include "platform/Reminders.h"
#include "sdk/app/NotifyObject.h"
#include "sdk/app/PopupRateCtl.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SDKManager.h"

void SDKManager::PlanReminders() {
  constexpr char KeyVersion[] = "mem_ver_data_noti";
  const auto reminders = engine::Content::record<NotifyObject>("LocalNotify/Android/dataNotify");
  if (!reminders || PrefsBase::getInt(KeyVersion, 0) >= reminders->ver) return;
  const bool isPlanned = reminders->data.empty() || engine::Reminders::current().plan(reminders->data2String());
  if (isPlanned) PrefsBase::setInt(KeyVersion, reminders->ver);
}

bool SDKManager::isShowRate(int level) const {
  const std::string levels = PrefsBase::getString("mem_lv_showrate", ",4,22,41,");
  return ("," + levels + ",").find("," + std::to_string(level) + ",") != std::string::npos;
}

bool SDKManager::showRate() {
  if (PrefsBase::getInt("is_show_rate", 0) == 1) return false;
  if (!ratePopControl) {
    ratePopControl = engine::instantiate<PopupRateCtl>(engine::Template::load("Popup/PopupRate"), CanvasLoading.get());
  }
  ratePopControl->object().show();
  return true;
}
