/*
 * Runs the screen of the normal and the golden wheel: takes payment for turns, plays them and
 * changes the panels. Payments for the normal wheel lead to StartSeries, which adds to paid, and
 * PlaySeries takes the turns from there one by one. The handle show covers the sequence that owns
 * the screen, and turn a single spin within it. While show is at rest, onStep compares wheelShown,
 * the wheel in sight, with the one that the rules name, and starts what is due.
 */
#include "screens/wheel/UiSpin.h"

#include "data/DataManager.h"
#include "data/packs/AbsIAPManager.h"
#include "data/RewardedAd.h"
#include "data/Wallet.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/Random.h"
#include "framework/audio/AudioManager.h"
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
#include "widgets/ButtonSprite.h"
#include "widgets/FillBar.h"
#include "widgets/resources/ResUi.h"
#include "widgets/shell/UiTutorial.h"

DESCRIBE(UiSpin, UIBase, pickerWheel, holdNormal, holdSpecial, freeSpinButton, ticketSpinButton, ticketSpinButtonx10,
         spTicketSpin, notiTicket, notiGoldenTicket, notiGoldenTickets, notiSkip, adsSpinButton, btnSpinAds,
         btnBuyTicket, btnBuySpecialTicket, btnTickAutoSpin, tickAuto, txtTickketNormal1, txtCountAds, txtAdsForTicket,
         txtCountSpin, fillProgressSpin, spinProgressReward, imgSpinProgressFill, imgSpinProgressTick,
         notiSpinProgressReward, btnSpecialSpin, btnSpecialSpinx10, skipBtn, txtTickketSpecial1, txtTickketSpecial10,
         timeRemainSpecialSpin)

namespace {

SpinManager& rules() {
  return *SpinManager::Instance();
}
int held(const DataTypeResource& ticket) {
  return DataManager::Instance()->GetRes(ticket);
}

}

void PaidTurns::GiveBack() {
  // Turns that were paid but not spun come back as normal tickets, even if an ad or the free spin
  // paid for them: 7 left give 7 tickets.
  left = 0;
  tickets.HandOver();
}

void PaidTurns::Set(int turns) {
  left = turns;
  // The tickets on hold are replaced, not added to. Going from 4 turns to 3 has to leave 3 tickets
  // and not 7, so the old prize is emptied and closed before the new one is won.
  tickets.Exchange(LogServer::SpinNormal, {});
  tickets.HandOver();
  if (turns > 0) tickets.Win(LogServer::SpinNormal, {{SpinManager::typeTicketNormal, turns}});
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
  // Not among the buttons that InteracButton locks. The tick is read when a turn ends, so a change
  // during a turn takes effect then.
  bind(btnTickAutoSpin, "auto", [this] { tickAuto->setActive(!tickAuto->active()); });
  bind(btnSpecialSpin, "special", [this] { ClickTicketSpinSpecial(1); });
  bind(btnSpecialSpinx10, "special_x10", [this] { ClickTicketSpinSpecial(10); });
  bind(skipBtn, "skip", [this] { OnClickSkipSpecialSpin(); });
  BindClick(adsSpinButton, this, &UiSpin::ClickAdsSpinNormal, LogEvent::AdsRewardOk("spin"));
  BindClick(btnBuyTicket, this, [] { UIManager::Instance()->ShowUI(UIName::BuyNormalSpinTicket); });
  BindClick(btnBuySpecialTicket, this, [] { UIManager::Instance()->ShowUI(UIName::PackBuySpecialSpinTicket); });
}

void UiSpin::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  // A sequence in progress relies on the wheel as it is, and the setup below would reset it.
  if (show.running()) return;
  UIManager::Instance()->HideUiActive(UIName::Tutorial);
  tickAuto->hide();
  rules().RefreshIndexSpin();
  wheelShown = rules().IndexSpin();
  pickerWheel->SetSkinSpin(wheelShown);
  pickerWheel->Init(rules().GetDataWheel());
  pickerWheel->IntroSpin();
  // Lights the ticks at once; RefreshUI does so only after its bar has moved for half a second.
  ShowSeries(rules().dataSpin->spinRwProgress);
  RefreshUI();
  engine::Tween panel = AnimationShowUISpin();
  if (!TutorialManager::Instance()->IsTut(ETutorialStep::FreeDraw)) return;
  // The tutorial points at a button, so the panel has to be in its final place.
  panel.complete();
  ShowTutorial();
}

void UiSpin::ShowTutorial() {
  // The step needs the normal wheel and something to pay a turn with. Otherwise it is ended, as
  // the player couldn't finish it.
  if (wheelShown != 0 || (!rules().IsFreeSpin() && held(SpinManager::typeTicketNormal) < 1)) {
    return TutorialManager::Instance()->EndTut(ETutorialStep::FreeDraw);
  }
  const auto& button = rules().IsFreeSpin() ? freeSpinButton : ticketSpinButton;
  UIManager::Instance()->ShowUI<UiTutorial>(UIName::Tutorial)->SetupTouch(*button->object().get<engine::Frame>());
}

void UiSpin::Hide(bool hasShowOutAnim) {
  // A turn can't be left, but the pause between two can. The series is stopped before the turns
  // are given back, or it could go on spinning: after 4 turns of 10, 6 tickets come back.
  if (turn.running()) return;
  show.stop();
  paid.GiveBack();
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
  const bool hasTicket = held(SpinManager::typeTicketNormal) > 0;
  const int golden = held(SpinManager::typeTicketSpecial);
  notiTicket->setActive(hasTicket);
  notiGoldenTicket->setActive(golden > 0 && golden < 10);
  notiGoldenTickets->setActive(golden >= 10);  // the golden wheel turns only once, so one ticket would waste it
  notiSkip->setActive(golden == 0 && (hasTicket || rules().IsFreeSpin()));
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
  // The ad stands in when neither a free spin nor a ticket is left. ticketSpinButton stays in
  // sight then, with the sprite for too few tickets.
  adsSpinButton->object().setActive(!isFree && tickets < 1 && adsLeft > 0);
  SetButtonSprite(ticketSpinButton, spTicketSpin, tickets >= 1);
  SetButtonSprite(ticketSpinButtonx10, spTicketSpin, tickets >= 10);
  txtTickketNormal1->setText(engine::format("{0}/{1}", tickets, 1));
  txtCountAds->setText(Localized("count_left_today_x", engine::format("{0}/{1}", adsLeft, SpinManager::AdsPerDay)));

  // Spins for ads fill the count too, and the ticket then takes one more ad.
  const int watched = std::min(rules().CountAds(), SpinManager::AdsPerDay - 1);
  txtAdsForTicket->setText(engine::format("{0}/{1}", watched, SpinManager::AdsPerDay));
  txtCountSpin->setText(engine::format("{0}/{1}", rules().CountSpin(), SpinManager::SpinsOnBar));
  MoveBar(*fillProgressSpin, ShareOf(rules().CountSpin(), SpinManager::SpinsOnBar));
}

// The bar runs from the tick of the first series over that of the second to the reward. Each lights up when the bar
// arrives there.
void UiSpin::UpdateSpinProgress() {
  const int series = rules().dataSpin->spinRwProgress;
  if (series == 0) ShowSeries(0);
  engine::tween::stop(*imgSpinProgressFill);
  // Series 1, 2 and 3 fill it to nothing, a half and the whole. The ticks wait for onComplete,
  // except that for 0 they go out before the bar moves.
  engine::tween::fill(*imgSpinProgressFill, ShareOf(series - 1, 2), 0.5f).onComplete([this, series] {
    ShowSeries(series);
  });
}

void UiSpin::ShowSeries(int series) {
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

void UiSpin::InteracButton() {
  // wheelShown lags behind when the rules have already switched, and a click would then pay on a
  // wheel that is about to leave.
  const bool isAtRest = !show.running() && wheelShown == rules().IndexSpin();
  for (const auto& button :
       {freeSpinButton, ticketSpinButton, ticketSpinButtonx10, adsSpinButton, btnSpinAds, btnBuyTicket,
        btnBuySpecialTicket, btnSpecialSpin, btnSpecialSpinx10, skipBtn, spinProgressReward->btnShowInfor}) {
    const bool isUsable = isAtRest && (button != btnSpinAds || rules().CanEarnTicket());
    if (button->usable() != isUsable) button->setUsable(isUsable);
  }
}

// A golden period doesn't run out under a turn, and the wheel changes only between two shows.
void UiSpin::onStep() {
  // One thing at a time, by rank: the other wheel, the golden clock, paid turns that wait, a free
  // spin that has just come. Paid turns wait when one of them wins a golden period: if that is the
  // 4th of 10, the other 6 go on here after it.
  if (!show.running()) {
    rules().RefreshIndexSpin();
    if (wheelShown != rules().IndexSpin()) {
      show = start(AnimationChangeSpin());
    } else if (wheelShown != 0) {
      timeRemainSpecialSpin->setText(Localized("remain_special_spin_x", TimeLeft::Clock(rules().SpecialTimeLeft())));
    } else if (paid.Left() > 0) {
      show = start(PlaySeries());
    } else if (rules().IsFreeSpin() && !freeSpinButton->object().active()) {
      RefreshUI();
    }
  }
  InteracButton();
}

// ---- Paying

void UiSpin::ClickFreeSpin() {
  if (!rules().IsFreeSpin()) return;
  rules().UseFreeSpin();
  StartSeries(1);
  RefreshUI();
}

void UiSpin::ClickTicketSpinNormal(int turns) {
  // The callback holds turns by reference, so it must run before Pay returns. PlaySeries calls
  // this too, and the new turn then joins the running series.
  Wallet::Pay({SpinManager::typeTicketNormal, turns}, LogServer::SpinNormal, [&] { StartSeries(turns); });
}

void UiSpin::ClickAdsSpinNormal() {
  RewardedAd::Watch(this, LogServer::AdsSpin, [this] {
    rules().UseAdsSpin();
    StartSeries(1);
  });
}

void UiSpin::ClickAds() {
  RewardedAd::Watch(this, LogServer::AdsSpin, [] {
    GameManager::LogEvent(LogEvent::AdsRewardOk("spin"));
    rules().WatchAdsForTicket();
  });
}

void UiSpin::ClickTicketSpinSpecial(int turns) {
  if (show.running() || rules().IndexSpin() == 0) return;
  if (held(SpinManager::typeTicketSpecial) < turns) return OfferSpecialPack();
  Wallet::Pay({SpinManager::typeTicketSpecial, turns}, LogServer::SpinSpecial, [&] {
    const WheelTurn result = rules().SetRandomRewardSpin(engine::Random::shared(), turns);
    // Ten tickets make one turn of the wheel, with all the rewards in one result. Sharing the
    // handle between show and turn blocks the buttons and Hide alike until it ends.
    show = turn = start(PlayTurn(result, LogServer::SpinSpecial));
  });
}

void UiSpin::OnClickSkipSpecialSpin() {
  // Moves no panel itself. onStep does that when it finds that IndexSpin no longer matches
  // wheelShown.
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
  // Added before the start, since PlaySeries leaves at once when nothing is paid. If a show is
  // running, the turns wait for its loop or for onStep.
  paid.Add(turns);
  if (!show.running()) show = start(PlaySeries());
}

// All turns that are paid, and with automatic spinning those that the player's tickets pay meanwhile. A golden period
// comes between them, or a second one that these turns win would take the place of the first.
engine::Routine UiSpin::PlaySeries() {
  constexpr float RewardSeen = 1;  // seconds
  while (paid.Left() > 0) {
    StartNextTurn();
    co_await engine::Finished(turn);
    if (rules().IndexSpin() != 0) break;
    // Leaving before the pause keeps the reward popup open, as only a following turn needs it
    // gone.
    if (paid.Left() == 0 && !SpinsAutomatically()) break;
    co_await engine::Seconds(RewardSeen);
    UIManager::Instance()->HideUiActive(UIName::ReceiveGift);
    // Adds to paid through StartSeries. If no payment is made, the count stays at 0 and the loop
    // ends.
    if (paid.Left() == 0) ClickTicketSpinNormal(1);
  }
}

void UiSpin::StartNextTurn() {
  // Taken off first, so a turn under way is no longer given back as a ticket.
  paid.TakeOne();
  turn = start(PlayTurn(rules().TurnNormalWheel(engine::Random::shared()), LogServer::SpinNormal));
}

// The prize is won, and counts for the quests, before the wheel moves. Only the special piece has none.
engine::Routine UiSpin::PlayTurn(WheelTurn result, std::string_view where) {
  constexpr float GatheringSpeed = 0.65f;  // seconds
  const auto screens = UIManager::Instance();
  Prize prize;
  if (!result.rewards.empty()) {
    GameManager::OnAddProgressTask(ETaskName::Spin, engine::countOf(result.rewards), true);
    prize.Win(where, result.rewards);
  }
  AudioManager::Instance()->PlaySFX(EAudioClip::spin, GatheringSpeed);
  // Raised only while the wheel moves. Hide refuses to stop a running turn, which lets this
  // routine reach the line that lowers it.
  screens->IsAction = true;
  pickerWheel->Spin(result.index);
  co_await engine::Until([this] { return !pickerWheel->IsSpinning(); });

  screens->IsAction = false;
  if (prize.IsWaiting()) {
    prize.HandOver().Show(ETypeReceiveGiftt::popup);
  } else {
    // The special piece ends automatic spinning, or normal tickets could go on being spent when
    // the waiting turns resume after the golden period.
    tickAuto->hide();
    AudioManager::Instance()->PlaySFX(EAudioClip::slotMachineWin);
  }
  screens->RefreshUI();
}

bool UiSpin::SpinsAutomatically() const {
  return tickAuto->active() && held(SpinManager::typeTicketNormal) > 0 && TutorialManager::Instance()->IsEndTut();
}

// ---- From one wheel to the other

// One panel leaves, then the other comes.
engine::Routine UiSpin::AnimationChangeSpin() {
  constexpr float Away = -1000, Moving = 0.5f;  // seconds
  co_await engine::Until([] { return !UIManager::Instance()->GetUiActive(UIName::ReceiveGift); });
  engine::tween::moveY(wheelShown == 0 ? *holdNormal : *holdSpecial, Away, Moving);
  co_await engine::Seconds(Moving);
  // Until here wheelShown names the panel that leaves.
  wheelShown = rules().IndexSpin();
  AnimationShowUISpin();
  co_await engine::Finished(pickerWheel->ChangeSkin(wheelShown));
  // Comes after the skin clip, so the new prizes don't appear on the old wheel. It also takes the
  // wheel back to its resting angle.
  pickerWheel->Init(rules().GetDataWheel());
  if (wheelShown != 0 && held(SpinManager::typeTicketSpecial) < 1) OfferSpecialPack();
}

// The one that is away is hidden too, because a tall screen reaches that far.
engine::Tween UiSpin::AnimationShowUISpin() {
  constexpr float Below = -1000, Coming = 0.5f;  // seconds
  holdNormal->object().setActive(wheelShown == 0);
  holdSpecial->object().setActive(wheelShown != 0);
  engine::Frame& panel = wheelShown == 0 ? *holdNormal : *holdSpecial;
  // The same panel may still be on its way from an earlier move.
  engine::tween::stop(panel);
  panel.setY(Below);
  return engine::tween::moveY(panel, 0, Coming);
}
