#include "screens/wheel/UiSpin.h"

#include "data/DataManager.h"
#include "data/packs/AbsIAPManager.h"
#include "data/RewardedAd.h"
#include "data/Wallet.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/Random.h"
#include "framework/audio/AudioManager.h"
#include "framework/store/SaveTogether.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Localized.h"
#include "framework/ui/TimeLeft.h"
#include "framework/ui/UIManager.h"
#include "gacha/wheel/SpinManager.h"
#include "progression/TutorialManager.h"
#include "screens/wheel/SpinPickerWheel.h"
#include "sdk/analytics/LogBuyPack.h"
#include "sdk/analytics/LogEvent.h"
#include "sdk/analytics/LogServer.h"
#include "widgets/resources/ResUi.h"
#include "widgets/shell/UiTutorial.h"

DESCRIBE(UiSpin, UIBase, pickerWheel, holdNormal, holdSpecial, freeSpinButton, ticketSpinButton, ticketSpinButtonx10,
         adsSpinButton, btnSpinAds, btnBuyTicket, btnBuySpecialTicket, btnTickAutoSpin, tickAuto, txtTickketNormal1,
         txtCountAds, txtAdsForTicket, txtCountSpin, fillProgressSpin, spinProgressReward, imgSpinProgressFill,
         imgSpinProgressTick, notiSpinProgressReward, btnSpecialSpin, btnSpecialSpinx10, skipBtn, txtTickketSpecial1,
         txtTickketSpecial10, timeRemainSpecialSpin)

namespace {

SpinManager& rules() {
  return *SpinManager::Instance();
}
int held(const DataTypeResource& ticket) {
  return DataManager::Instance()->GetRes(ticket);
}

}

void UiSpin::Setup() {
  UIBase::Setup();
  const auto bind = [this](const auto& button, std::string_view event, std::function<void()> action) {
    BindClick(button, this, std::move(action), LogEvent::ClickSpin(event));
  };
  bind(freeSpinButton, "free", [this] { ClickFreeSpin(); });
  bind(ticketSpinButton, "normal", [this] { ClickTicketSpinNormal(1); });
  bind(ticketSpinButtonx10, "normal_x10", [this] { ClickTicketSpinNormal(10); });
  bind(btnSpinAds, "ads", [this] { ClickAds(); });
  bind(btnTickAutoSpin, "auto", [this] { clickAutoSpin(); });
  bind(btnSpecialSpin, "special", [this] { ClickTicketSpinSpecial(1); });
  bind(btnSpecialSpinx10, "special_x10", [this] { ClickTicketSpinSpecial(10); });
  bind(skipBtn, "skip", [this] { OnClickSkipSpecialSpin(); });
  BindClick(adsSpinButton, this, &UiSpin::ClickAdsSpinNormal, LogEvent::AdsRewardOk("spin"));
  BindClick(btnBuyTicket, this, [] { UIManager::Instance()->ShowUI(UIName::BuyNormalSpinTicket); });
  BindClick(btnBuySpecialTicket, this, [] { UIManager::Instance()->ShowUI(UIName::PackBuySpecialSpinTicket); });
  pickerWheel->onSpinStartEvent.add(this, &UiSpin::OnSpinStart);
  pickerWheel->onSpinEndEvent.add(this, &UiSpin::OnSpinEnd);
}

void UiSpin::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  if (pickerWheel->IsSpinning()) return;
  UIManager::Instance()->HideUiActive(UIName::Tutorial);
  SetAutoSpin(false);
  rules().RefreshIndexSpin();
  isNormalSpin = rules().IndexSpin() == 0;
  isChanging = false;
  seriesShown = rules().dataSpin->spinRwProgress;
  pickerWheel->SetSkinSpin(rules().IndexSpin());
  pickerWheel->Init(rules().GetDataWheel());
  pickerWheel->IntroSpin();
  RefreshUI();
  AnimationShowUISpin();
  if (!TutorialManager::Instance()->IsTut(ETutorialStep::FreeDraw)) return;
  panels.complete();
  ShowTutorial();
}

void UiSpin::ShowTutorial() {
  if (!isNormalSpin || (!rules().IsFreeSpin() && held(SpinManager::typeTicketNormal) < 1)) {
    return TutorialManager::Instance()->EndTut(ETutorialStep::FreeDraw);
  }
  const auto& button = rules().IsFreeSpin() ? freeSpinButton : ticketSpinButton;
  UIManager::Instance()->ShowUI<UiTutorial>(UIName::Tutorial)->SetupTouch(*button->object().get<engine::Frame>());
}

void UiSpin::Hide(bool hasShowOutAnim) {
  if (pickerWheel->IsSpinning()) return;
  pause.stop();
  turnsDue = 0;
  unplayed.HandOver();
  AudioManager::Instance()->PlayMusicBgUI();
  UIBase::Hide(hasShowOutAnim);
  const auto screens = UIManager::Instance();
  if (TutorialManager::Instance()->IsTut(ETutorialStep::EquipFirstItem)) screens->HideUiActive(UIName::Tutorial);
  screens->RefreshUI();
}

// ---- What is seen

void UiSpin::RefreshUI() {
  txtTickketSpecial1->setText(engine::format("{0}/{1}", held(SpinManager::typeTicketSpecial), 1));
  txtTickketSpecial10->setText(engine::format("{0}/{1}", held(SpinManager::typeTicketSpecial), 10));
  RefreshNormalPanel();
  UpdateSpinProgress();
  // The piece of a running turn is won already, and its mark would tell.
  if (!pickerWheel->IsSpinning()) pickerWheel->RedrawPieces();
}

void UiSpin::RefreshNormalPanel() {
  const int tickets = held(SpinManager::typeTicketNormal);
  const int adsLeft = SpinManager::AdsPerDay - rules().CountAds();
  const bool isFree = rules().IsFreeSpin();
  freeSpinButton->object().setActive(isFree);
  ticketSpinButton->object().setActive(!isFree);
  adsSpinButton->object().setActive(!isFree && tickets < 1 && adsLeft > 0);
  txtTickketNormal1->setText(engine::format("{0}/{1}", tickets, 1));
  txtCountAds->setText(Localized("count_left_today_x", engine::format("{0}/5", adsLeft)));

  txtAdsForTicket->setText(engine::format("{0}/{1}", rules().CountAdsForTicket(), SpinManager::AdsForTicket));
  txtCountSpin->setText(engine::format("{0}/10", rules().CountSpin()));
  engine::tween::stop(*fillProgressSpin);
  engine::tween::fill(*fillProgressSpin, static_cast<float>(rules().CountSpin()) / SpinManager::SpinsOnBar, 1)
      .delay(0.1f);
}

// The bar runs from the tick of the first series over that of the second to the reward. Each lights up when the bar
// arrives there.
void UiSpin::UpdateSpinProgress() {
  const int series = rules().dataSpin->spinRwProgress;
  ShowSeries(std::min(seriesShown, series));
  engine::tween::stop(*imgSpinProgressFill);
  engine::tween::fill(*imgSpinProgressFill, static_cast<float>(std::max(0, series - 1)) / 2, 0.5f)
      .onComplete([this, series] { ShowSeries(series); });
}

void UiSpin::ShowSeries(int series) {
  seriesShown = series;
  for (int i = 0; i < engine::countOf(imgSpinProgressTick); ++i) imgSpinProgressTick[i]->setActive(i < series);
  const bool isDue = series >= SpinManager::SeriesForReward;
  notiSpinProgressReward->setActive(isDue);
  spinProgressReward->object().get<engine::ClipPlayer>()->play(isDue ? "Active" : "Idle");
  if (!isDue) return spinProgressReward->Init(SpinManager::ProgressReward());
  spinProgressReward->InitClaim(SpinManager::ProgressReward(), [this] { ReceiveSpinProgressRw(); });
}

void UiSpin::ReceiveSpinProgressRw() {
  rules().ClaimProgressReward();
  RefreshUI();
}

void UiSpin::SetAutoSpin(bool isAuto) {
  isAutoSpin = isAuto;
  tickAuto->setActive(isAuto);
}

void UiSpin::InteracButton(bool isInterac) {
  for (const auto& button :
       {freeSpinButton, ticketSpinButton, ticketSpinButtonx10, adsSpinButton, btnSpinAds, btnBuyTicket,
        btnBuySpecialTicket, btnSpecialSpin, btnSpecialSpinx10, skipBtn, spinProgressReward->btnShowInfor}) {
    if (button->usable() != isInterac) button->setUsable(isInterac);
  }
}

bool UiSpin::IsAtRest() const {
  return !pickerWheel->IsSpinning() && !isChanging && !pause.running() && isNormalSpin == (rules().IndexSpin() == 0);
}

// A special period doesn't run out under a turn, and the wheel changes only once the last reward has been seen.
void UiSpin::onStep() {
  InteracButton(IsAtRest());
  if (pickerWheel->IsSpinning() || isChanging) return;
  rules().RefreshIndexSpin();
  if (isNormalSpin != (rules().IndexSpin() == 0)) {
    if (!UIManager::Instance()->GetUiActive(UIName::ReceiveGift)) AnimationChangeSpin();
  } else if (!isNormalSpin) {
    timeRemainSpecialSpin->setText(Localized("remain_special_spin_x", TimeLeft::Clock(rules().SpecialTimeLeft())));
  } else if (rules().IsFreeSpin() && !freeSpinButton->object().active()) {
    RefreshUI();
  }
}

// ---- Paying

void UiSpin::ClickFreeSpin() {
  if (!rules().IsFreeSpin()) return;
  const SaveTogether together;
  rules().UseFreeSpin();
  StartSeries(1);
  RefreshUI();
}

void UiSpin::ClickTicketSpinNormal(int turns) {
  Wallet::Pay({SpinManager::typeTicketNormal, turns}, LogServer::SpinNormal, [&] { StartSeries(turns); });
}

void UiSpin::ClickAdsSpinNormal() {
  RewardedAd::Watch(this, LogServer::AdsSpin, [this] {
    rules().UseAdsSpin();
    StartSeries(1);
  });
}

void UiSpin::ClickAds() {
  RewardedAd::WatchQuietly(this, LogServer::AdsSpin, [] {
    GameManager::LogEvent(LogEvent::AdsRewardOk("spin"));
    rules().WatchAdsForTicket();
  });
}

void UiSpin::ClickTicketSpinSpecial(int turns) {
  if (!IsAtRest() || isNormalSpin) return;
  if (held(SpinManager::typeTicketSpecial) < turns) return OfferSpecialPack();
  Wallet::Pay({SpinManager::typeTicketSpecial, turns}, LogServer::SpinSpecial, [&] {
    const WheelTurn turn = rules().SetRandomRewardSpin(engine::Random::shared(), turns);
    Turn(turn.index, LogServer::SpinSpecial, turn.rewards);
  });
}

void UiSpin::OnClickSkipSpecialSpin() {
  rules().EndSpecialSpin();
}

void UiSpin::OfferSpecialPack() {
  const auto packs = AbsIAPManager::Find();
  if (packs) packs->ShowPopupPromo(PackType::SpinSpecialPack, LogBuyPack::SpecialSpin, false);
}

// ---- Turning

void UiSpin::StartSeries(int turns) {
  UIManager::Instance()->HideUiActive(UIName::Tutorial);
  rules().StartSeries();
  SetTurnsDue(turnsDue + turns);
  PlayNextTurn();
}

// A series that a special period has interrupted goes on when the normal wheel is back.
void UiSpin::PlayNextTurn() {
  if (turnsDue == 0 || !enabled() || !IsAtRest() || !isNormalSpin) return;
  const SaveTogether together;
  SetTurnsDue(turnsDue - 1);
  const WheelTurn turn = rules().TurnNormalWheel(engine::Random::shared());
  Turn(turn.index, LogServer::SpinNormal, turn.rewards);
}

// The tickets that were owed for the old count are dropped, and those for the new one take their place.
void UiSpin::SetTurnsDue(int turns) {
  turnsDue = turns;
  unplayed.Exchange(LogServer::SpinNormal, {});
  unplayed.HandOver();
  if (turns > 0) unplayed.Win(LogServer::SpinNormal, {{SpinManager::typeTicketNormal, turns}});
}

void UiSpin::Turn(int index, std::string_view where, std::vector<DataResource> rewards) {
  if (!rewards.empty()) {
    OnSpinDone(engine::countOf(rewards));
    prize.Win(where, std::move(rewards));
  }
  pickerWheel->Spin(index);
}

// A turn counts for the quests as soon as it is decided, so that the count is saved together with its prize.
void UiSpin::OnSpinDone(int countSpin) {
  GameManager::OnAddProgressTask(ETaskName::Spin, countSpin, true);
}

void UiSpin::OnSpinStart() {
  constexpr float GatheringSpeed = 0.65f;  // seconds
  InteracButton(false);
  AudioManager::Instance()->PlaySFX(EAudioClip::spin, GatheringSpeed);
  UIManager::Instance()->IsAction = true;
}

void UiSpin::OnSpinEnd() {
  constexpr float RewardSeen = 1;  // seconds
  const auto screens = UIManager::Instance();
  screens->IsAction = false;
  const bool isSpecialPiece = !prize.IsWaiting();
  if (isSpecialPiece) {
    SetAutoSpin(false);
    AudioManager::Instance()->PlaySFX(EAudioClip::slotMachineWin);
  } else {
    prize.HandOver().Show(ETypeReceiveGiftt::popup);
  }
  screens->RefreshUI();
  if (isSpecialPiece || !isNormalSpin || (turnsDue == 0 && !SpinsAutomatically())) return;

  pause = engine::tween::later(*this, RewardSeen, [this] {
    pause = {};
    UIManager::Instance()->HideUiActive(UIName::ReceiveGift);
    if (turnsDue == 0 && SpinsAutomatically()) return ClickTicketSpinNormal(1);
    PlayNextTurn();
  });
}

bool UiSpin::SpinsAutomatically() const {
  return isAutoSpin && held(SpinManager::typeTicketNormal) > 0 && TutorialManager::Instance()->IsEndTut();
}

// ---- From one wheel to the other

// One panel leaves, then the other comes. The one that is away is hidden too, because a tall screen reaches that far.
void UiSpin::AnimationShowUISpin() {
  constexpr float Away = -1000, Seconds = 0.5f;
  engine::Frame& coming = isNormalSpin ? *holdNormal : *holdSpecial;
  engine::Frame& leaving = isNormalSpin ? *holdSpecial : *holdNormal;
  panels.stop();
  coming.setY(Away);
  if (!isChanging) leaving.setY(Away);
  skipBtn->object().hide();
  panels = engine::tween::sequence(*this)
               .append(engine::tween::moveY(leaving, Away, isChanging ? Seconds : 0))
               .call([&coming, &leaving] { leaving.object().hide(), coming.object().show(); })
               .append(engine::tween::moveY(coming, 0, Seconds))
               .onComplete([this] { skipBtn->object().setActive(!isNormalSpin); });
}

void UiSpin::AnimationChangeSpin() {
  constexpr float PanelGone = 0.6f;  // seconds
  isChanging = true;
  isNormalSpin = rules().IndexSpin() == 0;
  AnimationShowUISpin();
  const auto onChanged = [this] {
    isChanging = false;
    pickerWheel->Init(rules().GetDataWheel());
    if (!isNormalSpin && held(SpinManager::typeTicketSpecial) < 1) OfferSpecialPack();
    PlayNextTurn();
  };
  pause =
      engine::tween::later(*this, PanelGone, [=, this] { pickerWheel->ChangeSkin(rules().IndexSpin(), onChanged); });
}
