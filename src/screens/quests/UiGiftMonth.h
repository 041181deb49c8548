#pragma once

#include "framework/ui/UIBase.h"
#include "records/tables/DB_Quest.h"

namespace engine {
class Frame;
class Image;
class Label;
}
class FigureUi;
class ResUi;

// One day of the month's login gift. A tank or a skin stands there in person.
class ObjGiftMonth : public engine::Component {
  DESCRIBED(ObjGiftMonth)

  engine::Ref<engine::Frame> rec;
  engine::Ref<engine::Button> btn;
  engine::Ref<ResUi> resUi;
  engine::Ref<engine::Object> objDeActive, objActive;  // a day that is past; the gift on offer
  engine::Ref<engine::Label> txtDay, txtSkinName;
  engine::Ref<FigureUi> ske;
  engine::Ref<engine::Image> bg, bgDay;
  std::vector<engine::Ref<engine::Object>> fx_Active;  // the glitter on the gift on offer: for a plain cell, a wide one

  void Init(const DB_GiftMonth& d);

 private:
  void ShowGift(const DataResource& gift);
  void ActiveFx(int idx, bool isActive);
  engine::Routine waitNdo(float seconds, std::function<void()> action);
};

// The calendar of the month's login gift. Pressing the gift on offer opens a panel beside it, which claims it plainly,
// or doubled for a rewarded ad.
class UiGiftMonth : public UIBase {
  DESCRIBED(UiGiftMonth)

  engine::Ref<engine::Label> txtTime;
  engine::Ref<ObjGiftMonth> giftPf;
  engine::Ref<engine::Object> holdAllGift;
  std::vector<engine::Ref<engine::Object>> rows;  // seven days each; the last one takes the rest
  engine::Ref<engine::Frame> tabClaimGift;        // holds on to the middle of its parent
  engine::Ref<engine::Button> btnClaim, btnClaimX2;
  engine::Ref<engine::Object> objArrowDown, objArrowUp;
  engine::Vec2 offsetUp, offsetDown;

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;
  void onFrame() override;

 private:
  void OnClickGift(int id);
  void OnClaimGift() { Claim(false); }
  void OnClaimX2Gift();
  void Claim(bool isDoubled);

  std::vector<engine::Ref<ObjGiftMonth>> listGift;
};
