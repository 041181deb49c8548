/*
 * Shows a single event by its id, on a page that serves all events of its kind. Show stores the id
 * before anything is drawn, and each refresh looks the event up by it, so a page can outlast its
 * event. The collection page then fills its texts, its daily limit, its sorted steps and its bonus
 * for a rewarded ad. The steps are handed to a GiftEventList, whose rows do the claiming.
 */
#include "screens/events/UiEventBase.h"

#include "data/RewardedAd.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/MGTime.h"
#include "framework/SortCtrl.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Localized.h"
#include "framework/ui/TimeLeft.h"
#include "framework/ui/UIExtention.h"
#include "quests/events/EventManager.h"
#include "screens/events/EventWidgets.h"
#include "screens/events/GiftEvent.h"
#include "sdk/analytics/LogServer.h"

DESCRIBE(UiEventBase, UIBase, eventName, txtTime, ske_preview)
DESCRIBE(UiEventCollection, UiEventBase, txtTitle, txtDes, txtProgress, txtLimit, keyTitle, keyDes, iconCollection,
         listGift, objStock, objNoDrops, btnWatchAds, txtWatchAds, txtTimeAds)
DESCRIBE(UiEventExchange, UiEventCollection)
DESCRIBE(UiEventFill, UiEventCollection)

namespace {

// Battles stop dropping an item for whoever has collected enough today, and while one month's event follows another's.
bool dropsInBattle(const DataTypeResource& item) {
  const auto drops = EventManager::Instance()->GetItemDropInGame(GameMode::Campain);
  return std::ranges::count(drops, item, &DataResource::type) > 0;
}

}

void UiEventBase::Show(std::function<void()> onHideDone, std::string id) {
  // The id is set first, so that whatever the other Show triggers already reads the new one.
  this->id = std::move(id);
  Show(std::move(onHideDone));
  RefreshUI();
}

void UiEventCollection::Setup() {
  UiEventBase::Setup();
  BindClick(btnWatchAds, this, &UiEventCollection::OnClickAds);
}

void UiEventCollection::RefreshUI() {
  EventManager& events = *EventManager::Instance();
  const DB_Event* const found = events.GetEventData(id);
  const bool isOpen = found && !found->Steps().empty();
  // An event that is gone or has no steps is replaced by an empty one with the default preview.
  // The lines below can then run without null checks, and isOpen hides what makes no sense without
  // an event.
  const DB_Event event = isOpen ? *found : DB_Event{.preview = ske_preview->dfPreview};
  const DataTypeResource item{RES_type::EventCollection, event.idCollection};
  txtTime->Follow(&event);
  ske_preview->Show(event.preview);
  txtTitle->setText(EventText(event, "title", keyTitle));
  txtDes->setText(EventText(event, "des", keyDes));
  txtProgress->setText(std::to_string(events.GetProgress(event)));
  UIExtention::SetSprite(iconCollection, EventManager::GetSpriteColletion(event.idCollection));
  txtLimit->object().setActive(isOpen);
  txtLimit->setText(Localized("limit_daily_x",
                              engine::format("{0}/{1}", events.GetCollectInDay(id), EventManager::LIMIT_ITEM_DAILY)));
  const bool isDropping = dropsInBattle(item);
  // An ad is offered only while the item drops in battle. Otherwise the notice takes its place,
  // and a closed event shows neither.
  btnWatchAds->object().setActive(isOpen && isDropping);
  objNoDrops->setActive(isOpen && !isDropping);
  ShowGifts(event);
  RefreshAds();
}

// The cheapest of what is left comes first, and what is used up last.
void UiEventCollection::ShowGifts(const DB_Event& event) {
  const auto isUsedUp = [&](const DB_EventGift& gift) { return EventManager::Instance()->IsUsedUp(event, gift); };
  std::vector<DB_EventGift> steps = event.Steps();
  // False sorts before true, so steps needing 50, 20 and a used up 10 come out as 20, 50, 10. The
  // comparison is also true for equal steps, which std::sort doesn't allow; it can't be moved
  // there as it is.
  SortCtrl::Sort(steps, [&](const DB_EventGift& gift, const DB_EventGift& pivot) {
    return std::pair(isUsedUp(gift), gift.require) <= std::pair(isUsedUp(pivot), pivot.require);
  });
  constexpr std::size_t StepsAboveStock = 3;
  // Up to three steps leave the stock visible; a fourth hides it.
  objStock->setActive(steps.size() <= StepsAboveStock);
  listGift->Init(event, steps);
}

void UiEventCollection::RefreshAds() {
  const std::int64_t left = EventManager::Instance()->GetTimeLeftOfBonus(id);
  const TimeLeft::Span span(left);
  txtWatchAds->object().setActive(left <= 0);
  txtTimeAds->object().setActive(left > 0);
  // Hours are taken from the whole span and not cut into days: 90000 seconds read 25h:00m:00s.
  if (left > 0)
    txtTimeAds->setText(engine::format("{0:00}h:{1:00}m:{2:00}s", span.whole / 3600, span.minutes, span.seconds));
}

void UiEventCollection::OnClickAds() {
  // Checked again at the click, since the bonus may have begun after the last refresh.
  if (EventManager::Instance()->GetTimeLeftOfBonus(id) > 0) return;
  RewardedAd::Watch(this, LogServer::AdsBonusEvent,
                    [id = id] { EventManager::Instance()->SetTimeWatchAds(id, MGTime::GetUtcTime()); });
}
