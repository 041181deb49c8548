#pragma once

#include "framework/ui/UIBase.h"
#include "screens/home/HomeButton.h"

namespace engine {
class Label;
}
class DamageTrack;
class EventClock;
class EventPreview;
class GiftWeek;
class Halloween;
class PackBtn;
class UiMinigame16Slot;

// The boss of the Halloween event, who can be fought twice a day for free and twice more for a rewarded ad.
class UIModeHalloween : public engine::Component {
  DESCRIBED(UIModeHalloween)

  engine::Ref<DamageTrack> track;
  engine::Ref<engine::Object> notActiveEvent;  // on the last day, which is for collecting
  engine::Ref<engine::Button> btPlay, btPlayAds;
  engine::Ref<engine::Label> txLimit, txLimitAds, txNameBoss;
  engine::Ref<engine::Object> goNotiBtPlay;
  engine::Ref<EventPreview> skeGra;

  void RefreshUI(const Halloween& festival);
  void onCreated() override;
  void onEnabled() override { isPlay = false; }

 private:
  void SetUpPlay(const Halloween& festival);
  void SetupSkeletonView(int progress);
  void PlayGameEvent(bool isForAd);

  bool isPlay = false;  // the curtain is closing
};

// The login gifts of the Halloween event.
class UiGift7DayHalloween : public engine::Component {
  DESCRIBED(UiGift7DayHalloween)

  engine::Ref<GiftWeek> week;
  engine::Ref<engine::Button> btClaim;
  std::string spBtOn, spBtOff;

  void RefreshUI(const Halloween& festival);
  void onCreated() override;
};

// A tab of the Halloween hub.
struct BtTapHalloween {
  DESCRIBED(BtTapHalloween)
  engine::Ref<engine::Button> bt;
  engine::Ref<engine::Object> obOn;  // marks it as chosen

  void SetStatusObOn(bool isOn) const;
};

// The Halloween event's hub: its boss, its board and its login gifts, each under a tab.
class UIHalloween : public UIBase {
  DESCRIBED(UIHalloween)

  BtTapHalloween btTapMode, btTapSpin, btTapDailygift;
  engine::Ref<engine::Object> notiMode, notiSpin, noti7Days;
  engine::Ref<UIModeHalloween> uIModeHalloween;
  engine::Ref<UiMinigame16Slot> uiMinigame12Slot;
  engine::Ref<UiGift7DayHalloween> uiGift7DayHalloween;
  engine::Ref<PackBtn> btnPack;  // sells the tank of the board's last cell
  engine::Ref<EventClock> txTime;
  engine::Ref<engine::Object> notEvent;

  enum class Tab { Mode, Board, Gifts };
  void Open(Tab index);
  void ClickHalloween() { Open(Tab::Mode); }
  void Click12Slot() { Open(Tab::Board); }
  void ClickGift7Days() { Open(Tab::Gifts); }

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;

 private:
  Tab tab = Tab::Mode;
};

// The pumpkin at home, which stands there during the event once the tutorial is over.
class BtEventHalloween : public HomeButton {
  DESCRIBED(BtEventHalloween)
  void Refresh() override;
};
