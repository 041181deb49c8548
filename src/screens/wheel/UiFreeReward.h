#pragma once

#include "framework/ui/UIBase.h"

namespace engine {
class Image;
class Label;
}
class SpinPickerWheel;
class VisualResUI;
struct DataResourceRdAmount;
struct DB_SlotFreeReward;

// Opens the spin wheel, and has a red dot while a spin waits there.
class SpinBtn : public engine::Component {
  DESCRIBED(SpinBtn)

  engine::Ref<engine::Button> btn;
  engine::Ref<engine::Object> noti;

  void CheckNoti();
  void onCreated() override;
};

// A gift whose amount is still to be drawn.
class FreeRewardGift : public engine::Component {
  DESCRIBED(FreeRewardGift)

  engine::Ref<VisualResUI> visual;
  engine::Ref<engine::Label> txtValue;

  void Init(const DataResourceRdAmount& gift);
};

// One reward that is paid with rewarded ads.
class FreeRewardSlot : public engine::Component {
  DESCRIBED(FreeRewardSlot)

  engine::Ref<engine::Label> txtTitle, txtProgress, txtLimitAds, txtDes;
  engine::Ref<engine::Image> imgIconPreview, imgFill;
  engine::Ref<engine::Object> holdFill, holdGift, noti;
  engine::Ref<FreeRewardGift> giftPf;  // the original, hidden
  engine::Ref<engine::Button> btnAds;
  std::vector<std::string> spBtnAds;  // nothing is left today, something is

  void Init(int id);
  void onCreated() override;

 private:
  void ShowProgress(int progress, int require);
  void OnClickAds();

  int id = 0;
  int curProgress = 0;  // as last shown
  std::vector<engine::Ref<FreeRewardGift>> listGift;
};

// The main page of what costs nothing but a rewarded ad, and the way to the wheel.
class UiFreeReward : public UIBase {
  DESCRIBED(UiFreeReward)

  engine::Ref<SpinBtn> btnSpin;
  engine::Ref<SpinPickerWheel> wheel;  // a small copy, with what can be won now
  engine::Ref<FreeRewardSlot> slotPf;  // the original, hidden
  engine::Ref<engine::Object> holdSlot;
  engine::Ref<engine::Label> txtTime;

  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;
  void onStep() override;

 private:
  std::vector<engine::Ref<FreeRewardSlot>> listSlot;
};
