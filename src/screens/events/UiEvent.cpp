/*
 * Lists the running events that have a page, in groups, and shows the page of the chosen one or
 * that of the gift codes. `chosen` steers it all: unset means no choice yet, an empty id means the
 * gift codes, and anything else is an event's id. A click only changes `chosen` and refreshes; the
 * refresh collects the events, settles the choice, and then draws the buttons and the page from
 * it. The event pointers lead into EventManager's list and are used within a single refresh.
 */
#include "screens/events/UiEvent.h"

#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/Log.h"
#include "engine/Text.h"
#include "framework/MasterHelper.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIManager.h"
#include "quests/events/EventManager.h"
#include "screens/events/EventWidgets.h"
#include "screens/events/UiEventBase.h"
#include "screens/mail/UiGiftCode.h"
#include "widgets/ButtonSprite.h"
#include "widgets/Waiting.h"

DESCRIBE(EventLeftBtn, engine::Component, btn, noti, txt)
DESCRIBE(UiEvent, UIBase, btnLeftPf, holdSpecial, holdDaily, holdWeekly, holdMonthly, holdCommunity, poolTf, spBtnLeft,
         listUiEvent, uiGiftCode, btnGiftCode)

void EventLeftBtn::Init(const DB_Event& event) {
  // The row's click handler reads this id when it is clicked, so a row that is reused for another
  // event opens the right one.
  IdEvent = event.id;
  object().show();
  txt->setText(EventText(event, "des_btn_left", "des_btn_left_event"));
  noti->setActive(EventManager::Instance()->HasNotiEvent(event));
}

void UiEvent::Setup() {
  UIBase::Setup();
  BindClick(btnGiftCode, this, &UiEvent::OnClickGiftCode);
}

void UiEvent::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  // With curUi cleared, ShowPage sees a change of page and shows even the gift codes again.
  if (const auto page = std::exchange(curUi, nullptr)) page->Hide();
  RefreshUI();
  // The list is already filled with the events at hand, so a failed request is logged and the
  // screen stays open.
  try {
    RequestEventsForScreen();
  } catch (const std::exception& error) {
    engine::Log::error(engine::format("CheckErr ex: EventUi Exception {0}", error.what()));
    Waiting::End();
  }
}

// This screen covers the tab bar, which has put away the page that was open before.
void UiEvent::OnClickClose() {
  UIBase::OnClickClose();
  UIManager::Instance()->ShowUI(UIName::Main);
}

// The server's lists rely on Community and Specially standing in each other's group.
std::vector<std::pair<EEventPosition, engine::Ref<engine::Object>>> UiEvent::Groups() const {
  using enum EEventPosition;
  return {{Daily, holdDaily},
          {Weekly, holdWeekly},
          {Monthly, holdMonthly},
          {Community, holdSpecial},
          {Specially, holdCommunity}};
}

engine::Ref<UiEventBase> UiEvent::PageOf(const DB_Event& event) const {
  // Pages are found by the kind of event. An event without a page gives null and is left out by
  // ListedEvents, so ShowPage can use the result unchecked.
  const auto page = std::ranges::find(listUiEvent, event.name, [](const auto& page) { return page->eventName; });
  return page == listUiEvent.end() ? nullptr : *page;
}

std::vector<const DB_Event*> UiEvent::ListedEvents() const {
  // Comes before the addresses are taken, because a change to the list could leave them dangling.
  EventManager::Instance()->UpdateEvent();
  std::vector<const DB_Event*> listed;
  for (const auto& [position, holder] : Groups()) {
    const std::size_t before = listed.size();
    for (const DB_Event& event : EventManager::Instance()->listEvent) {
      if (event.position == position && PageOf(event)) listed.push_back(&event);
    }
    // An empty group is hidden, except the one that also holds the gift code button.
    holder->setActive(listed.size() > before || holder == holdCommunity);
  }
  return listed;
}

void UiEvent::RefreshUI() {
  const std::vector<const DB_Event*> events = ListedEvents();
  auto event = std::ranges::find(events, chosen, &DB_Event::id);
  // An unset optional differs from "", so the first opening picks the event that started last, as
  // does a choice that has ended. The gift codes stay chosen. Without events `chosen` becomes "",
  // and the gift codes then remain until an event is clicked.
  if (event == events.end() && chosen != "") event = std::ranges::max_element(events, {}, &DB_Event::startActiveTime);
  const bool isEvent = event != events.end();
  chosen = isEvent ? (*event)->id : "";
  ShowButtons(events);
  ShowPage(isEvent ? *event : nullptr);
}

void UiEvent::ShowButtons(const std::vector<const DB_Event*>& events) {
  const auto groups = Groups();
  const std::size_t wired = listBtnLeftEvent.size();
  MasterHelper::InitListObj(events.size(), btnLeftPf, listBtnLeftEvent, poolTf, [&](EventLeftBtn& row, std::size_t i) {
    // Only new rows are bound, or a click would fire several times. With 3 rows so far and 5
    // events, rows 3 and 4 are bound now.
    if (i >= wired) BindClick(row.btn, this, [this, &row] { OnClickBtnLeft(row.IdEvent); });
    const auto group = std::ranges::find(groups, events[i]->position, [](const auto& group) { return group.first; });
    row.object().setParent(group->second.get(), engine::Place::KeepLocal);
    // Moving each row to the end in turn gives a group the order of `events`; the gift code button
    // follows after the loop and so stands last.
    row.object().moveToEnd();
    row.Init(*events[i]);
    SetButtonSprite(row.btn, spBtnLeft, row.IdEvent == chosen);
  });
  btnGiftCode->object().moveToEnd();
  SetButtonSprite(btnGiftCode, spBtnLeft, chosen == "");
}

// Showing the page of gift codes anew would wipe what is typed there.
void UiEvent::ShowPage(const DB_Event* event) {
  const engine::Ref<UIBase> page = event ? engine::Ref<UIBase>(PageOf(*event)) : engine::Ref<UIBase>(uiGiftCode);
  const engine::Ref<UIBase> before = std::exchange(curUi, page);
  // Two events of the same kind share a page. It isn't hidden between them, but shown again with
  // the other id.
  if (before && before != page) before->Hide();
  if (event) return PageOf(*event)->Show({}, event->id);
  if (before != page) page->Show();
}

void UiEvent::OnClickBtnLeft(std::string idEvent) {
  chosen = std::move(idEvent);
  RefreshUI();
}
