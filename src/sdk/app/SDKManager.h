#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/Component.h"
#include "engine/PerRun.h"
#include "engine/Signal.h"
#include "records/enums/Ads.h"
#include "records/enums/Battle.h"
#include "sdk/promotion/MoreGameOb.h"

namespace engine {
class Font;
struct Pixels;
}
class AdsHelper;
class PopupRateCtl;
class PopupNoConnectionCtr;
class SplashLoadingCtr;
class UpdateGameController;

// The core of the app's own services. It stands in the first scene and outlives it: it counts visits and days, shows
// the splash while the game's scene loads, and lets the player choose before the game begins.
class SDKManager : public engine::Component {
  DESCRIBED(SDKManager)
 public:
  static engine::Ref<SDKManager> Instance();

  // 0 once the splash is over and the first-run choosers are closed: the game may begin.
  static engine::PerRun<engine::Signal<int>> CBFinishShowLanAge;
  // A level lasted so long that conditions for ads may have changed.
  static engine::PerRun<engine::Signal<>> CBLongLevel;

  static constexpr int VersionCode = 21;  // of this game

  int IndexSceneLoading = 1;                      // the game's scene; below 1, the splash loads none
  bool isDisableLog = false;                      // only errors are written
  engine::Ref<engine::Object> CanvasLoading;      // the splash, the choosers and the prompts stand on it
  engine::Ref<engine::Object> canvasUpdate;       // above all of those; active only while it asks for an update
  engine::Ref<engine::Object> PopupShowFirstAds;  // asks the player to wait; its second child says that an ad comes
  // For languages whose letters the labels' own fonts lack, and a factor for its size. Vietnamese needs none.
  std::shared_ptr<engine::Font> fontReplace;
  float fontSize = 1;

  // Visits: one ends when the player has been away for half an hour.
  int counSessionGame = 0;
  int activeDay = 0;           // days on which the game was opened
  bool flagNewDay = false;     // this run is the first of its day
  float timeEnterGame = 0;     // seconds in the game, over all visits
  float timeEnterSession = 0;  // and in this one
  bool isNewDay();

  // The server's time and the device's when that arrived, in minutes since 1970; -1 until somebody has asked.
  int timeOnline = -1, timeWhenGetOnline = -1;
  static std::string getDeviceId();  // the advertising id; empty if there is none
  // Purchases on a test device are not reported as revenue. Only a device without that id counts as one.
  static bool isDeviceTest();

  // The splash.
  float getTimeSplash() const;  // seconds
  void updateTimeSplash(float timeSplash);
  void onSplashFinishLoding(bool isSetAllowShowFirstOpen);
  void ShowChooseAge();
  void onCloseLangAge(bool hasChosen);  // in this run
  bool isCallShowSplash = false;        // the splash is over

  // The first-open ad, which may come once a run: at the end of the splash, or as soon after as it is ready.
  bool isAllowShowFirstOpen = true;  // one that gets ready may come now
  void checShowFirst();
  bool doShowFirst(bool isSetAllowShowFirst, bool isAllow);  // false when none is shown
  void onFirstAdShow();                                      // it isn't owed any more

  // The game stands still behind that ad and behind the one on coming back, until the ad reports its end.
  void PauseGameForAd();
  bool IsPausedForAd() const { return scaleBeforeAd.has_value(); }
  static void onOpeningAdState(AD_State state);
  engine::Signal<bool> CBPauseGame;

  // Asks the player to wait, for anything but an ad.
  void showWaitCommon();
  void HideWaitOverlay();
  // The ad manager's own overlay, which announces an ad and goes by itself after a second.
  static void showWait4ShowFull();
  static void closeWaitShowFull();

  // Advertisements.
  std::string currPlacement;  // what the next one belongs to
  void onChangePlacement(std::string_view pl);
  // The player has clicked an ad and may leave for another app. No app-open ad is shown on his return.
  void onClickAd();
  static void checkShowCMP();  // asks for the player's consent, if it is needed

  // Finds a weak device by its frame rate, and tells AutoPerformanceOptimizer. It must be called once a frame.
  void calculatorFps();

  // The screen as it is when this frame has ended.
  using TakeScreenShootCallback = std::function<void(const engine::Pixels&)>;
  void Screenshot(TakeScreenShootCallback cb);

  // From where the player came to this game; "unknow" until that is known.
  std::string mediaSource, mediaCampain, afAd, afAdId, afAdset;

  // The question how the game is liked comes after some levels, until it is answered. False if it isn't asked any more.
  bool isShowRate(int level) const;
  bool showRate();
  bool isAskingForRate() const;
  void showUpdate(int verup, int status, const std::string& gameid, const std::string& link, const std::string& title,
                  const std::string& des);
  // Without a connection it says so, but not to new players: they need none yet.
  bool checkConnection(const std::string& title, const std::string& msg);
  void showPopupNotConnection(const std::string& title, const std::string& msg);

  // Other games of ours. What they show is fetched at the start, so that it is there when it is wanted.
  std::vector<MoreGameOb> listMoreGame;
  void loadMoreGame();
  void saveMoreGame() const;
  void downMoreGame() const;

  // Called at the start and the end of every battle. A battle that was still open when the app ended is closed at the
  // next start.
  void onPlayGame(int lv, LevelPassStatus statusplay, std::string_view where, std::string_view mode, ELevelDiff type);
  void onEndGame(LevelPassStatus stateEnd, std::string_view where);

  float duarationPlayLv = 0;  // seconds of the running level, without pauses
  int totalTimePlayGame = 0;  // seconds in levels since the game was installed

  void onCreated() override;
  void onStarted() override;
  void onFrame() override;
  void onPaused(bool paused) override;
  void onLowMemory() override;

 private:
  bool playing() const { return statusCheckFollowPlay == 1; }
  void ReadSessions();
  void ReadAttribution();
  void checkNewSession(std::string_view from, float dt);
  void waitSave4SS() const;
  void onUpdate4Session();
  engine::Routine LogLogin();
  engine::Routine PlanReminders();

  void ShowSplash();
  void ShowChooser(std::string_view placement, std::string_view path);
  void StartChoosers();

  void GateFirstOpen();
  void WatchFirstOpen();
  void TriggerFirstOpen(const AdsHelper& ads, bool isTimeUp);
  void AnnounceFirstOpen();
  void CountDownFirstOpen();
  void FireFirstOpen(int trigger);
  void Freeze();
  void ResumeGame();
  void ReleaseFrozenGame();
  void ShowWaitOverlay(bool announcesAd);
  void CountDownWaitShowFull();
  void CountSlowFrame(float fps);

  float tcheckFirstShow = 0, tpreCheck = -1;  // seconds that the first-open ad is waited for: now, and at the last look
  bool isAdsShowFirsted = true;               // it is still owed
  int stateShowFirstAds = 0;                  // 1 while the overlay announces it
  float timeCount4ShowFirstAds = 0;           // real seconds of that
  int flagTimeScale = 0;                      // frames for which an ad has kept the game frozen
  std::optional<float> scaleBeforeAd;         // of the game's time
  float tShowWaitShowfull = 0;                // real seconds left to the ad manager's overlay

  float timeTurnEnter = 0, time4countCon5 = 0;  // seconds of the frame-rate watch: now, and at the last slow frame
  float deltaTime = 0;                          // of a frame, smoothed
  // Frames: in all, in a row (Con), and with no gap of more than five seconds (Con5).
  int countLowFps = 0, countLowFpsCon = 0, countLowFpsCon5 = 0;
  int countVerylow = 0, countVerylowCon = 0;
  int countHighFps = 0;

  int time4SessionGame = 0;     // Unix seconds of the last tick
  float tforCheckSession = -1;  // seconds since then; the first tick comes a little later
  bool isClickAd = false;
  int statusClickAd = 0;          // 1 from the click on an ad until the player leaves for its link
  int statusCheckFollowPlay = 0;  // 1 while a level runs
  engine::Ref<SplashLoadingCtr> splash;
  engine::Ref<PopupRateCtl> ratePopControl;
  engine::Ref<UpdateGameController> updateGameController;
  engine::Ref<PopupNoConnectionCtr> PopupLoseConnection;
};
