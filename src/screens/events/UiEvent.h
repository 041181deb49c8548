#pragma once

#include "framework/ui/UIBase.h"
#include "records/enums/Events.h"

namespace engine {
class Label;
}
class UiEventBase;
class UiGiftCode;
struct DB_Event;

// An event in the list of the events screen.
class EventLeftBtn : public engine::Component {
  DESCRIBED(EventLeftBtn)

  engine::Ref<engine::Button> btn;
  engine::Ref<engine::Object> noti;
  engine::Ref<engine::Label> txt;

  std::string IdEvent;
  void Init(const DB_Event& event);
};

// The running events in their groups on the left, and the page of the chosen one, or that of gift codes, on the right.
class UiEvent : public UIBase {
  DESCRIBED(UiEvent)

  engine::Ref<EventLeftBtn> btnLeftPf;
  engine::Ref<engine::Object> holdSpecial, holdDaily, holdWeekly, holdMonthly, holdCommunity;
  engine::Ref<engine::Object> poolTf;
  std::vector<std::string> spBtnLeft;                 // normal, selected
  std::vector<engine::Ref<UiEventBase>> listUiEvent;  // one page for each kind
  engine::Ref<UiGiftCode> uiGiftCode;
  engine::Ref<engine::Button> btnGiftCode;  // stands in holdCommunity

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;
  void OnClickClose() override;

 private:
  std::vector<std::pair<EEventPosition, engine::Ref<engine::Object>>> Groups() const;
  engine::Ref<UiEventBase> PageOf(const DB_Event& event) const;
  std::vector<const DB_Event*> ListedEvents() const;
  void ShowButtons(const std::vector<const DB_Event*>& events);
  void ShowPage(const DB_Event* event);
  void OnClickBtnLeft(std::string idEvent);
  void OnClickGiftCode() { OnClickBtnLeft(""); }

  std::vector<engine::Ref<EventLeftBtn>> listBtnLeftEvent;
  std::optional<std::string> chosen;  // an event's id, or an empty one for the gift codes
  engine::Ref<UIBase> curUi;
};
