#pragma once

#include <vector>

#include "framework/ui/UIBase.h"

namespace engine {
class Image;
class Label;
}
class ListResUi;
struct DB_VipBonus;

// One perk of a VIP level in words.
class VipDesObj : public engine::Component {
  DESCRIBED(VipDesObj)

  engine::Ref<engine::Label> txtDes;

  void Init(const DB_VipBonus& perk);
};

// The player's VIP level and his way to the next; below it one level at a time, with its perks and its first gift.
class UiVip : public UIBase {
  DESCRIBED(UiVip)

  engine::Ref<engine::Image> imgVip, imgFill;
  engine::Ref<engine::Label> txtVip, txtProgress, txtDes;
  engine::Ref<engine::Button> btnBuyMore;

  engine::Ref<engine::Label> txtVipPerk;
  engine::Ref<VipDesObj> vipDesPf;  // the original, hidden
  engine::Ref<engine::Object> holdAllDes;
  engine::Ref<ListResUi> firstReceive;
  engine::Ref<engine::Button> btnClaim, btnBack, btnNext;
  std::vector<std::string> spBtnClaim;  // not claimable, claimable
  engine::Ref<engine::Object> notiClaim;
  engine::Ref<engine::Object> notiBack;  // a gift waits on an earlier page

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;

 private:
  void ShowEntry();
  void SetProgressFill(int cur, int max, bool isTween);
  void GoToEntry(int index);
  void OnClickClaim();

  int curVip = 0;  // the entry on screen, which describes level curVip + 1
  std::vector<engine::Ref<VipDesObj>> listDes;
};
