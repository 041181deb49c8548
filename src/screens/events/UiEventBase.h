#pragma once

#include "framework/ui/UIBase.h"
#include "records/enums/Events.h"

namespace engine {
class Image;
class Label;
}
class EventClock;
class EventPreview;
class GiftEventList;
struct DB_Event;

// The page of one kind of event. It stands inside a screen, which shows, refreshes and hides it.
class UiEventBase : public UIBase {
  DESCRIBED(UiEventBase)

  EEventName eventName = EEventName::Fill;
  engine::Ref<EventClock> txtTime;
  engine::Ref<EventPreview> ske_preview;

  using UIBase::Show;
  void Show(std::function<void()> onHideDone, std::string id);

 protected:
  std::string id;  // of the event on view
};

// The page of items that battles drop: what has been collected, what it brings, and a rewarded ad for more drops.
class UiEventCollection : public UiEventBase {
  DESCRIBED(UiEventCollection)

  engine::Ref<engine::Label> txtTitle, txtDes, txtProgress, txtLimit;
  std::string keyTitle, keyDes;  // for an event without texts of its own
  engine::Ref<engine::Image> iconCollection;
  engine::Ref<GiftEventList> listGift;
  engine::Ref<engine::Object> objStock;    // a picture in the room that a short list leaves
  engine::Ref<engine::Object> objNoDrops;  // a line in the ad's place while battles drop nothing
  engine::Ref<engine::Button> btnWatchAds;
  engine::Ref<engine::Label> txtWatchAds, txtTimeAds;  // the offer; the bonus that runs

  void Setup() override;
  void RefreshUI() override;
  void onFrame() override { RefreshAds(); }

 private:
  void ShowGifts(const DB_Event& event);
  void RefreshAds();
  void OnClickAds();
};

// Items are spent on rewards.
class UiEventExchange : public UiEventCollection {
  DESCRIBED(UiEventExchange)
};

// Rewards open as the items add up.
class UiEventFill : public UiEventCollection {
  DESCRIBED(UiEventFill)
};
