/*
 * Runs the home screen: the tank browser, the ways to the modes and other screens, the tutorial's
 * pointer and the offers. RefreshUI is the centre, redrawing everything from the managers and from
 * the scroller's current index, and ShowUnit notes the shown tank in currentType for OnSelectUnit.
 * Opening the workshop hides home after a short delay, and Come brings it back. Both hideLater and
 * nextOffer hold work that is still pending and must be stopped when it no longer applies.
 */
#include "screens/home/UiMain.h"

#include "battle/camera/CameraController.h"
#include "battle/levels/LevelManager.h"
#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/modes/CommanderDataManager.h"
#include "data/modes/ModeEntry.h"
#include "data/packs/AbsIAPManager.h"
#include "data/tanks/CharacterManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/Owned.h"
#include "engine/Random.h"
#include "framework/audio/AudioManager.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Localized.h"
#include "framework/ui/Toast.h"
#include "framework/ui/ToastPowerHolder.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "framework/ui/UIToast.h"
#include "progression/TutorialManager.h"
#include "screens/chat/BtnChat.h"
#include "screens/home/HomeButton.h"
#include "screens/packs/PackStrip.h"
#include "screens/profile/ProfileBtn.h"
#include "screens/ranks/MilitaryBtn.h"
#include "screens/ranks/VipBtn.h"
#include "sdk/analytics/LogBuyPack.h"
#include "sdk/analytics/LogEvent.h"
#include "sdk/app/GameHelper.h"
#include "widgets/shell/UiTutorial.h"
#include "widgets/tanks/DroneSlot.h"
#include "widgets/tanks/HasUnits.h"
#include "widgets/tanks/HoldTopInforUnit.h"
#include "widgets/tanks/ScrollUnitResource.h"

DESCRIBE(UiMain, UIBase, btnProfile, btnChat, packStrip, scrollUnit2, holdTopInforUnit, btnNext, btnBack, btnSelect,
         txtSelect, tickSelect, txtFighter, btnPlay, btnUpgrade, btnSetting, btnMilitaryRank, btnFanpage, btnPlayPVP,
         btnPlayPVPLocked, notiPVP, droneSlot, btnVip, OnClickPlayDungeon, OnClickPlaySecretTreasure,
         OpenMinigameRollDice, OnShowToast)

namespace {

void playNewestStage(GameMode mode) {
  // The mode is set before the scene changes, so it is already in place when the level starts.
  GameManager::Instance()->gameMode = mode;
  UIManager::Instance()->ChangeScene(
      [level = ModeEntry(mode).Level()] { LevelManager::Instance()->StartLevel(level, ELevelDiff::Easy); });
  UIBase::PlayClickBtnFx();
}

}

void UiMain::Setup() {
  UIBase::Setup();
  BindClick(btnPlay, this, &UiMain::OnClickPlay, LogEvent::ClickBtnInUiMain("play"));
  BindClick(btnUpgrade, this, &UiMain::OnClickUpgrade, LogEvent::ClickBtnInUiMain("upgrade"));
  BindClick(btnNext, this, [this] { ChangeUnit(true); });
  BindClick(btnBack, this, [this] { ChangeUnit(false); });
  // Bound directly, since OnSelectUnit logs the click and plays a sound of its own.
  btnSelect->clicked.add(this, &UiMain::OnSelectUnit);
  BindClick(btnSetting, this, &UiMain::OnClickSetting);
  BindClick(btnFanpage, this, &UiMain::OnClickFanpage, LogEvent::ClickBtnInUiMain("fanpage"));
  BindClick(btnPlayPVP, this, &UiMain::OnClickPlayPVP, LogEvent::ClickBtnInUiMain("pvp"));
  BindClick(btnPlayPVPLocked, this, &UiMain::NotifyPVPLocked);
  scrollUnit2->Initialize(false);
}

void UiMain::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  // The camera may be absent, in which case there is nothing to reset.
  if (const auto camera = CameraController::Instance()) camera->ResetPosDefault();
  AudioManager::Instance()->PlayMusicBgUI();
  RefreshUI();
}

void UiMain::Hide(bool hasShowOutAnim) {
  // Otherwise a hide still pending from OpenUpgrade could strike after home has been closed and
  // shown again.
  hideLater.cancel();
  UIBase::Hide(hasShowOutAnim);
}

// ---- What is seen

void UiMain::RefreshUI() {
  CheckNewModeUnlocked();
  btnProfile->Init();
  btnChat->Init();
  // Comes before ShowUnit and the arrows, which all read the scroller's index.
  scrollUnit2->ResetSelectUnit(true);
  ShowUnit();
  // With five tanks, index 4 gives 4 + 1 < 5, which is false, so the last tank has no next button;
  // index 0 has no back button.
  btnNext->object().setActive(scrollUnit2->CurIdx() + 1 < scrollUnit2->MaxObj());
  btnBack->object().setActive(scrollUnit2->CurIdx() > 0);
  btnMilitaryRank->Init();
  btnVip->Init();
  ShowTutorial();
  ShowOffers();
}

void UiMain::ShowUnit() {
  const auto hub = DataManager::Instance();
  const auto& tanks = hub->dbCharacter().dataPlayer;
  const DataBaseCharacter& tank = engine::at(tanks, scrollUnit2->CurIdx());
  currentType = tank.resType;
  const bool isOwned = hub->IsOwned(currentType);
  // A tank that the player lacks still gets a unit, so the drone slot and the top panel have
  // something to show.
  const DataUnitRef unit = CharacterManager::GetOwnedOrNew(currentType);
  const bool isCurrent = scrollUnit2->CurIdx() == scrollUnit2->SelectIdx;
  tickSelect->setActive(isOwned && isCurrent);
  btnSelect->object().setActive(isOwned);
  // On the tank in use the button stays active but loses its image, leaving the caption
  // "selected".
  btnSelect->object().get<engine::Image>()->switchOn(!isCurrent);
  UIExtention::SetText(txtSelect, isCurrent ? "selected" : "select", StateCapText::AllCap);
  txtFighter->object().setActive(!isOwned);
  // Names the selected tank, not the one in view: it tells the player which tank he will fight
  // with while he looks at one he doesn't own.
  UIExtention::SetText(txtFighter, "play_with_x", LocalizedName(engine::at(tanks, scrollUnit2->SelectIdx).name));
  if (droneSlot) droneSlot->SetUpDrone(*unit);
  holdTopInforUnit->Init(tank, *unit);
}

void UiMain::CheckNewModeUnlocked() {
  // Counts the levels that have a progress entry. With a setting of 10, nine entries keep the mode
  // locked and the tenth opens it.
  const int levels = engine::countOf(DataManager::Instance()->DbCampain->listProgressLevel);
  const bool isOpen = levels >= ConfigStats::cfRpMilitaryRankUnlockPVP;
  btnPlayPVP->object().setActive(isOpen);
  btnPlayPVPLocked->object().setActive(!isOpen);
  // Without any schedule the lobby covers the chests. After one that is over it asks for the next.
  const bool isHeld = CommanderDataManager::Data().commanderTournamentInfo->startTime > 0;
  notiPVP->setActive(isHeld && CommanderDataManager::Current().HasFullChest());
  // Inactive buttons are included because a Refresh may have switched its own button off, and only
  // another Refresh can bring it back.
  for (HomeButton* const way : object().allBelow<HomeButton>(engine::Inactive::Include)) way->Refresh();
}

// The tutorial points at what comes next, unless another screen has been opened above this one.
void UiMain::ShowTutorial() {
  const auto manager = UIManager::Instance();
  const auto tutorial = TutorialManager::Instance();
  const auto last = manager->GetLastUiActive();
  // With no active screen, or with home or the tutorial itself on top, the pointer may be shown.
  if (last && last->uiName != UIName::Main && last->uiName != UIName::Tutorial) return;
  const auto pointAt = [&](const engine::Ref<engine::Button>& button) {
    manager->ShowUI<UiTutorial>(UIName::Tutorial)->SetupTouch(*button->object().get<engine::Frame>());
  };
  // These three steps all begin in the workshop, so they share one button.
  const bool isUpgradeDue = tutorial->IsTut(ETutorialStep::UpgradeTank) || tutorial->IsTut(ETutorialStep::EvolveTank) ||
                            tutorial->IsTut(ETutorialStep::EquipFirstItem);
  if (tutorial->IsTut(ETutorialStep::FirstBattle)) {
    pointAt(btnPlay);
  } else if (isUpgradeDue) {
    pointAt(btnUpgrade);
  }
}

// The end of the tutorial opens the packs and brings the starter offer. Offers pop up only while home is on top.
void UiMain::ShowOffers() {
  const auto packs = AbsIAPManager::Find();
  // Read before the promo below can open and change which screen is on top.
  const bool isOnTop = UIManager::Instance()->GetLastUiActive() == this;
  if (const auto tutorial = TutorialManager::Instance(); tutorial->IsTut(ETutorialStep::StarterOffer)) {
    // The step is ended even without packs, and before the popup, so that a refresh caused by the
    // popup doesn't enter this branch again.
    tutorial->EndTut(ETutorialStep::StarterOffer);
    if (packs) packs->ActivePack();
    if (packs) packs->ShowPopupPromo(PackType::StarterPack, LogBuyPack::TutComplete, !isOnTop);
  }
  packStrip->InitPackBtn();
  // RefreshUI and Come both lead here, often in quick succession; stopping the earlier routine
  // leaves one offer waiting instead of several.
  nextOffer.stop();
  nextOffer = start(OfferNext());
}

// Not while he only passes through home, on his way to the page that a battle or a notice has led him to.
engine::Routine UiMain::OfferNext() {
  co_await engine::Until([this] { return UIManager::Instance()->GetLastUiActive() == this; });
  // The packs are looked up after the wait, since it can last long and a pointer from before it
  // might no longer hold.
  if (const auto packs = AbsIAPManager::Find()) packs->ShowPromo(LogBuyPack::Main);
}

// ---- What is pressed

void UiMain::OnClickPlay() {
  UIManager::Instance()->ShowUI(UIName::SelectMode);
}

void UiMain::OnClickPlayPVP() {
  UIManager::Instance()->ShowUI(UIName::SelectLevelCommander);
}

void UiMain::OnClickPlayDungeon() {
  playNewestStage(GameMode::Dungeon);
}

void UiMain::OnClickPlaySecretTreasure() {
  playNewestStage(GameMode::SecretTreasure);
}

void UiMain::OpenMinigameRollDice() {
  UIManager::Instance()->ShowUI(UIName::MinigameRollDice);
}

void UiMain::OnShowToast() {
  // The two numbers are drawn independently, so the toast may show a rise, a fall or no change.
  const int from = engine::Random::shared().whole(0, 100), to = engine::Random::shared().whole(0, 100);
  UIManager::Instance()->toastUI->GetToastPower(from, to);
  PlayClickBtnFx();
}

void UiMain::NotifyPVPLocked() {
  // A setting of 10 asks the player to pass level 9.
  ShowToast("pass_level_x", ConfigStats::cfRpMilitaryRankUnlockPVP() - 1);  // which opens the level of the setting
}

void UiMain::OnClickSetting() {
  UIManager::Instance()->ShowUI(UIName::SettingMain);
}

void UiMain::ChangeUnit(bool isRight) {
  scrollUnit2->ChangeObj(isRight);
  holdTopInforUnit->object().get<engine::ClipPlayer>()->play("Lift");
  // The index has changed, so the tank, the arrows and currentType must all follow.
  RefreshUI();
}

void UiMain::OnSelectUnit() {
  GameManager::LogEvent(LogEvent::ClickBtnInUiMain("select_tank"));
  // currentType is the tank in view, as ShowUnit last set it; the button is active for owned tanks
  // only.
  DataManager::Instance()->SaveCurrentDataTank(currentType);
  AudioManager::Instance()->PlaySFX(EAudioClip::pickItem);
  // Goes through the manager rather than this screen's own RefreshUI, so that other open screens
  // learn of the new tank too.
  UIManager::Instance()->RefreshUI();
}

void UiMain::OnClickFanpage() {
  GameHelper::openFanpage("kettlebrigade");
  // The task advances on the press itself, whatever becomes of the page.
  GameManager::OnAddProgressTask(ETaskName::LikeFanpage, 1, false);
}

void UiMain::OnClickUpgrade() {
  OpenUpgrade(scrollUnit2->CurIdx());
}

// Home hides once the workshop covers it, and comes back when the workshop closes.
void UiMain::OpenUpgrade(int tank) {
  constexpr float Covered = 0.1f;  // seconds
  // Come is handed over as the callback for the workshop's closing, tied to this screen by owned.
  const auto upgrade = UIManager::Instance()->ShowUI(UIName::Upgrade, engine::owned(this, &UiMain::Come));
  // Brings the workshop to the tank that was in view at home, provided the opened screen can go to
  // a unit.
  if (const auto units = upgrade.as<HasUnits>()) units->GotoUnit(tank);
  // Home stays visible for the first tenth of a second, so there is no gap before the workshop
  // covers it. The real clock keeps the delay going even if game time stands still.
  hideLater = engine::Delay::call(*this, Covered, [this] { object().hide(); }, engine::Clock::Real);
}

// Home comes back from the workshop: toasts about the tank's power are dropped, and tanks may have new skins.
void UiMain::Come() {
  // If the workshop closes within that tenth of a second, the pending hide would otherwise make
  // home vanish right after its return.
  hideLater.cancel();
  const auto manager = UIManager::Instance();
  manager->toastUI->toastPowerHolder->HideAll();
  // Home may have been closed while the workshop was open, and then it must not be shown again.
  if (!manager->GetUiActive(UIName::Main)) return;
  object().show();
  scrollUnit2->GoToObj(scrollUnit2->CurIdx(), false);
  ShowTutorial();
  ShowOffers();
}
