/*
 * Carries a paid draw from its results to their handing over. InitDrawXCard gets the rewards and
 * puts them into the prize before anything is shown; DrawXCard then reveals them in a chain, where
 * the end of each card starts the next. After the last of several, or on a skip, SummonCards lays
 * out the grid, whose last card calls HandOver. A single result that is revealed to its end goes
 * to HandOver directly.
 */
#include "screens/gacha/GachaTankComponent.h"

#include "data/DataManager.h"
#include "data/packs/AbsIAPManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/animation/Skeleton.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "engine/Random.h"
#include "framework/audio/AudioManager.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIManager.h"
#include "gacha/pulls/GachaManager.h"
#include "screens/gacha/GachaButtons.h"
#include "screens/gacha/GachaCard.h"
#include "screens/gacha/GachaMainComponent.h"
#include "sdk/analytics/LogBuyPack.h"

DESCRIBE(GachaTankComponent, engine::Component, buttons, buttonGroup, buttonBack, buttonSkip, urn, gachaCard,
         gachaTankCard, gachaCardPf, gachaTankCardPf, holdCards, gridScale, Hide)

namespace {

constexpr float UrnWalks = 0.25f;  // seconds, to its place beside the cards

bool isTankCards(const DataResource& reward) {
  return reward.type.resType == RES_type::Evolution_Player;
}

}

void GachaTankComponent::onCreated() {
  buttons->onPaid.add(this, [this](EPayment, int count) { InitDrawXCard(count); });
  BindClick(buttonSkip, this, &GachaTankComponent::SummonCards);
}

void GachaTankComponent::Show() {
  UIManager::Instance()->HideUiActive(UIName::Tutorial);
  object().show();
  ClearSummonedCard();
  urn->play(0, "Idle", true);  // it may have left the stage to many cards
  // Track 1 holds the place where the urn stands alone, and InitDrawXCard empties it again to let
  // the urn walk over to the cards.
  urn->play(1, "Alone", false);
  ToggleButtonGroup(true);
  buttons->ValidateTicket();
}

void GachaTankComponent::Hide() {
  SlideButtons(*buttonGroup, BelowScreen, 0).onComplete([this] { object().hide(); });
}

// When the whole scene ends, the prize waits on disk for the next start.
void GachaTankComponent::onDisabled() {
  if (!alive()) return;
  // The cards are cleared before the prize is paid, so that no reveal still running calls for the
  // next card afterwards.
  ClearSummonedCard();
  HandOver();
  const auto packs = AbsIAPManager::Find();
  // HandOver leaves _rewards as they are, so a rare tank counts here even when its prize was paid
  // before the screen closed.
  if (packs && HasRareTank()) packs->ShowPopupPromo(PackType::SupperSale1, LogBuyPack::GachaTank, false);
}

bool GachaTankComponent::HasRareTank() const {
  const DatabaseCharacterSO& units = DataManager::Instance()->dbCharacter();
  return std::ranges::any_of(_rewards, [&](const DataResource& reward) {
    return isTankCards(reward) &&
           units.GetDatabaseCharacter({RES_type::Char_Player, reward.type.id}).rarity > ERarityUnit::Common;
  });
}

void GachaTankComponent::InitDrawXCard(int count) {
  _rewards = GachaManager::Instance()->GetXGachaReward(engine::Random::shared(), EGacha::Tank, count);
  // Won before the show begins, so that a show cut short still has its prize to hand over.
  prize.Win(Gacha(EGacha::Tank).Tag(), _rewards);
  UIManager::Instance()->IsAction = true;
  ToggleButtonGroup(false);
  urn->playNothing(1, UrnWalks);
  DrawXCard(count);
}

void GachaTankComponent::DrawXCard(int count) {
  // The count is what remains to be revealed. Of 10 results, 10 draws index 0, 1 draws index 9,
  // and 0 ends the chain.
  if (count == 0) return IsAlone() ? HandOver() : SummonCards();
  DrawCard(engine::at(_rewards, engine::countOf(_rewards) - count), [this, count] { DrawXCard(count - 1); });
}

void GachaTankComponent::DrawCard(const DataResource& resource, std::function<void()> onSummonComplete) {
  ClearSummonedCard();
  urn->play(0, "Throw", false)->mix = UrnWalks;
  urn->queue(0, "Idle", true);
  IGachaCard& card = isTankCards(resource) ? static_cast<IGachaCard&>(*gachaTankCard) : *gachaCard;
  card.isAlone = IsAlone();
  card.RenderResource(resource);
  card.ShowAnimated(std::move(onSummonComplete));
}

void GachaTankComponent::SummonCards() {
  constexpr float Apart = 0.15f;  // seconds
  constexpr float Alone = 1.4f;   // a single card stays as large as it was revealed
  // A single result comes here only through the skip button.
  const float scale = IsAlone() ? Alone : gridScale;
  if (!IsAlone()) urn->play(0, "Leave", false);
  // On a skip this also drops the callback of the running reveal, which would otherwise go on to
  // draw large cards over the grid.
  ClearSummonedCard();
  buttonSkip->object().hide();
  for (std::size_t i = 0; i < _rewards.size(); ++i) {
    const auto card =
        engine::instantiate<IGachaCard>(isTankCards(_rewards[i]) ? gachaTankCardPf : gachaCardPf, holdCards.get());
    card->object().setLocalScale({scale, scale});
    card->object().child(0)->setLocalScale({0, 0});  // it holds its place, unseen until its turn
    card->object().show();
    card->RenderResource(_rewards[i]);
    const auto turn = [this, card, isLast = i + 1 == _rewards.size()] {
      card->ShowOnEnd();
      AudioManager::Instance()->PlaySFX(EAudioClip::drawCardMiniGame);
      if (isLast) HandOver();
    };
    // The cards turn in order, 0.15 seconds apart. With 10 of them the last one turns after 1.35
    // seconds, and the prize is handed over in the same moment.
    engine::Delay::call(*card, Apart * static_cast<float>(i), turn, engine::Clock::Real);
  }
}

void GachaTankComponent::HandOver() {
  // Several paths lead here, among them every closing of the screen, so it returns when no prize
  // waits.
  if (!prize.IsWaiting()) return;
  UIManager::Instance()->IsAction = false;
  ToggleButtonGroup(true);
  prize.HandOver().Show(ETypeReceiveGiftt::none);
  UIManager::Instance()->RefreshUI();
}

void GachaTankComponent::ClearSummonedCard() {
  gachaCard->ClearCard();
  gachaTankCard->ClearCard();
  holdCards->destroyChildren();
}

// Offers either the pull buttons and the way back, or the skip button. SummonCards hides the skip
// button by itself, so while the grid turns neither is there.
void GachaTankComponent::ToggleButtonGroup(bool toggle) {
  buttonGroup->object().setActive(toggle);
  buttonBack->setActive(toggle);
  buttonSkip->object().setActive(!toggle);
  if (toggle) RaiseButtons(*buttonGroup);
}
