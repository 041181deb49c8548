/*
 * Shows the steps of an event as rows whose gifts can be claimed. GiftEventList fills a row for
 * each step; GiftEvent takes the row's state from EventManager and leaves its wording to
 * ShowTerms, which the derived rows write in their own way. A claim goes back to EventManager and
 * refreshes the screens. DamageTrack joins such a list with the progress towards the next step.
 */
#include "screens/events/GiftEvent.h"

#include "data/GameManager.h"
#include "engine/At.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/audio/AudioManager.h"
#include "framework/MasterHelper.h"
#include "framework/ui/Localized.h"
#include "framework/ui/NumberText.h"
#include "framework/ui/ScrollTo.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "quests/events/EventManager.h"
#include "sdk/analytics/LogEvent.h"
#include "widgets/FillBar.h"

DESCRIBE(GiftEvent, ClaimRow, txtRequire)
DESCRIBE(GiftEventFill, GiftEvent, imgCollection)
DESCRIBE(GiftEventExchange, GiftEventFill, txtLimit)
DESCRIBE(GiftEventGuildBoss, GiftEvent, txtState)
DESCRIBE(GiftEventUIHalloween, GiftEventGuildBoss)
DESCRIBE(GiftEventList, engine::Component, holdGiftPf, holdAllGift)
DESCRIBE(DamageTrack, engine::Component, imgFill, txtProgress, txtState, steps)

void GiftEvent::Init(const DB_Event& event, const DB_EventGift& gift) {
  const EventManager& events = *EventManager::Instance();
  // The step has to be stored first, since ShowTerms and a later claim read it from here.
  data = gift;
  ShowRow(gift.data, events.CanClaim(event, gift), events.IsUsedUp(event, gift));
  ShowTerms(event);
}

void GiftEvent::OnClickClaim() {
  if (EventManager::Instance()->Claim({data})) OnClaimed();
  // The refresh follows a refused claim too, so the row shows how things stand now.
  UIManager::Instance()->RefreshUI();
}

void GiftEventFill::ShowTerms(const DB_Event& event) {
  UIExtention::SetSprite(imgCollection, EventManager::GetSpriteColletion(event.idCollection));
  txtRequire->setText(Localized("reach_x", data.require));
}

void GiftEventExchange::ShowTerms(const DB_Event& event) {
  GiftEventFill::ShowTerms(event);
  // The rest is kept from going below zero: with a limit of 3, one use leaves 2/3, and four uses
  // still read 0/3.
  const int left = std::max(0, data.limitAmount - EventManager::Instance()->GetAmountUsed(data));
  // This replaces the sentence that GiftEventFill has just set with the bare number, so the call
  // above has to come first.
  txtRequire->setText(std::to_string(data.require));
  txtLimit->setText(Localized("limit_x", engine::format("{0}/{1}", left, data.limitAmount)));
}

void GiftEventGuildBoss::ShowTerms(const DB_Event&) {
  // Gifts are numbered from 0, so the gift with id 0 is shown as 1.
  txtState->setText(std::to_string(data.idGift + 1));
  txtRequire->setText(engine::format("{0} ", data.idGift + 1) + Localized("require_dmg_deal_x", data.require));
}

void GiftEventUIHalloween::OnClaimed() const {
  AudioManager::Instance()->PlaySFX(EAudioClip::receive);
  GameManager::LogEvent(LogEvent::ClaimGiftBossHalloween(std::to_string(data.idGift)));
}

void GiftEventList::Init(const DB_Event& event, const std::vector<DB_EventGift>& steps) {
  MasterHelper::InitListObj(steps.size(), holdGiftPf, listGift, holdAllGift,
                            [&](GiftEvent& row, std::size_t i) { row.Init(event, steps[i]); });
}

void GiftEventList::ScrollPastClaimed() {
  ScrollPastDone(listGift, [this](std::size_t i) { return listGift[i]->objDone->active(); });
}

void DamageTrack::Init(const DB_Event& event) {
  const int damage = EventManager::Instance()->GetProgress(event), next = event.NextStep(damage);
  const int require = engine::at(event.Steps(), next).require;
  // The bar and the text both set the whole damage against the whole requirement of the step, such
  // as 150 against 200, and don't start again from the step before.
  imgFill->setFill(ShareOf(damage, require));
  txtProgress->setText(Reached(damage, require));
  txtState->setText(Localized("level_x", next + 1));
  steps->Init(event, event.Steps());
  // The list scrolls by itself at the first Init alone, so later refreshes leave the player's
  // position as it is. It has to follow the filling of the rows, whose done marks it reads.
  if (!std::exchange(isScrolled, true)) steps->ScrollPastClaimed();
}
