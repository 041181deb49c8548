// From the first picture to the moment when the game may begin.
#include "engine/Template.h"
#include "engine/Text.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/app/GameHelper.h"
#include "sdk/app/GameRes.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SDKManager.h"
#include "sdk/app/SdkUtil.h"
#include "sdk/prompts/SplashLoadingCtr.h"

namespace {

// What "cf_show_langage" asks for.
constexpr int AsksLanguage = 1;
// These are bits, so 3 asks for both, the language first.
constexpr int AsksAge = 2;

// How far "mem_show_langage" is.
enum class Chosen { Nothing, Language, All };

// Stored as 0, 1 or 2. StartChoosers compares these numbers by size, so the order of Chosen has to
// stay.
void Remember(Chosen chosen) {
  PrefsBase::setInt("mem_show_langage", static_cast<int>(chosen));
}

constexpr char ChooserAd[] = "full_chooseage";

// The fixed list of networks for the interstitial after the choosers; negative when there is to be none.
int ChooserAdList(AdsHelper& ads) {
  // A flagShow of 3 gives list 2, and 1 gives list 0; 0 or less gives -1, for no ad.
  return std::max(ads.getCfAdsPlacement(ChooserAd, 3)->flagShow, 0) - 1;
}

// Runs while a chooser is open, so that the ad has time to load before onCloseLangAge wants it.
void LoadChooserAd() {
  const auto ads = AdsHelper::Instance();
  if (!ads || ChooserAdList(*ads) < 0) return;
  ads->loadFull4ThisTurn(ChooserAd, false, GameRes::LevelCommon(), ChooserAdList(*ads), true);
}

}

// The first visit is short: a new player wants to see the game.
float SDKManager::getTimeSplash() const {
  constexpr float FirstTime = 3, StillNew = 10;  // seconds
  if (counSessionGame <= 1 && timeEnterGame < StillNew) return FirstTime;
  return static_cast<float>(PrefsBase::getInt("time_splash_scr", 8));
}

void SDKManager::ShowSplash() {
  const float seconds = getTimeSplash();
  // A splash of zero seconds is still shown if IndexSceneLoading is at least 1. When none is
  // shown, the end of the splash is run at once, because the first ad and the choosers start from
  // there.
  const bool isShown = CanvasLoading && (seconds > 0 || IndexSceneLoading >= 1);
  if (!isShown) {
    SdkUtil::logd("sdkmanager showLoading not show first");
    return onSplashFinishLoding(false);
  }
  SdkUtil::logd(engine::format("sdkmanager showLoading={0}", seconds));
  isCallShowSplash = false;
  // No app-open ad over the splash; onSplashFinishLoding allows them again.
  GameHelper::Instance().isAlowShowAppOpenAd = false;
  splash =
      engine::instantiate<SplashLoadingCtr>(engine::Template::load("Popup/PopupSplashLoading"), CanvasLoading.get());
  splash->showLoading(seconds, IndexSceneLoading);
}

void SDKManager::updateTimeSplash(float timeSplash) {
  if (splash) splash->updateTimeSplash(timeSplash);
}

void SDKManager::onSplashFinishLoding(bool isSetAllowShowFirstOpen) {
  SdkUtil::logd("sdkmanager onSplashFinishLoding");
  FIRhelper::logEvent("finish_loading");
  if (const auto ads = AdsHelper::Instance()) {
    ads->hideBannerRect();
    ads->hideRectNt();
  }
  splash = nullptr;
  isCallShowSplash = true;
  // False leaves the flag as it is. This has to come before checShowFirst, which may clear the
  // flag again.
  if (isSetAllowShowFirstOpen) isAllowShowFirstOpen = true;
  GameHelper::Instance().isAlowShowAppOpenAd = true;
  checShowFirst();
  StartChoosers();
}

// Opens at most one chooser. With 3 asked and nothing stored it is the language; with 3 asked and
// 1 stored it is the age. A negative setting counts as 0, since its bits would otherwise ask for
// everything.
void SDKManager::StartChoosers() {
  const int asked = std::max(PrefsBase::getInt("cf_show_langage", 0), 0);
  const int chosen = PrefsBase::getInt("mem_show_langage", 0);
  if ((asked & AsksLanguage) && chosen == static_cast<int>(Chosen::Nothing)) {
    ShowChooser("choose_lang", "Popup/UIChooseLanguage");
    // Remembered when shown, not when answered, so a player who quits here isn't asked for the
    // language again.
    Remember(Chosen::Language);
    LoadChooserAd();
  } else if ((asked & AsksAge) && chosen <= static_cast<int>(Chosen::Language)) {
    ShowChooseAge();
    LoadChooserAd();
  } else {
    // Only when nothing is asked is the matter closed for good. If just the language was asked,
    // the age may still be asked under a later configuration.
    if (asked < 1) Remember(Chosen::All);
    onCloseLangAge(false);
  }
}

void SDKManager::ShowChooseAge() {
  ShowChooser("choose_age", "Popup/UIChooseAge");
  Remember(Chosen::All);
}

void SDKManager::ShowChooser(std::string_view placement, std::string_view path) {
  onChangePlacement(placement);
  engine::instantiate(engine::Template::load(path), CanvasLoading.get());
}

// The ad comes only after a real choice. CBFinishShowLanAge is called in every case, so the start
// goes on without an ad too.
void SDKManager::onCloseLangAge(bool hasChosen) {
  const auto ads = AdsHelper::Instance();
  if (hasChosen && ads && ChooserAdList(*ads) >= 0) {
    ads->showFull(ChooserAd, GameRes::LevelCommon(), {.typeShowImg = ChooserAdList(*ads)}, {});
  }
  CBFinishShowLanAge(0);
}
