#pragma once

#include "framework/ui/UIBase.h"
#include "records/tables/DB_Event.h"

namespace engine {
class Frame;
class Image;
class Label;
class Scroll;
}
class EventClock;
class EventPreview;
class ListResUi;
class PackBtn;

// A picture that stands for a resource's own.
struct GroupSpriteResReplaceIcon {
  DESCRIBED(GroupSpriteResReplaceIcon)
  DataTypeResource type;
  std::string icon;
};

// The reward of one level of the event pass, on its free or its premium track.
class GiftBattlePass : public engine::Component {
  DESCRIBED(GiftBattlePass)

  engine::Ref<engine::Button> btnClaim;
  engine::Ref<engine::Object> objClaim, objClaimed, objLocked;
  engine::Ref<ListResUi> listGift;
  std::string spBgReplace;                    // behind its rewards,
  std::vector<RES_type> listTypeDeReplaceBg;  // but for those whose own colour tells their rarity
  std::vector<GroupSpriteResReplaceIcon> listReplaceIcon;

  // A preview only shows the reward.
  void Init(const DB_Event& event, const DB_EventGift& gift, bool isPreview);
  void onCreated() override;

 private:
  void OnClickClaim();

  DB_EventGift data;
};

// One level of the event pass: its number between its two rewards.
class HoldGiftBattlePass : public engine::Component {
  DESCRIBED(HoldGiftBattlePass)

  engine::Ref<GiftBattlePass> giftFree, giftVip;
  engine::Ref<engine::Label> txtLevel;
  engine::Ref<engine::Object> objDeactive;  // dims the levels beyond the current one
  bool isPreview = false;

  void Init(const DB_Event& event, int level, bool isAhead);
};

// The level that the player works on, and his points within it.
class HeaderBattlePass : public engine::Component {
  DESCRIBED(HeaderBattlePass)

  engine::Ref<engine::Label> txtLevel, txtProgress;
  engine::Ref<engine::Image> imgFill;

  void Init(const DB_Event& event, bool isAnimated);
};

// A button that shows and hides an explanation.
class InforBattlePass : public engine::Component {
  DESCRIBED(InforBattlePass)

  engine::Ref<engine::Button> btnInfor;
  engine::Ref<engine::Object> objInfor;

  void onCreated() override;
  void onEnabled() override;
};

// The event pass: a free and a premium ladder of rewards, climbed with the points that daily quests give.
class UiBattlePass : public UIBase {
  DESCRIBED(UiBattlePass)

  engine::Ref<HoldGiftBattlePass> holdGiftPf, holdGiftPreview;  // the preview shows the last level
  engine::Ref<engine::Object> holdAllGift;
  engine::Ref<engine::Scroll> scrollRect;
  engine::Ref<engine::Frame> recProgress;  // the bar behind the levels' numbers
  engine::Ref<engine::Image> imgFillProgress;
  engine::Ref<HeaderBattlePass> header;
  engine::Ref<engine::Button> btnClaimAll, btnActivePremium, btnQuickPass;
  engine::Ref<engine::Frame> recQuickPass;
  engine::Ref<engine::Label> txtPriceQuickPass;
  engine::Vec2 offsetQuickPass;
  int priceQuickPass = 0;        // gems, for the missing points of the current level
  engine::Ref<PackBtn> btnPack;  // sells the tank at once
  engine::Ref<EventClock> txtTime;
  engine::Ref<EventPreview> ske_preview;
  engine::Ref<engine::Object> holdEvent, notEvent;
  engine::Ref<engine::Object> deInteracable;  // covers the screen while the row scrolls by itself

  // The running pass. Nothing too when it has no levels, or not a premium reward for each.
  static const DB_Event* FindEvent();

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;

 private:
  void initGift(const DB_Event& event);
  void initProgress(const DB_Event& event);
  void initOther(const DB_Event& event);
  void initQuickPass(const DB_Event& event);
  void ScrollTo(float x);
  void BlockInput(bool isBlocked);
  void OnClaimAll();
  void OnClickActivePremium();
  void OnClickQuickPass();

  std::vector<engine::Ref<HoldGiftBattlePass>> listGift;
  int curIdxGift = -1;  // the first level that isn't reached, else the last one
  bool isInit = false;  // later fillings move the bars
};
