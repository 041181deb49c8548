/*
 * Plays a ladder of steps on which a picked card either adds to the winnings or swallows them. A
 * click goes through OnOpenCard, which settles the pick, to ProceedCardReward, which turns the
 * cards and goes on to Collect or Swallow. Collect deals the next step or closes a ladder that is
 * won; Swallow stops at a popup, where RetrieveReward resumes the climb and Hide ends it. The
 * ladder holds the amounts, while prize holds what Hide would pay out at that moment.
 */
#include "screens/minigames/UiMinigameDrawCard.h"

#include "data/DataManager.h"
#include "data/modes/MinigameConfig.h"
#include "data/modes/MinigameDataManager.h"
#include "data/Odds.h"
#include "data/RewardedAd.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/audio/AudioManager.h"
#include "framework/MGTime.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "sdk/analytics/LogServer.h"
#include "widgets/resources/ListResUi.h"
#include "widgets/resources/ResUi.h"
#include "widgets/shell/UITop.h"

DESCRIBE(MinigameCardBehavior, engine::Component, resUi, voidImage, btnOpen, animation, animationName,
         OnAnimationShowDone)
DESCRIBE(UiMinigameDrawCard, UIBase, cards, listResUi, btnLeave, advice, voidFx, popupRetrieve, popupRetrieveListRes,
         btnRetrieve, btnQuit, rewardVisual, rewardVisualHolder, mileStoneRectArea, mileStoneIndicatorTransform,
         mileStoneSprite)

namespace {

void play(EAudioClip sound, float delay = 0) {
  AudioManager::Instance()->PlaySFX(sound, delay);
}

}

void MinigameCardBehavior::Init(const CardLadder::Card& card) {
  resUi->object().setActive(card.has_value());
  voidImage->setActive(!card);
  if (card) resUi->Init(*card);
  // Init runs on the whole row as soon as one card is picked, so this is what prevents a second
  // pick while the row is turned over.
  btnOpen->setUsable(false);
}

void MinigameCardBehavior::ShowCard() {
  btnOpen->setUsable(false);
  animation->play(animationName.at(0));
}
void MinigameCardBehavior::CleanUpCard() {
  animation->play(animationName.at(1));
}
void MinigameCardBehavior::OpenCard() {
  animation->play(animationName.at(2));
  play(EAudioClip::drawCardMiniGame);
}
void MinigameCardBehavior::OnAnimationShowDone() {
  btnOpen->setUsable(true);
}

// ---- A visit

void UiMinigameDrawCard::Setup() {
  UIBase::Setup();
  BindClick(btnLeave, this, [this] { Hide(); });
  BindClick(btnRetrieve, this, &UiMinigameDrawCard::RetrieveReward);
  BindClick(btnQuit, this, [this] { Hide(); });
  for (int idx = 0; idx < engine::countOf(cards); ++idx) {
    // The index is captured by value, since the loop has long ended when a card is clicked.
    cards[idx]->btnOpen->clicked.add(this, [this, idx] { OnOpenCard(idx); });
  }
}

void UiMinigameDrawCard::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  UIManager::Instance()->HideUiActive(UIName::Tutorial);
  UIManager::Instance()->IsAction = true;  // a way to the shop would cost the winnings
  MinigameDataManager::ShowTutMinigameDrawCard();

  // Has to come before ShowWinnings, which reads the ladder. It gets the number of cards so that
  // its rows match those on the screen.
  ladder.emplace(engine::Random::shared(), engine::countOf(cards));
  ShowWinnings();
  voidFx->hide();
  popupRetrieve->hide();
  btnLeave->object().hide();
  // The close button serves until the first pick, which hides it for the rest of the visit; from
  // the second step on btnLeave takes its place.
  closeBtn->object().show();
  for (int step = 0; step < engine::countOf(mileStoneRectArea); ++step) ShowMarker(step, step == 0);
  // A move left over from the last visit would drag the indicator away from the first marker and
  // light a marker when it ends.
  engine::tween::stop(*mileStoneIndicatorTransform);
  mileStoneIndicatorTransform->setX(mileStoneRectArea.at(0)->object().get<engine::Frame>()->position().x);
  // A routine of an earlier visit could otherwise wake up later and deal cards in the middle of
  // this one.
  stopRoutines();
  start(FirstDeal());
}

void UiMinigameDrawCard::Hide(bool hasShowOutAnim) {
  MinigameDataManager::SetLastTimeDrawCard(MGTime::GetUtcTime());
  UIManager::Instance()->IsAction = false;
  UIBase::Hide(hasShowOutAnim);
  // After an empty card the stored prize is an empty list, so quitting from the popup pays
  // nothing; after a retrieval it is the full winnings again.
  prize.HandOver().Show(ETypeReceiveGiftt::fixed_ui);
}

// ---- A step

engine::Routine UiMinigameDrawCard::FirstDeal() {
  for (const auto& card : cards) card->object().hide();
  co_await engine::Seconds(0.1f);
  // No card has the index -1, so the whole row is dealt.
  InitNewCardDraw(-1);
}

void UiMinigameDrawCard::InitNewCardDraw(int ignoreCard) {
  const int step = ladder->Step();
  btnLeave->object().setActive(step > 0);
  advice->setActive(step == 0);
  const float markerX = engine::at(mileStoneRectArea, step)->object().get<engine::Frame>()->position().x;
  engine::tween::moveX(*mileStoneIndicatorTransform, markerX, 0.7f).onComplete([=, this] { ShowMarker(step, true); });
  for (int idx = 0; idx < engine::countOf(cards); ++idx) {
    // After a retrieved loss the empty card that was picked stays away, and the step goes on with
    // the others.
    cards[idx]->object().setActive(idx != ignoreCard);
    cards[idx]->ShowCard();
  }
  play(EAudioClip::cardDeal, 0.5f);
}

// The markers before the two steps that always hold an empty card keep a look of their own.
void UiMinigameDrawCard::ShowMarker(int step, bool isReached) {
  // isReached serves as the index: false takes sprite 0, true takes sprite 1. Steps count from 0,
  // so 4 and 8 are the fifth and the ninth marker.
  if (step != 4 && step != 8) UIExtention::SetSprite(mileStoneRectArea[step], mileStoneSprite.at(isReached));
}

// The rest before the next visit begins when the screen closes; here it is for a game that is killed before.
void UiMinigameDrawCard::OnOpenCard(int idx) {
  if (ladder->Step() == 0) MinigameDataManager::SetLastTimeDrawCard(MGTime::GetUtcTime());
  const std::vector<CardLadder::Card> row = ladder->Pick(idx);
  const CardLadder::Card& picked = row.at(idx);
  // Take comes before KeepWinnings, because Won reads the sums from the ladder and would miss this
  // card.
  if (picked) ladder->Take(*picked);
  // An empty card stores an empty list but leaves the ladder's sums alone; Swallow still shows
  // them and RetrieveReward stores them again.
  KeepWinnings(picked ? Won() : std::vector<DataResource>{});

  btnLeave->object().hide();
  closeBtn->object().hide();
  for (std::size_t i = 0; i < cards.size(); ++i) cards[i]->Init(row.at(i));
  // picked refers into row, which is gone when this method returns, so the routine must go on
  // taking its card by value.
  start(ProceedCardReward(idx, picked));
}

engine::Routine UiMinigameDrawCard::ProceedCardReward(int idx, CardLadder::Card picked) {
  cards[idx]->OpenCard();
  co_await engine::Seconds(1);
  for (const auto& card : cards) {
    if (card != cards[idx] && card->enabled()) card->OpenCard();
  }
  co_await engine::Seconds(1);
  start(picked ? Collect(idx, *picked) : Swallow(idx));
}

engine::Routine UiMinigameDrawCard::Collect(int idx, DataResource won) {
  // The top of the ladder is reached: there is no next deal, and Hide pays out at once.
  if (ladder->IsWon()) co_return Hide();
  ShowWinnings();
  FlyIcons(won, cards[idx]->object(), CellOf(won.type).object(), 0.1f);
  for (const auto& card : cards) card->CleanUpCard();
  play(EAudioClip::cardCollect);
  // Half a second is the flight time in FlyIcons, so the sound comes as the first icon lands.
  play(EAudioClip::receive, 0.5f);
  co_await engine::Seconds(1.5f);
  InitNewCardDraw(-1);
}

engine::Routine UiMinigameDrawCard::Swallow(int idx) {
  _ignoredCard = idx;
  voidFx->show();
  play(EAudioClip::blackhole);
  co_await engine::Seconds(1);
  for (const DataResource& won : Won()) {
    FlyIcons(won, CellOf(won.type).object(), *voidFx, 0.05f);
    // Changes the text alone. The amounts stay in the ladder, and the popup lists them a little
    // later.
    CellOf(won.type).txtValue->setText("0");
  }
  co_await engine::Seconds(3);
  popupRetrieve->show();
  popupRetrieveListRes->Init(Won());
}

void UiMinigameDrawCard::RetrieveReward() {
  RewardedAd::Watch(this, LogServer::ClickRetrieveRewardMinigameDrawCard, [this] {
    KeepWinnings(Won());
    popupRetrieve->hide();
    voidFx->hide();
    ShowWinnings();
    InitNewCardDraw(_ignoredCard);
  });
}

// ---- The winnings

void UiMinigameDrawCard::KeepWinnings(const std::vector<DataResource>& winnings) {
  const char* const where = ladder->IsWon() ? LogServer::WinMinigameDrawCard : LogServer::ClickLeaveMinigameDrawCard;
  // The first pick of a visit wins a prize, and later picks exchange the one that waits. So one
  // prize with the whole winnings is kept, instead of one for each step that would add up to too
  // much.
  prize.IsWaiting() ? prize.Exchange(where, winnings) : prize.Win(where, winnings);
}

void UiMinigameDrawCard::ShowWinnings() {
  listResUi->Init(ladder->Winnings());
  for (const DataResource& won : ladder->Winnings())
    CellOf(won.type).txtValue->setText(UITop::ConvertValue(won.amount));
}

std::vector<DataResource> UiMinigameDrawCard::Won() const {
  std::vector<DataResource> won = ladder->Winnings();
  // Entries below 1 are dropped for the payout, the popup and the flight. ShowWinnings uses the
  // full list instead, because CellOf counts on a cell for each entry.
  std::erase_if(won, [](const DataResource& entry) { return entry.amount < 1; });
  return won;
}

// The place of the type among the winnings is also the place of its cell, as ShowWinnings fills
// the list in that order. The type must be among the winnings, or the index points past the last
// entry.
ResUi& UiMinigameDrawCard::CellOf(const DataTypeResource& type) const {
  const std::vector<DataResource>& winnings = ladder->Winnings();
  return *engine::at(listResUi->ListRes(), std::ranges::find(winnings, type, &DataResource::type) - winnings.begin());
}

// Each icon goes a way of its own, because its two directions follow different curves.
void UiMinigameDrawCard::FlyIcons(const DataResource& what, const engine::Object& from, const engine::Object& to,
                                  float apart) {
  constexpr int Icons = 8;
  constexpr float Seconds = 0.5f;
  const MinigameConfig& config = MinigameConfig::Get();
  for (int i = 0; i < Icons; ++i) {
    const auto icon = TakeIcon();
    UIExtention::SetSprite(icon, DataManager::Instance()->GetSprite(what));
    engine::Object& flying = icon->object();
    flying.show();
    flying.setPosition(from.position());
    // The limit of the wait grows with i: with apart at 0.1 the first icon has 0 and leaves at
    // once, and the eighth has 0.7 seconds.
    const float wait = Odds::Roll(engine::Random::shared()) * apart * static_cast<float>(i);
    const auto land = [this, icon] {
      icon->object().hide();
      _cachedRewardVisuals.push_back(icon);
    };
    engine::tween::moveX(flying, to.position().x, Seconds).delay(wait).ease(config.GetRandomCurveForUIEffect());
    // Both moves have the same wait and length, so one of them calls land. If both did, the icon
    // would enter the cache twice and two flights could take it at once.
    engine::tween::moveY(flying, to.position().y, Seconds)
        .delay(wait)
        .ease(config.GetRandomCurveForUIEffect())
        .onComplete(land);
  }
}

// Reuses an icon that has landed before it copies a new one. A reused icon comes back hidden, with
// its old picture and place, so the caller sets all three.
engine::Ref<engine::Image> UiMinigameDrawCard::TakeIcon() {
  if (_cachedRewardVisuals.empty()) {
    return engine::World::copy(rewardVisual->object(), rewardVisualHolder.get())->get<engine::Image>();
  }
  const auto icon = _cachedRewardVisuals.back();
  _cachedRewardVisuals.pop_back();
  return icon;
}
