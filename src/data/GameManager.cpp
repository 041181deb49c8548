/*
 * Takes a run from the loaded scene to the main screen, and defines the signals that tell other
 * code of starts, days, battles and gifts. onCreated adds this component's own listeners;
 * onStarted then hooks StartGame to the SDK manager's signal. Signing in has two halves:
 * LoginSocial stores its callback in OnLoginDone, and OnLoginGameDone takes it out and calls it.
 * The ad functions are static, look up the ad helper at each call and cope with there being none.
 */
#include "data/GameManager.h"

#include "data/DataManager.h"
#include "engine/Delay.h"
#include "engine/interface/Hands.h"
#include "engine/Owned.h"
#include "framework/audio/AudioManager.h"
#include "framework/MGTime.h"
#include "framework/NotiEventDispatcher.h"
#include "framework/SeenDays.h"
#include "framework/ui/MutilLanguage.h"
#include "framework/ui/UIManager.h"
#include "sdk/ads/IAdsHelper.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/app/GameHelper.h"
#include "sdk/app/GameRes.h"
#include "sdk/app/ISocialHelper.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SDKManager.h"
#include "sdk/app/SdkUtil.h"

DESCRIBE(GameManager, engine::Component, scene)

template <class... Arguments>
using Event = GameManager::Event<Arguments...>;

Event<> GameManager::OnStartGame;
Event<> GameManager::OnNewDay;
Event<> GameManager::OnNewWeek;
Event<> GameManager::OnStartGameplay;
Event<GameMode, LevelPassStatus, int, ELevelDiff, const std::string&> GameManager::OnEndGameplay;
Event<std::vector<DataResource>&> GameManager::OnReceiveGifts;
Event<const DataTypeResource&, int> GameManager::OnAddRes;
Event<ETaskName, int, bool> GameManager::OnAddProgressTask;
Event<int, int> GameManager::OnUnlockUnit;
Event<int, int> GameManager::OnEvolutionUnit;
Event<int, int> GameManager::OnUpgradeUnit;
Event<const DataTypeResource&, int> GameManager::OnKillUnitInGameplay;
Event<int, ELevelDiff, bool> GameManager::OnWinCampaign;
Event<const DataItem&> GameManager::OnUpgradeItem;
Event<const DB_Item&, const DataItem&, bool> GameManager::OnAddItem;
Event<ItemManager&, const DataItem&> GameManager::OnEquipItem;
Event<const DataGuild&> GameManager::OnJoinGuild;
Event<DataUser&> GameManager::OnSyncData;
// A reference to the signal of UIManager: listeners added under either name are the same list.
Event<>& GameManager::OnRefreshUI = UIManager::OnRefreshUI;

namespace {

// Type 0 gives "timestamp_request0". Times are stored under this text, so another prefix would
// lose those already on a device.
std::string requestKey(int type) {
  return "timestamp_request" + std::to_string(type);
}

engine::Ref<IAdsHelper> ads() {
  return engine::World::find<IAdsHelper>();
}

// A rewarded ad takes a moment to come. Whoever presses on meanwhile would leave what it pays for.
engine::Ref<engine::Object> holdPlayer() {
  constexpr float Longest = 2;  // seconds
  engine::Object& hold = engine::World::create("AdIsComing");
  hold.add<engine::Blocker>();
  // ShowGift usually destroys the hold earlier, at the ad's first state. The real clock lets the
  // block end after 2 seconds even if game time stands still.
  engine::Delay::call(hold, Longest, [&hold] { hold.destroy(); }, engine::Clock::Real);
  return &hold;
}

}

void GameManager::onCreated() {
  Singleton::onCreated();
  OnStartGame->add(this, &GameManager::PosEventOnStartGame);
  OnSyncData->add(this, [](DataUser&) { SeenDays::Forget(); });
  OnStartGameplay->add(this, [] { AudioManager::Instance()->ClearCache(); });
  // The signal carries five arguments; the generic lambda accepts and ignores them.
  OnEndGameplay->add(this, [](const auto&...) { AudioManager::Instance()->ClearCache(); });
}

void GameManager::onStarted() {
  SDKManager::CBFinishShowLanAge->add(this, &GameManager::StartGame);
}

// The one place where a run of the game asks whether a new day has come. Past midnight the old one goes on until the
// next start, so that nothing that the player has finished is taken away before he claims it.
void GameManager::StartGame(int choosersOpen) {
  // The signal carries a count: with 1 chooser still open nothing starts, and only a later call
  // with 0 goes on.
  if (choosersOpen != 0) return;
  const auto hub = DataManager::Instance();
  const SeenDays::Turn turn = SeenDays::AddToday(hub->GetLongValue(EKeyLong::last_time_login));
  if (turn.isNewWeek) OnNewWeek();
  if (turn.isNewDay) OnNewDay();
  OnStartGame();
  // Saved after the signals, so that what their listeners have changed in the account can be part
  // of it.
  hub->SaveDataUser({}, false);

  const DataUser& me = hub->GetMyInfo();
  const auto line =
      engine::format("CheckErr userId={0} && socialId={1} dv={2} langcode={3}", SdkUtil::shortId(me.userId),
                     SdkUtil::shortId(me.socialId), SdkUtil::shortId(GameHelper::Instance().Identity()),
                     MutilLanguage::Instance().languageCode4mutil);
  engine::Log::information(line);
  UIManager::Instance()->ShowUI(UIName::Main);
}

void GameManager::ActiveScene() {
  scene->show();
  UIManager::Instance()->ShowUI(UIName::Main);
}
void GameManager::OffScene() {
  scene->hide();
  UIManager::Instance()->HideAll();
}

void GameManager::LoginSocial(std::function<void(int)> cb) {
  constexpr float Delay = 1;  // seconds
  // One callback is held at a time; a second call replaces one that still waits.
  OnLoginDone = std::move(cb);
  if (!DataManager::Instance()->GetMyInfo().socialId.empty()) return;
  const auto done = engine::owned(this, [this](int status, const std::string& id, const std::string& name,
                                               const std::string&) { OnLoginGameDone(status, id, name); });
  if (const auto social = engine::World::find<ISocialHelper>()) {
    social->authentSocialDelay(done, Delay);
  } else {
    // Without a social helper the answer takes the same path as a failed sign-in, so the callback
    // hears 0 at once.
    done(0, "", "", "");
  }
}

// A name that the player has chosen stays.
void GameManager::OnLoginGameDone(int status, const std::string& id, const std::string& name) {
  if (status == 1) {
    engine::Log::information("Login Success: " + SdkUtil::shortId(id));
    const auto hub = DataManager::Instance();
    const std::string current = hub->GetMyInfo().name;
    // If "Tiger" is set and the flag is on, a sign-in as "Rex" leaves "Tiger". With the flag off
    // "Rex" is taken and the flag goes on, so the next sign-in keeps "Rex".
    const bool isChosen = !current.empty() && DataManager::HasChangeName();
    if (!isChosen) DataManager::SetHasChangeName(true);
    hub->SetSocialInfor(isChosen ? current : name, id);
    hub->SaveDataUser({}, false);  // so that there is a copy under this sign-in from now on
  }
  // The member is emptied before the call. A callback that calls LoginSocial again thus keeps its
  // new callback, and a second answer finds nothing to run.
  if (const auto done = std::exchange(OnLoginDone, {})) done(status);
}

void GameManager::PosEventOnStartGame() {
  NotiEventDispatcher::Instance().PostAll();
}

// Searches the components below this object and returns the first with the key, so each key should
// belong to one manager. The public template casts the result to the wanted class.
engine::Ref<IManager> GameManager::GetManager(EManager eManager) const {
  for (IManager* const manager : object().allBelow<IManager>()) {
    if (manager->GetManagerType() == eManager) return manager;
  }
  return nullptr;
}

std::int64_t GameManager::GetTimestampRequest(int type) {
  return PrefsBase::getTime(requestKey(type));
}
void GameManager::SetTimestampRequest(int type, std::int64_t value) {
  PrefsBase::setTime(requestKey(type), value);
}
// A device that has never stored the flag reads 0, which means false.
bool GameManager::HasPushDataUser() {
  return PrefsBase::getInt("has_push_data_user", 0) == 1;
}
void GameManager::SetHasPushDataUser(bool value) {
  PrefsBase::setInt("has_push_data_user", value ? 1 : 0);
}

bool GameManager::ShowFull(const std::string& txt, int level, std::function<void()> action, int consecutiveLose) {
  const auto manager = ads();
  const FullOptions options{
      .countLose = consecutiveLose, .ischecknumover = true, .isCheckDeltaTime = true, .isAllowShow2 = true};
  // A watchdog's end may be followed by the network's own.
  const auto onState = [once = std::make_shared<std::function<void()>>(action)](AD_State state) {
    // The function is shared by all copies of this lambda and emptied before it runs, so only the
    // first final state has an effect.
    if (IsFinal(state) && *once) std::exchange(*once, {})();
  };
  const bool shown = manager && manager->showFull(txt, level, options, onState);
  // The lambda took a copy of the action, so the original is still here to run when no ad is
  // shown.
  if (!shown && action) action();
  return shown;
}

int GameManager::ShowGift(int lv, const std::string& showWhere, AdCallBack cb) {
  const auto manager = ads();
  // The callback is not called in this case; the caller has to act on the returned value.
  if (!manager) return IAdsHelper::GiftNoneLoaded;
  struct Course {
    AdCallBack cb;
    engine::Ref<engine::Object> hold;
    bool hasBegun = false, rewarded = false;
  };
  // Shared because the ad's states may come long after this function has returned.
  const auto course = std::make_shared<Course>(Course{std::move(cb)});
  const GiftOptions options{.isAllowShow2 = true, .isautoClosentfullwhenClick = true};
  const auto onState = [course](AD_State state) {
    course->hasBegun = true;
    if (course->hold) course->hold->destroy();
    // Only noted here; the caller hears of it at the final state. An ad that ends without this
    // state is answered with AD_REWARD_FAIL.
    if (state == AD_State::AD_REWARD_OK) course->rewarded = true;
    if (!IsFinal(state)) return;
    const AdCallBack answer = std::exchange(course->cb, {});  // the caller is answered only once
    if (answer) answer(course->rewarded ? AD_State::AD_REWARD_OK : AD_State::AD_REWARD_FAIL);
  };
  const int answer = manager->showGift(showWhere, lv < 1 ? GameRes::LevelCommon() : lv, options, onState);
  // A state may come while showGift is still running. The hold is then left out, since the moment
  // for removing it has passed.
  if (answer == IAdsHelper::GiftShown && !course->hasBegun) course->hold = holdPlayer();
  return answer;
}

void GameManager::ShowBanner() {
  if (const auto manager = ads()) manager->showBanner("game_play", {.location = AD_BANNER_POS::BOTTOM, .width = 320});
}
void GameManager::HideBanner() {
  if (const auto manager = ads()) manager->hideBanner(false);
}

void GameManager::LogEvent(std::string_view eventName) {
  FIRhelper::logEvent(eventName);
}
