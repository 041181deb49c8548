/*
 * Fills the popup of campaign milestones, pairing each chapter row of the pack manager with the
 * bundle at the same position in the pack's data. InitContent draws the rows, then the progress
 * bar, and on the first pass scrolls to a gift worth claiming. A free gift goes through Claim,
 * either at once or after a rewarded ad, while a bundle goes through the purchase of BasePack.
 * Both end in RefreshUI, so the state of a row is read anew from the manager and not kept here.
 */
#include "screens/packs/PackChapter.h"

#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/RewardedAd.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/MasterHelper.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/ScrollTo.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "screens/packs/GroupPack.h"
#include "sdk/analytics/LogServer.h"
#include "widgets/FillBar.h"
#include "widgets/resources/ListResUi.h"
#include "widgets/resources/ResUi.h"
#include "widgets/resources/VisualResUI.h"

DESCRIBE(PackChapterObj, engine::Component, txtChapter, gift1, btnClaim, btnClaimAds, objActive, noti, objDone,
         objLock1, listGiftPack, groupPack, animBuy, objDeactivePack, objBuyPackDone)
DESCRIBE(LevelPackChapter, engine::Component, txt, objDeactive)
DESCRIBE(PackChapter, BasePack, packPf, lvPf, holdPack, holdLv, imgFill)

void PackChapterObj::Init(const DB_PackChapter& dbChapter, GroupPackData giftPack, bool canClaim, int numOfPurchase) {
  const bool isActive = dbChapter.IsUnlocked(), isBought = numOfPurchase > 0;
  // Whole division: if a chapter had 10 levels, a required level of 25 would give chapter 2.
  const int chapter = dbChapter.levelRequire / ConfigStats::LEVEL_IN_CHAPTER;
  UIExtention::SetText(txtChapter, "chapter_x", chapter);

  gift1->Init(dbChapter.giftChapter);
  gift1->visual->bg->setAlpha(0);
  // Here canClaim only means that the gift has not been taken yet, so it is combined with
  // isActive. An unlocked row shows either the dot or the done sign, and a locked one shows the
  // lock.
  for (const auto& sign : {objActive, noti}) sign->setActive(isActive && canClaim);
  objDone->setActive(isActive && !canClaim);
  objLock1->setActive(!isActive);
  btnClaim->object().setActive(canClaim && !dbChapter.claimByAds);
  btnClaimAds->object().setActive(canClaim && dbChapter.claimByAds);
  // A locked row still shows its claim button, since that depends on canClaim alone, but it can't
  // be used.
  for (const auto& button : {btnClaim, btnClaimAds, groupPack->buyButton}) button->setUsable(isActive);

  listGiftPack->Init(giftPack.gifts);
  // giftPack is a copy, so "5" becomes "x5" for this drawing only. Writing to the pack's own data
  // would add another "x" at every refresh.
  if (!giftPack.xValue.empty()) giftPack.xValue.insert(0, "x");
  groupPack->InitGroupPack(giftPack);
  groupPack->object().setActive(!isBought);
  animBuy->switchOn(isActive && !isBought);
  objDeactivePack->setActive(!isActive);
  objBuyPackDone->setActive(isBought);
}

void PackChapter::InitContent() {
  const auto& all = iapManager->GetDBPackChapter();
  // Cut to the shorter of the two lists, so that i is valid in both: 8 rows with 6 bundles show 6
  // milestones.
  const auto rows = std::span(all).first(std::min(all.size(), data->groupData.size()));
  MasterHelper::InitListObj(rows.size(), packPf, listPack, holdPack, [&](PackChapterObj& shown, std::size_t i) {
    const DB_PackChapter& row = rows[i];
    const GroupPackData& bundle = data->groupData[i];
    shown.object().show();
    shown.Init(row, bundle, !iapManager->IsClaimPackChapter(row.idx), iapManager->GetNumOfPurchase(bundle.sku));
    // The widgets are kept in listPack, so clicks are bound on the first pass only. The handlers
    // refer to rows in the manager's table, which must therefore stay in place while the popup
    // lives. A bundle is drawn by position but bought by row.idx, so the two have to agree.
    if (isInit) return;
    BindClick(shown.btnClaim, this, [this, &row] { OnClickClaim(row); });
    BindClick(shown.btnClaimAds, this, [this, &row] { OnClickClaimAds(row); });
    BindClick(shown.groupPack->buyButton, this, [this, &row] { OnClickBuy(row.idx); });
  });
  InitProgress(rows);
  // Only the first pass scrolls, so a refresh after a claim leaves the list where the player had
  // it. The flag flips after InitProgress, which passes the old value to MoveBar.
  if (!std::exchange(isInit, true)) ScrollToGift(rows);
}

// To one that asks for no ad, if there is any: who never watches them leaves the others waiting for good.
void PackChapter::ScrollToGift(std::span<const DB_PackChapter> rows) {
  const bool isFree = std::ranges::any_of(
      rows, [this](const DB_PackChapter& row) { return !row.claimByAds && iapManager->CanClaimPackChapter(row); });
  // Rows that need an ad count as done while a free gift waits. With row 0 claimed, row 1 for an
  // ad and row 2 free to claim, the first one not done is row 2.
  ScrollPastDone(listPack, [&](std::size_t i) {
    return iapManager->IsClaimPackChapter(rows[i].idx) || (isFree && rows[i].claimByAds);
  });
}

void PackChapter::InitProgress(std::span<const DB_PackChapter> rows) {
  float curFill = 0;
  MasterHelper::InitListObj(rows.size(), lvPf, listLv, holdLv, [&](LevelPackChapter& marker, std::size_t i) {
    marker.object().show();
    UIExtention::SetValue(marker.txt, rows[i].levelRequire);
    marker.objDeactive->setActive(!rows[i].IsUnlocked());
    // The last unlocked row decides, and the bar counts milestones, not levels: with the first 3
    // of 5 unlocked it gets the share of 3 in 5. With none unlocked it stays at 0.
    if (rows[i].IsUnlocked()) curFill = ShareOf(static_cast<int>(i) + 1, engine::countOf(rows));
  });
  MoveBar(*imgFill, curFill, isInit);
}

// ---- The free gift

void PackChapter::OnClickClaim(const DB_PackChapter& row) {
  if (iapManager->CanClaimPackChapter(row) && !row.claimByAds) Claim(row);
}

void PackChapter::OnClickClaimAds(const DB_PackChapter& row) {
  if (!iapManager->CanClaimPackChapter(row) || !row.claimByAds) return;
  // The gift is handed out only in the callback.
  RewardedAd::Watch(this, LogServer::AdsFreeReward, [this, &row] { Claim(row); });
}

void PackChapter::Claim(const DB_PackChapter& row) {
  // Recorded before the gift is given and the screens are redrawn, so that the refreshes below
  // already find it taken.
  iapManager->SetClaimPackChapter(row.idx, true);
  DataManager::Instance()->ReceiveRes(ETypeReceiveGiftt::popup, LogServer::ChapterPackFree, {row.giftChapter});
  RefreshUI();
  UIManager::Instance()->RefreshUI();
}

// ---- The bundle

void PackChapter::OnClickBuy(int index) {
  const bool isBought = iapManager->GetNumOfPurchase(engine::at(data->groupData, index).sku) > 0;
  // Locked milestones and bundles already bought stop here, so each bundle is sold once.
  if (engine::at(iapManager->GetDBPackChapter(), index).IsUnlocked() && !isBought) BasePack::OnClickBuy(index);
}

PackOrder PackChapter::OrderOf(int index) const {
  PackOrder order = BasePack::OrderOf(index);
  // Counts from 1 for the log: index 2 ends in "chapter_3".
  order.reason = engine::format("{0}chapter_{1}", LogServer::BuyPack, index + 1);
  return order;
}
