// What the app asks of the player by itself.
#include "engine/Content.h"
#include "engine/interface/Label.h"
#include "engine/Template.h"
#include "framework/ui/MutilLanguage.h"
#include "platform/Device.h"
#include "sdk/app/GameHelperAndroid.h"
#include "sdk/app/GameRes.h"
#include "sdk/app/NotifyObject.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SDKManager.h"
#include "sdk/app/SdkUtil.h"
#include "sdk/prompts/PopupNoConnectionCtr.h"
#include "sdk/prompts/PopupRateCtl.h"
#include "sdk/prompts/UpdateGameController.h"
#include "sdk/prompts/WrapperChoiseLang.h"

namespace {

// Made when it is first needed, and kept.
template <class T>
T& Popup(engine::Ref<T>& popup, std::string_view path, engine::Object& parent) {
  // The path and the parent matter only at the first call; later ones get the same object back.
  if (!popup) popup = engine::instantiate<T>(engine::Template::load(path), &parent);
  return *popup;
}

// Above the other prompts. On a tablet its window is a little smaller.
void Present(engine::Object& popup) {
  // Set anew each time the prompt is presented, so a change of the screen's shape takes effect.
  const float scale = SdkUtil::isiPad() ? 0.9f : 1;
  popup.children().back()->setLocalScale({scale, scale});  // what stands before it dims the whole screen
  popup.moveToEnd();
  popup.show();
}

// A text that is too short to mean something gives way to our own.
std::string GivenOr(const std::string& text, std::string_view key) {
  constexpr std::size_t ShortestText = 6;
  // Counts characters and not bytes, so a short text in a script with long encodings isn't taken
  // for a longer one. "Hello!" with its six characters stays, "Hello" gives way.
  return engine::characters(text).size() >= ShortestText ? text : MutilLanguage::getStringWithKey(key);
}

}

// In the player's language, so they are planned anew when it has changed, and wait while a new player chooses his.
engine::Routine SDKManager::PlanReminders() {
  constexpr float AfterTheRush = 10;  // seconds
  co_await engine::Seconds(AfterTheRush);
  // The language is read only after this wait, so the reminders use the one just chosen.
  co_await engine::Until([] { return !engine::World::find<WrapperChoiseLang>(); });

  constexpr char KeyVersion[] = "mem_ver_data_noti", KeyLanguage[] = "mem_lang_data_noti";
  GameHelperAndroid::setupEnviromentNotify("KettleBrigade", "app_icon");
  const auto reminders = engine::Content::record<NotifyObject>("LocalNotify/Android/dataNotify");
  if (!reminders || reminders->ver < 1) co_return;
  const std::string& language = MutilLanguage::Instance().languageCode4mutil;
  const bool isKnown = PrefsBase::getInt(KeyVersion, 0) >= reminders->ver;
  // Both have to match. With version 3 stored and 3 in the record, a change from one language to
  // another still plans anew.
  if (isKnown && PrefsBase::getString(KeyLanguage, "") == language) co_return;

  // The texts in the record are the keys for the translation, so the translated ones go into a
  // copy.
  NotifyObject written = *reminders;
  for (NotiData& reminder : written.data) {
    for (std::string* const text : {&reminder.titleNoti, &reminder.msgNoti})
      *text = MutilLanguage::getStringWithKeyNormal(*text, *text);
  }
  // A failure leaves before anything is remembered, so the next run of this routine tries again.
  // An empty list needs no call and is remembered as done.
  if (!written.data.empty() && !GameHelperAndroid::setupLocalNotifyNotify(written.data2String())) co_return;
  PrefsBase::setInt(KeyVersion, reminders->ver);
  PrefsBase::setString(KeyLanguage, language);
}

// Unless configured otherwise, levels 4, 22 and 41 ask. The list keeps a comma at both ends.
bool SDKManager::isShowRate(int level) const {
  return engine::hasField(PrefsBase::getString("mem_lv_showrate", ",4,22,41,"), ',', std::to_string(level));
}

// True if the prompt was put up. This method only reads "is_show_rate" and doesn't set it, so it
// asks again until something else stores 1.
bool SDKManager::showRate() {
  SdkUtil::logd("aaaaa showRate0");
  if (PrefsBase::getInt("is_show_rate", 0) == 1) return false;
  SdkUtil::logd("aaaaa showRate1");
  Present(Popup(ratePopControl, "Popup/PopupRate", *CanvasLoading).object());
  return true;
}

bool SDKManager::isAskingForRate() const {
  return ratePopControl && ratePopControl->object().active();
}

void SDKManager::showUpdate(int verup, int status, const std::string& gameid, const std::string& link,
                            const std::string& title, const std::string& des) {
  // Comes before the popup is made, so an equal or older version costs nothing.
  if (verup <= VersionCode) return;
  Popup(updateGameController, "Popup/PopupUpdate", *canvasUpdate).showUpdate(status, gameid, link, title, des);
}

// True if the caller may go on: there is a connection, or the player is still new and is let
// through without one. Otherwise the popup is shown.
bool SDKManager::checkConnection(const std::string& title, const std::string& msg) {
  if (engine::Device::current().reach() != engine::Device::Reach::Nothing) return true;
  // Both limits must be unreached. By default a player in session 3 at level 12 goes on, but in
  // session 10 he gets the popup at the same level.
  const bool isNew = counSessionGame < PrefsBase::getInt("cf_count_open_checkcon", 10) &&
                     GameRes::LevelCommon() < PrefsBase::getInt("cf_lv_checkcon", 50);
  if (!isNew) showPopupNotConnection(title, msg);
  return isNew;
}

void SDKManager::showPopupNotConnection(const std::string& title, const std::string& msg) {
  PopupNoConnectionCtr& popup = Popup(PopupLoseConnection, "Popup/PopupNotConnection", *CanvasLoading);
  // Both texts are set at each call, because the popup is kept and would otherwise show those of
  // the last time.
  popup.title->setText(GivenOr(title, "no_connection_title"));
  popup.msgtxt->setText(GivenOr(msg, "no_connection_des"));
  Present(popup.object());
}
