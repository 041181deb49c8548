/*
 * Shows the VIP level with the points towards the next, and below it one entry of the VIP table
 * with its perks and first gift. Entry i describes level i + 1, so an entry is reached when its
 * index is below the level. RefreshUI redraws the upper part and then calls ShowEntry for the
 * page; GoToEntry clamps the page and refreshes. Claiming marks the entry, hands out the gift and
 * refreshes through UIManager.
 */
#include "screens/ranks/UiVip.h"

#include "data/DataManager.h"
#include "data/ranks/VipManager.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/MasterHelper.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/NumberText.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "progression/drones/DroneManager.h"
#include "records/Clamped.h"
#include "sdk/analytics/LogServer.h"
#include "widgets/ButtonSprite.h"
#include "widgets/FillBar.h"
#include "widgets/resources/ListResUi.h"
#include "widgets/Shop.h"

DESCRIBE(VipDesObj, engine::Component, txtDes)
DESCRIBE(UiVip, UIBase, imgVip, imgFill, txtVip, txtProgress, txtDes, btnBuyMore, txtVipPerk, vipDesPf, holdAllDes,
         firstReceive, btnClaim, btnBack, btnNext, spBtnClaim, notiClaim, notiBack)

namespace {

VipManager& vips() {
  return *VipManager::Instance();
}

int level() {
  return vips().dataVip->vip;
}

// At level 2 the entries 0 and 1 are reached and entry 2 is not.
bool isClaimable(int entry) {
  return entry < level() && !vips().IsClaimFirst(entry);
}

// Starts one below the given entry, so the page itself doesn't count. Entries without a gift are
// passed over, as they have nothing to claim.
bool giftWaitsBefore(int entry) {
  while (--entry >= 0) {
    if (isClaimable(entry) && !engine::at(vips()._dbVip, entry).firstGift.empty()) return true;
  }
  return false;
}

// At level 2 this reads entry 2, which holds what level 3 requires. At the top level the index
// equals the size of the table, hence Clamped instead of a plain lookup.
int pointsOfNextLevel() {
  return Clamped(vips()._dbVip, level()).require;
}

}

void VipDesObj::Init(const DB_VipBonus& perk) {
  UIExtention::SetText(txtDes, perk.des, WithDecimals(engine::format("{0}{1}", perk.value, perk.isPercent ? "%" : "")));
}

void UiVip::Setup() {
  UIBase::Setup();
  BindClick(btnClaim, this, &UiVip::OnClickClaim);
  BindClick(btnBack, this, [this] { GoToEntry(curVip - 1); });
  BindClick(btnNext, this, [this] { GoToEntry(curVip + 1); });
  BindClick(btnBuyMore, this, [] { Shop::Visit(Shop::GoldAndGems); });
  // Puts the bar in place without a tween, so that later refreshes move it from there.
  SetProgressFill(vips().dataVip->pointVip, pointsOfNextLevel(), false);
}

void UiVip::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  // The level used as an index opens the page of the next level: at level 2, entry 2 for level 3.
  // At the top level the clamp leaves the last page.
  GoToEntry(level());
}

void UiVip::GoToEntry(int index) {
  curVip = std::clamp(index, 0, engine::countOf(vips()._dbVip) - 1);
  RefreshUI();
}

void UiVip::RefreshUI() {
  txtVip->setText(engine::format("VIP {0}", level()));
  UIExtention::SetSprite(imgVip, vips().GetIconVip(level()));
  SetProgressFill(vips().dataVip->pointVip, pointsOfNextLevel(), true);
  btnBuyMore->object().setActive(level() < engine::countOf(vips()._dbVip));
  ShowEntry();
}

void UiVip::ShowEntry() {
  const DB_Vip& entry = engine::at(vips()._dbVip, curVip);
  UIExtention::SetText(txtVipPerk, "vip_perk_x", curVip + 1);
  MasterHelper::InitListObj(entry.value.size(), vipDesPf, listDes, holdAllDes, [&](VipDesObj& line, std::size_t i) {
    line.object().show();
    line.Init(entry.value[i]);
  });
  // A copy, because the filter below is for display: until the claim it leaves out what IsSecond
  // picks, while OnClickClaim passes on the full firstGift.
  std::vector<DataResource> gifts = entry.firstGift;
  if (!vips().IsClaimFirst(curVip))
    std::erase_if(gifts, [](const DataResource& gift) { return DroneManager::Instance()->IsSecond(gift); });
  firstReceive->Init(gifts);
  btnClaim->object().setActive(!entry.firstGift.empty());
  SetButtonSprite(btnClaim, spBtnClaim, isClaimable(curVip));
  btnClaim->setUsable(isClaimable(curVip));
  // A page not yet reached also reads "claim"; what sets it apart is the button's picture and that
  // it can't be used.
  UIExtention::SetText(btnClaim->object().get<engine::Label>(), vips().IsClaimFirst(curVip) ? "vip_claimed" : "claim",
                       StateCapText::AllCap);
  notiClaim->setActive(isClaimable(curVip));
  btnBack->object().setActive(curVip > 0);
  notiBack->setActive(giftWaitsBefore(curVip));
  btnNext->object().setActive(curVip + 1 < engine::countOf(vips()._dbVip));
}

// At the top level points are still counted, but no text promises another level for them.
void UiVip::SetProgressFill(int cur, int max, bool isTween) {
  // With 30 of 100 points the text asks for 70 more. With 120 of 100 at the top level, the counter
  // is capped at 100 and the text is "max_vip".
  const bool hasNext = cur < max && level() < engine::countOf(vips()._dbVip);
  txtProgress->setText(Reached(std::min(cur, max), max));
  UIExtention::SetText(txtDes, hasNext ? "need_x_point_vip" : "max_vip", max - cur);
  MoveBar(*imgFill, ShareOf(cur, max), isTween);
}

void UiVip::OnClickClaim() {
  if (!isClaimable(curVip)) return;
  // Marked before the gift is given, so whatever redraws while it is handed over already finds the
  // entry claimed.
  vips().SetClaimFirst(curVip, true);
  DataManager::Instance()->ReceiveRes(ETypeReceiveGiftt::fixed_ui, LogServer::Vip,
                                      engine::at(vips()._dbVip, curVip).firstGift);
  UIManager::Instance()->RefreshUI();
}
