/*
 * Sets up the app's services in the first scene and then counts visits, days and playing time.
 * onCreated keeps the first instance and loads the saved counters; onStarted relies on them when
 * it starts the splash, the logs and the reminders; onFrame drives the regular ticks. The start,
 * the ticks and each pause all go through checkNewSession, which writes the visit's state to the
 * preferences at once. A click on an ad is followed across onClickAd and onPaused by two shared
 * flags.
 */
#include "sdk/app/SDKManager.h"

#include "engine/Delay.h"
#include "engine/drawing/Display.h"
#include "engine/interface/Font.h"
#include "engine/Log.h"
#include "engine/Object.h"
#include "engine/Text.h"
#include "engine/Time.h"
#include "framework/SeenDays.h"
#include "framework/store/SaveLoadUtil.h"
#include "framework/ui/MutilLanguage.h"
#include "platform/Device.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/ads/AdsProcessCB.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/analytics/LogEventApi.h"
#include "sdk/app/GameHelper.h"
#include "sdk/app/GameRes.h"
#include "sdk/app/MainThreadDispatcher.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SdkUtil.h"

DESCRIBE(SDKManager, engine::Component, IndexSceneLoading, isDisableLog, CanvasLoading, canvasUpdate, PopupShowFirstAds,
         fontReplace, fontSize)

engine::PerRun<engine::Signal<int>> SDKManager::CBFinishShowLanAge;
engine::PerRun<engine::Signal<>> SDKManager::CBLongLevel;

namespace {

engine::PerRun<engine::Ref<SDKManager>> instance;

constexpr int LongestAbsence = 1800;  // seconds away within one visit
constexpr float SessionTick = 5;      // seconds

// The language chooser has room for a native ad, which should be there when the chooser opens.
void LoadChooserAdLater() {
  constexpr float Wait = 3;  // seconds
  // Nothing is loaded unless the stored switch is at least 1 and the object that runs the delayed
  // call exists.
  if (PrefsBase::getInt("cf_show_langage", 0) < 1 || !AdsProcessCB::Exists()) return;
  AdsProcessCB::Enqueue([] { AdsHelper::Instance()->loadNative("nt_chose_langage", false); }, Wait);
}

}

engine::Ref<SDKManager> SDKManager::Instance() {
  return *instance;
}

void SDKManager::onCreated() {
  if (*instance) {  // the first scene was loaded again: the game starts anew with the same services
    (*instance)->ShowSplash();
    // Only the newcomer goes, before it has read or changed any counter; the first instance keeps
    // its state.
    return object().destroy();
  }
  *instance = this;
  object().outliveScene();
  engine::Log::onlyErrors(isDisableLog);
  GameHelper::Instance();  // finds out who and where the player is before anyone asks
  MutilLanguage::Instance().fontReplace = fontReplace;
  MutilLanguage::Instance().fontSize = fontSize;
  ReadSessions();
  ReadAttribution();
  totalTimePlayGame = PrefsBase::getInt("mem_tot_tim_gpla", 0);
  // A 1 left over from the last run makes playing() true in onStarted, which then closes that
  // level.
  statusCheckFollowPlay = PrefsBase::getInt("mem_status_play", 0);
  GameRes::transLevelOld2New();
}

void SDKManager::onStarted() {
  GameHelper::Instance().Start();
  getDeviceId();
  GateFirstOpen();
  ShowSplash();
  start(LogLogin());
  loadMoreGame();
  downMoreGame();
  start(PlanReminders());
  if (playing()) onEndGame(LevelPassStatus::EndOther, "terminate");
  checkShowCMP();
  LoadChooserAdLater();
}

engine::Routine SDKManager::LogLogin() {
  co_await engine::Seconds(2.05f);
  LogEventApi::Instance().logLogin();
  // This wait begins after the login is logged, so the next step comes about 7 seconds after the
  // start.
  co_await engine::Seconds(5);
  LogEventApi::Instance().pushMemLog();
}

void SDKManager::onFrame() {
  onUpdate4Session();
  const bool isTimeRunning = engine::Time::frame() > 0;  // neither in a pause nor behind an ad
  // The game's time only decides whether the frame counts; the seconds added come from realFrame.
  if (playing() && isTimeRunning) duarationPlayLv += engine::Time::realFrame();
  WatchFirstOpen();
  CountDownFirstOpen();
  ReleaseFrozenGame();
  CountDownWaitShowFull();
}

// ---- Visits and days

void SDKManager::ReadSessions() {
  counSessionGame = PrefsBase::getInt("mem_gl_count_play", 0);
  time4SessionGame = PrefsBase::getInt("mem_gl_time_session_play", 0);
  timeEnterGame = PrefsBase::getFloat("mem_tenter_game", 0);
  timeEnterSession = PrefsBase::getFloat("mem_tenter_session", 0);
  // The saved values must be loaded first, because this call compares with them and writes them
  // back. On the very first start the saved time is 0, so the count goes from 0 to 1.
  checkNewSession("start", 0);
  // From the second visit on the stored version stays as it is.
  if (counSessionGame == 1) PrefsBase::setInt("mem_ver_app_ins", VersionCode);
  SdkUtil::logd(engine::format("sdkmanager ver app install={0}", PrefsBase::getInt("mem_ver_app_ins", -1)));
  SdkUtil::logd(engine::format("sdkmanager timeEnterGame={0} session={1} timeEnterSession={2}", timeEnterGame,
                               counSessionGame, timeEnterSession));

  activeDay = PrefsBase::getInt("mem_gl_count_acdy", 0);
  // The answer is kept in a field because isNewDay also saves the day it has looked at.
  flagNewDay = isNewDay();
  if (flagNewDay) PrefsBase::setInt("mem_gl_count_acdy", ++activeDay);
}

void SDKManager::ReadAttribution() {
  const auto read = [](std::string_view key) { return PrefsBase::getString(key, "unknow"); };
  mediaSource = read("mem_af_media_source");
  mediaCampain = read("mem_af_media_campain");
  afAd = read("mem_af_ad");
  afAdId = read("mem_af_ad_id");
  afAdset = read("mem_af_adset");
}

// By the date on the player's wall.
bool SDKManager::isNewDay() {
  constexpr char FileOfDays[] = "visits.days";
  // Without a usable file the search starts from an empty list.
  auto seen = SaveLoadUtil::LoadDispensable<SeenDays::Days>(FileOfDays).value_or(SeenDays::Days{});
  // The offset is added before the division, so that the day changes at local midnight. At UTC+7,
  // 18:00 UTC is already 01:00 of the next day and gives the next day's number.
  const std::int64_t onTheWall = SdkUtil::CurrentTimeMilis() + engine::Device::current().fromUtc();
  const bool isNew = SeenDays::Add(seen, static_cast<int>(onTheWall / engine::Millis::Day));
  SaveLoadUtil::SaveData(seen, FileOfDays);
  if (isNew) SdkUtil::logd("sdkmanager new day");
  return isNew;
}

// `dt` is the playing time since the last tick, and 0 where only the time of the last sign of life
// matters.
void SDKManager::checkNewSession(std::string_view from, float dt) {
  const int now = static_cast<int>(SdkUtil::CurrentTimeSeconds());
  // The absence is measured from the last call, not from the start of the visit. A gap of 1800
  // seconds still belongs to the visit, 1801 begins a new one. A clock that was set back gives a
  // negative gap and keeps the visit.
  if (now - time4SessionGame > LongestAbsence) {
    ++counSessionGame;
    waitSave4SS();
    timeEnterSession = 0;
    SdkUtil::logd(engine::format("sdkmanager {0} new session={1}", from, counSessionGame));
  } else {
    timeEnterSession += dt;
  }
  // The total also takes the `dt` that a new visit leaves out of its own time.
  timeEnterGame += dt;
  time4SessionGame = now;
  PrefsBase::setFloat("mem_tenter_session", timeEnterSession);
  PrefsBase::setFloat("mem_tenter_game", timeEnterGame);
  PrefsBase::setInt("mem_gl_time_session_play", time4SessionGame);
  SdkUtil::logd(engine::format("{0} timeEnterGame={1} timeEnterSession={2}", from, timeEnterGame, timeEnterSession));
}

// Writes at once, despite its name.
void SDKManager::waitSave4SS() const {
  PrefsBase::setInt("mem_gl_count_play", counSessionGame);
}

void SDKManager::onUpdate4Session() {
  tforCheckSession += engine::Time::frame();
  // The sum starts at -1, so the first tick needs about 6 seconds of game time and later ones 5.
  if (tforCheckSession < SessionTick) return;
  // The whole sum is passed, not SessionTick, so the part of a frame beyond 5 seconds isn't lost.
  checkNewSession("update", tforCheckSession);
  tforCheckSession = 0;
}

// ---- Leaving and coming back

void SDKManager::onPaused(bool paused) {
  SdkUtil::logd(engine::format("sdkmanager pause={0}", paused));
  closeWaitShowFull();
  // Tells the timer of onClickAd that the player has left. isClickAd stays set, so that the return
  // is recognized below.
  statusClickAd = 0;
  if (paused) {
    // Notes the moment of leaving. The absence itself is found by the first tick after the return.
    checkNewSession("pause", 0);
  } else if (isClickAd) {
    constexpr float Moment = 0.35f;  // seconds; the opening ad would come at once
    isClickAd = false;
    engine::Delay::call(*this, Moment, [] {
      GameHelper::Instance().isAlowShowAppOpenAd = true;
      SdkUtil::logd("sdkmanager set allow openad after open link");
    });
  }
}

void SDKManager::onChangePlacement(std::string_view pl) {
  SdkUtil::logd("sdkmanager onChangePlacement=" + std::string(pl));
  currPlacement = pl;
}

void SDKManager::onClickAd() {
  constexpr float TimeToLeave = 2.5f;  // seconds
  isClickAd = true;
  statusClickAd = 1;
  GameHelper::Instance().isAlowShowAppOpenAd = false;
  // If the player hasn't left by now, no return will lift the block on the app-open ad, so it is
  // lifted here. If onPaused has set the status to 0, this does nothing and the return lifts it.
  engine::Delay::call(*this, TimeToLeave, [this] {
    if (std::exchange(statusClickAd, 0) != 1) return;
    isClickAd = false;
    GameHelper::Instance().isAlowShowAppOpenAd = true;
    SdkUtil::logd("sdkmanager ad click but not openLink");
  });
}

void SDKManager::checkShowCMP() {
  SdkUtil::logd("sdkmanager ShowCMP");
  GameHelper::showCMP();
}

// ---- The device

void SDKManager::onLowMemory() {
  FIRhelper::logEvent("app_low_mem");
  // Off unless the stored switch is 1; the event is logged either way.
  if (PrefsBase::getInt("is_unload_when_lowmem", 0) == 1) engine::Display::releaseIdleTextures();
}

std::string SDKManager::getDeviceId() {
  // Read anew at each call, so an id stored later in the run is found. Until then isDeviceTest
  // gives true.
  const std::string id = PrefsBase::getString("key_ads_identify", "");
  SdkUtil::logd("sdkmanager deviceUniqueIdentifier=" + SdkUtil::shortId(id));
  return id;
}

bool SDKManager::isDeviceTest() {
  return getDeviceId().empty();
}

// The queue is drained before anything of the next frame moves.
void SDKManager::Screenshot(TakeScreenShootCallback cb) {
  SdkUtil::logd("sdkmanager Screenshot");
  // Without a callback nothing is queued and no picture is taken.
  if (cb) MainThreadDispatcher::Enqueue([cb = std::move(cb)] { cb(engine::Display::shot()); });
}
