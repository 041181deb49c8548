// What the app asks of the player by itself.
#include "engine/Content.h"
#include "engine/interface/Label.h"
#include "engine/Template.h"
#include "platform/Device.h"
#include "platform/Reminders.h"
#include "sdk/app/GameRes.h"
#include "sdk/app/NotifyObject.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SDKManager.h"
#include "sdk/prompts/PopupNoConnectionCtr.h"
#include "sdk/prompts/PopupRateCtl.h"
#include "sdk/prompts/UpdateGameController.h"

namespace {

// Made when it is first needed, and kept.
template <class T>
T& Popup(engine::Ref<T>& popup, std::string_view path, engine::Object& parent) {
  if (!popup) popup = engine::instantiate<T>(engine::Template::load(path), &parent);
  return *popup;
}

}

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
  Popup(ratePopControl, "Popup/PopupRate", *CanvasLoading).object().show();
  return true;
}

void SDKManager::showUpdate(int verup, int status, const std::string& gameid, const std::string& link,
                            const std::string& title, const std::string& des) {
  if (verup < VersionCode) return;
  Popup(updateGameController, "Popup/PopupUpdate", *CanvasLoading).showUpdate(status, gameid, link, title, des);
}

bool SDKManager::checkConnection(const std::string& title, const std::string& msg) {
  if (engine::Device::current().reach() != engine::Device::Reach::Nothing) return true;
  const bool isNew = counSessionGame < PrefsBase::getInt("cf_count_open_checkcon", 10) &&
                     GameRes::LevelCommon() < PrefsBase::getInt("cf_lv_checkcon", 50);
  if (!isNew) showPopupNotConnection(title, msg);
  return isNew;
}

void SDKManager::showPopupNotConnection(const std::string& title, const std::string& msg) {
  constexpr std::size_t ShortestText = 6;
  PopupNoConnectionCtr& popup = Popup(PopupLoseConnection, "Popup/PopupNotConnection", *CanvasLoading);
  popup.title->setText(title.size() >= ShortestText ? title : "Warning!");
  popup.msgtxt->setText(msg.size() >= ShortestText
                            ? msg
                            : "Can't load new levels from server. Please check the connection and try again");
  popup.object().show();
}
