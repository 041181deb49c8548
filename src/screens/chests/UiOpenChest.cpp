/*
 * Grants the rewards of a chest and then plays them out one card at a time, ending with all of
 * them side by side. Init starts the first card by itself, and from there each tap goes through
 * Continue. What a tap does depends on currentSequence, resourceCount and showAllGift, so a new
 * step must keep its movement in currentSequence to be hurried by a tap.
 */
#include "screens/chests/UiOpenChest.h"

#include "data/DataManager.h"
#include "data/GameManager.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "framework/audio/AudioManager.h"
#include "screens/chests/ResourceChest.h"
#include "sdk/analytics/LogServer.h"
#include "shop/chests/ShopChest.h"

DESCRIBE(UiOpenChest, UIBase, resourceChest, resourceCard, resourceCountCard, placeHolder, finalRewardContainer,
         receiveText, tapToContinue)

void UiOpenChest::Setup() {
  UIBase::Setup();
  tapToContinue->clicked.add(this, &UiOpenChest::Continue);
}

void UiOpenChest::Init(const DataTypeResource& chestType, const std::vector<DataResource>& reward) {
  if (chestType.id == ShopChest::Common) GameManager::OnAddProgressTask(ETaskName::OpenCommonChest, 1, true);
  // From here on the screen shows what the receipt holds, not the list that was passed in.
  allReward = DataManager::Instance()->Grant(LogServer::ChestItem, reward);
  resourceCount = engine::countOf(allReward.gifts);
  // With no gifts there would be no card for ShowAllGift to send away, so the screen closes before
  // anything starts.
  if (resourceCount == 0) return Close();
  AudioManager::Instance()->PlaySFX(EAudioClip::openChestPopupShow);
  resourceChest->SetChest(chestType.id);
  StartOpenChest();
}

void UiOpenChest::Continue() {
  if (showAllGift) return Close();
  // This stands before the count, because the count has already dropped while the last card is
  // still coming out.
  if (currentSequence.running()) return currentSequence.complete();
  resourceCount < 1 ? ShowAllGift() : NextGift();
}

// A tank that the cards have completed is the last surprise.
void UiOpenChest::Close() {
  Hide();
  allReward.Show(ETypeReceiveGiftt::none);
}

void UiOpenChest::StartOpenChest() {
  constexpr float FirstCard = 0.4f;  // seconds
  resourceChest->ShowChest();
  // NextCountCard takes its top card from countCardFollow, so one has to be there first. With
  // three rewards the stack then shows 3 with a blank card behind it.
  countCardFollow = SpawnCountCard();
  NextCountCard();
  // The wait is kept as the current sequence too, so an early tap brings the first card at once.
  currentSequence = engine::tween::later(*this, FirstCard, [this] { NextGift(); });
}

void UiOpenChest::NextGift() {
  constexpr float Counted = 0.3f, Arrived = 0.8f;  // seconds
  AudioManager::Instance()->PlaySFX(EAudioClip::openChest);
  resourceChest->PlayAnimOpenChest();
  if (cardAppearing) cardAppearing->ShowDespawnAnimation();
  if (countCardAppearing) countCardAppearing->Despawn();
  // With three gifts the count goes 3, 2, 1 and the index 0, 1, 2. The count is lowered here, so
  // the stack that NextCountCard renews 0.3 seconds later says how many are left after this card.
  const DataResource& reward = engine::at(allReward.gifts, engine::countOf(allReward.gifts) - resourceCount--);
  cardAppearing = SpawnCard(reward, resourceCard->object().parent());
  cardAppearing->ShowSpawnAnimation();

  currentSequence = engine::tween::sequence(*this)
                        .callAt(Counted, [this] { NextCountCard(); })
                        .callAt(Arrived, [this] { cardAppearing->PlayAppearEffect(); })
                        .onComplete([this] {
                          // Completing the sequence early doesn't move the clips, which run on
                          // their own, so they are put at their ends here.
                          resourceChest->DoneAnimOpenChest();
                          cardAppearing->DoneSpawnAnimation();
                        });
}

// The card behind comes to the top of the stack, and while more than one is left another goes behind it.
void UiOpenChest::NextCountCard() {
  // At a count of 2 another card goes behind; at 1 the last one comes up with nothing behind it;
  // at 0 both are null and the stack is gone.
  countCardAppearing = std::exchange(countCardFollow, resourceCount > 1 ? SpawnCountCard() : nullptr);
  if (countCardAppearing) countCardAppearing->SpawnToDisplay(resourceCount);
  if (countCardFollow) countCardFollow->SpawnToBehind();
}

void UiOpenChest::ShowAllGift() {
  constexpr float Interval = 0.1f, Shortest = 1.5f;  // seconds
  AudioManager::Instance()->PlaySFX(EAudioClip::openChestShowReward);
  cardAppearing->ShowDespawnAnimation();
  resourceChest->StopOpenParticleSystem();
  receiveText->show();

  // The wait keeps the sequence going for a few rewards: with five the last card starts at 0.5
  // seconds, yet the end isn't reached before 1.5.
  auto sequence = engine::tween::sequence(*this).wait(Shortest);
  for (float time = 0; const DataResource& reward : allReward.gifts) {
    // Each card gets a place of its own as parent, so its rise is measured from there and doesn't
    // disturb the row.
    const auto place = engine::World::copy(*placeHolder, finalRewardContainer.get());
    place->show();
    const auto card = SpawnCard(reward, place.get());
    // At scale zero the card stays unseen until its turn.
    card->object().setLocalScale({});
    sequence.callAt(time += Interval, [card] { card->ShowDisplayAnimation(); });
  }
  currentSequence = sequence.onComplete([this] {
    for (ResourceCard* const card : finalRewardContainer->allBelow<ResourceCard>()) card->DoneDisplayAnimation();
    // Set at the end of the sequence, so a tap during the summary finishes it and the next one
    // closes the screen.
    showAllGift = true;
  });
}

engine::Ref<ResourceCard> UiOpenChest::SpawnCard(const DataResource& reward, engine::Object* parent) const {
  const auto card = engine::World::copy(resourceCard->object(), parent)->get<ResourceCard>();
  card->Init(reward);
  return card;
}

engine::Ref<ResourceCountCard> UiOpenChest::SpawnCountCard() const {
  return engine::World::copy(resourceCountCard->object(), resourceCountCard->object().parent())
      ->get<ResourceCountCard>();
}
