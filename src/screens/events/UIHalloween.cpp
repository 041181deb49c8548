/*
 * Runs the Halloween hub with its three tabs, and the button at home that leads to it. The tab
 * clicks set `tab` through Open, which starts or hides the board and then refreshes the whole hub.
 * A refresh asks Halloween::Find for the running festival and passes it down to the panel of the
 * open tab, so the panels keep no festival of their own. Playing and claiming look it up once
 * more, because the event can end between the drawing of a button and the click on it.
 */
#include "screens/events/UIHalloween.h"

#include "battle/levels/LevelManager.h"
#include "battle/levels/LevelSO.h"
#include "battle/levels/modes/DBLevelBossSecretSO.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/RewardedAd.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/Log.h"
#include "engine/Text.h"
#include "framework/MGTime.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Localized.h"
#include "framework/ui/UIManager.h"
#include "quests/events/BossSecretDataManager.h"
#include "quests/events/EventManager.h"
#include "quests/events/Halloween.h"
#include "quests/gifts/Gift7DayHalloweenManager.h"
#include "records/Clamped.h"
#include "screens/events/EventWidgets.h"
#include "screens/events/GiftEvent.h"
#include "screens/minigames/UiMinigame16Slot.h"
#include "screens/packs/PackBtn.h"
#include "screens/quests/UiGift7Day.h"
#include "sdk/analytics/LogEvent.h"
#include "sdk/analytics/LogServer.h"
#include "widgets/ButtonSprite.h"

DESCRIBE(UIModeHalloween, engine::Component, track, notActiveEvent, btPlay, btPlayAds, txLimit, txLimitAds, txNameBoss,
         goNotiBtPlay, skeGra)
DESCRIBE(UiGift7DayHalloween, engine::Component, week, btClaim, spBtOn, spBtOff)
DESCRIBE(BtTapHalloween, void, bt, obOn)
DESCRIBE(UIHalloween, UIBase, btTapMode, btTapSpin, btTapDailygift, notiMode, notiSpin, noti7Days, uIModeHalloween,
         uiMinigame12Slot, uiGift7DayHalloween, btnPack, txTime, notEvent)
DESCRIBE(BtEventHalloween, HomeButton)

// ---- The boss

void UIModeHalloween::onCreated() {
  // PlayGameEvent goes along as a callback and checks the entries itself when it runs, so nothing
  // here relies on how things stood at the click.
  const auto watch = [this] { RewardedAd::Watch(this, LogServer::AdsPlayHalloween, [this] { PlayGameEvent(true); }); };
  BindClick(btPlay, this, [this] { PlayGameEvent(false); }, LogEvent::ClickInHalloween("play"));
  BindClick(btPlayAds, this, watch, LogEvent::ClickInHalloween("play_ads"));
}

// The catch covers the whole body. What comes after a throwing step is skipped: if the track
// fails, the play buttons and the boss stay as they were.
void UIModeHalloween::RefreshUI(const Halloween& festival) try {
  const DB_Event& event = festival.Event();
  track->object().setActive(!event.Steps().empty());
  if (!event.Steps().empty()) track->Init(event);
  SetUpPlay(festival);
  // NextStep turns the damage into the index of a step, and that index picks the boss, so the
  // picture changes as steps are reached.
  SetupSkeletonView(event.NextStep(EventManager::Instance()->GetProgress(event)));
} catch (const std::exception& error) {
  engine::Log::error(engine::format("CheckErr: HalloweenUI dont have: {0}", error.what()));
  track->object().hide();
}

void UIModeHalloween::SetUpPlay(const Halloween& festival) {
  const int free = festival.FreeEntriesLeft(), forAds = festival.AdEntriesLeft();
  // The two buttons take turns. With 1 free entry left the free one shows; with 0 free and 2 for
  // ads the ad one does; with 0 and 0 the free one comes back, but can't be used.
  const bool isAdsOn = free == 0 && forAds > 0;
  btPlay->object().setActive(!isAdsOn);
  btPlay->setUsable(free > 0);
  goNotiBtPlay->setActive(free > 0);
  btPlayAds->object().setActive(isAdsOn);
  txLimit->setText(Localized("limit_daily_x", engine::format("{0}/{1}", free, Halloween::LIMIT_DAILY)));
  txLimitAds->setText(Localized("limit_daily_x", engine::format("{0}/{1}", forAds, Halloween::LIMIT_ADS)));
  notActiveEvent->setActive(festival.Event().GetStatus(MGTime::GetUtcTime()) == EEventStatus::EndPreview);
}

// `progress` is the index of a step here, not an amount of damage.
void UIModeHalloween::SetupSkeletonView(int progress) {
  DBLevelBossSecretSO& levels = *LevelManager::Instance()->_dataLevel->dataThemeBossSecret;
  const std::vector<DataWaveTheme>& waves = levels.GetDataThemeEvent(EEventName::Halloween)->waveThemes;
  const DataWaveTheme& wave = Clamped(waves, progress);
  txNameBoss->setText(
      LocalizedName(DataManager::Instance()->dbCharacter().GetDatabaseCharacter({wave.type, wave.id}).name));
  skeGra->Show({wave.type, wave.id});
}

// The entry is used even if the battle is given up.
void UIModeHalloween::PlayGameEvent(bool isForAd) {
  const auto festival = Halloween::Find();
  // The entries are counted again for the kind that is about to be used. This stands before isPlay
  // is set, so a refusal doesn't lock the buttons.
  if (!festival || (isForAd ? festival->AdEntriesLeft() : festival->FreeEntriesLeft()) == 0) return;
  // A second call while the scene is changing ends here; otherwise it would use another entry for
  // the same battle. onEnabled clears the flag.
  if (std::exchange(isPlay, true)) return;
  const std::string id = festival->Event().id;
  if (isForAd) GameManager::LogEvent(LogEvent::AdsRewardOk("halloween"));
  // The lambda owns a copy of the id, since the festival found above is gone once this method
  // returns.
  UIManager::Instance()->ChangeScene(
      [id] { LevelManager::Instance()->StartEventBossSecret(EEventName::Halloween, id); });
  BossSecretDataManager& records = *BossSecretDataManager::Instance();
  isForAd ? records.ConsumeFreeEntranceAds(id) : records.ConsumeFreeEntrance(id);
}

// ---- The login gifts

void UiGift7DayHalloween::onCreated() {
  // Shared by the week's own claim signal and the button. The screen is refreshed even if no
  // festival is found, so that an ended event disappears from it.
  const auto claim = [] {
    if (const auto festival = Halloween::Find()) festival->ClaimDailyGift();
    UIManager::Instance()->RefreshUI();
  };
  week->onClaim.add(this, claim);
  BindClick(btClaim, this, claim);
}

void UiGift7DayHalloween::RefreshUI(const Halloween& festival) {
  const Gift7DayHalloweenManager& gifts = *BossSecretDataManager::Instance()->gift7DayHalloweenManager;
  const bool canClaim = festival.CanClaimDailyGift();
  week->Init(gifts.GetGift7Day(), gifts.GetIndexDayClaim(festival.Event().id), canClaim);
  btClaim->setUsable(canClaim);
  // The sprite for false comes first in the pair and the one for true second.
  SetButtonSprite(btClaim, {spBtOff, spBtOn}, canClaim);
}

// ---- The hub

void BtTapHalloween::SetStatusObOn(bool isOn) const {
  obOn->setActive(isOn);
}

void UIHalloween::Setup() {
  UIBase::Setup();
  BindClick(btTapMode.bt, this, &UIHalloween::ClickHalloween, LogEvent::ClickInHalloween("tab_mode"));
  BindClick(btTapSpin.bt, this, &UIHalloween::Click12Slot, LogEvent::ClickInHalloween("tab_spin"));
  BindClick(btTapDailygift.bt, this, &UIHalloween::ClickGift7Days, LogEvent::ClickInHalloween("tab_gift7days"));
}

void UIHalloween::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  // The hub opens on the boss whichever tab was open before. Open also refreshes, so no call of
  // RefreshUI is needed here.
  Open(Tab::Mode);
}

void UIHalloween::Open(Tab index) {
  tab = index;
  btTapMode.SetStatusObOn(tab == Tab::Mode);
  btTapSpin.SetStatusObOn(tab == Tab::Board);
  btTapDailygift.SetStatusObOn(tab == Tab::Gifts);
  // Has to come before RefreshUI, which reads whether the board is enabled to decide on the notice
  // that there is no event.
  tab == Tab::Board ? uiMinigame12Slot->Init() : uiMinigame12Slot->object().hide();
  RefreshUI();
  if (tab == Tab::Mode) RequestEventsForScreen();
}

// The board is left alone when the event ends, since a spin may be under way.
void UIHalloween::RefreshUI() {
  const auto festival = Halloween::Find();
  // While the board is open the notice stays away even without a festival, as it would cover a
  // board that is still in use.
  notEvent->setActive(!festival && !uiMinigame12Slot->enabled());
  txTime->Follow(festival ? &festival->Event() : nullptr);
  uIModeHalloween->object().setActive(festival && tab == Tab::Mode);
  uiGift7DayHalloween->object().setActive(festival && tab == Tab::Gifts);
  // `festival` may be dereferenced because the lines above switch the panel off when there is
  // none. The same holds for the gifts below, so keep this order.
  if (uIModeHalloween->enabled()) uIModeHalloween->RefreshUI(*festival);
  if (uiGift7DayHalloween->enabled()) uiGift7DayHalloween->RefreshUI(*festival);
  uiMinigame12Slot->Refresh();
  btnPack->Init();
  notiMode->setActive(festival && festival->HasNotiMode());
  // Unlike its two neighbours, this mark is asked for without a festival and doesn't depend on
  // one.
  notiSpin->setActive(Halloween::HasNotiBoard());
  noti7Days->setActive(festival && festival->CanClaimDailyGift());
}

void BtEventHalloween::Refresh() {
  // Before the end of the tutorial the result is the same as without an event: the button hides.
  const auto festival = DataManager::Instance()->IsEndTut() ? Halloween::Find() : std::nullopt;
  object().setActive(festival.has_value());
  if (festival) noti->setActive(festival->HasNotiMode() || Halloween::HasNotiBoard() || festival->CanClaimDailyGift());
}
