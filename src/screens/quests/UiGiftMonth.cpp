/*
 * Fills a calendar of login gifts and claims the one on offer. RefreshUI fills a cell for each day
 * in QuestManager's table, and the cell works out its look from the current day and whether a gift
 * is still waiting. A press goes to OnClickGift, which places the claim panel, and a button there
 * leads to Claim, which refreshes the UI. A day's id also serves as its index in the table and in
 * listGift, so the two must agree.
 */
#include "screens/quests/UiGiftMonth.h"

#include "data/DataManager.h"
#include "data/RewardedAd.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/Log.h"
#include "engine/Text.h"
#include "framework/MasterHelper.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Localized.h"
#include "framework/ui/TimeLeft.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "quests/tasks/QuestManager.h"
#include "sdk/analytics/LogServer.h"
#include "widgets/resources/ResUi.h"
#include "widgets/tanks/FigureUi.h"

DESCRIBE(ObjGiftMonth, engine::Component, rec, btn, resUi, objDeActive, objActive, txtDay, txtSkinName, ske, bg, bgDay,
         fx_Active)
DESCRIBE(UiGiftMonth, UIBase, txtTime, giftPf, holdAllGift, rows, tabClaimGift, btnClaim, btnClaimX2, objArrowDown,
         objArrowUp, offsetUp, offsetDown)

namespace {

constexpr int DaysInARow = 7;

bool isFigure(const DataResource& gift) {
  return gift.type.resType == RES_type::Char_Player || DataTypeResource::IsSkinUnit(gift.type);
}

}

void ObjGiftMonth::Init(const DB_GiftMonth& d) {
  constexpr float Side = 180;
  const QuestManager& quests = *QuestManager::Instance();
  const int today = quests.GetCurIdGiftMonth();
  const bool isOnOffer = d.id == today && quests.HasNotiGiftMonth();
  object().show();
  rec->setSize({d.isSpecial ? 2 * Side : Side, Side});
  objActive->setActive(isOnOffer);
  // Assigning replaces the old keys, so a cell that is no longer on offer loses Return.
  btn->keys.assign(isOnOffer ? 1 : 0, "Return");
  // With today at 4, days 0 to 3 are marked as past, day 4 joins them once it is claimed, and day
  // 5 is left unmarked.
  objDeActive->setActive(d.id <= today && !isOnOffer);
  txtDay->setText(Localized("Day_x", d.id + 1));
  UIExtention::SetSprite(bg, d.bg);
  UIExtention::SetSprite(bgDay, d.bgDay);
  ShowGift(d.gift);
  constexpr float UntilLaidOut = 0.1f;  // seconds
  // A wait left from an earlier Init would otherwise light the glitter on a cell that is no longer
  // on offer.
  stopRoutines();
  if (!isOnOffer) return ActiveFx(0, false);
  if (enabled()) start(waitNdo(UntilLaidOut, [this, isWide = d.isSpecial] { ActiveFx(isWide, true); }));
}

void ObjGiftMonth::ActiveFx(int idx, bool isActive) {
  for (int i = 0; i < engine::countOf(fx_Active); ++i) fx_Active[i]->setActive(isActive && i == idx);
}

// The action is taken by value, so the routine holds its own copy through the wait. A reference
// could outlive the caller's temporary.
engine::Routine ObjGiftMonth::waitNdo(float seconds, std::function<void()> action) {
  co_await engine::Seconds(seconds);
  action();
}

// The try covers the whole body: if drawing the gift throws, the handler hides the figure and the
// name and shows the gift as a plain resource.
void ObjGiftMonth::ShowGift(const DataResource& gift) try {
  const bool isSkin = DataTypeResource::IsSkinUnit(gift.type);
  resUi->object().setActive(!isFigure(gift));
  ske->object().setActive(isFigure(gift));
  txtSkinName->object().setActive(isSkin);
  if (!isFigure(gift)) return resUi->Init(gift);

  const int skin = gift.type.SkinNumber();
  // The gift's id is taken as the tank's, for a skin as well as for a tank; SkinNumber tells the
  // paint.
  const DataTypeResource tank{RES_type::Char_Player, gift.type.id};
  ske->ShowTank(tank, skin);
  if (const DB_SkinUnit* const paint = DataManager::Instance()->dbCharacter().GetDbSkin(tank, skin))
    txtSkinName->setText(LocalizedName(paint->skinName));
} catch (const std::exception&) {
  engine::Log::error("CheckErr Daily Gift Exception");
  ske->object().hide();
  txtSkinName->object().hide();
  resUi->object().show();
  resUi->Init(gift);
}

void UiGiftMonth::Setup() {
  UIBase::Setup();
  BindClick(btnClaim, this, &UiGiftMonth::OnClaimGift);
  BindClick(btnClaimX2, this, &UiGiftMonth::OnClaimX2Gift);
}

void UiGiftMonth::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  tabClaimGift->object().hide();
  RefreshUI();
}

void UiGiftMonth::RefreshUI() {
  const std::vector<DB_GiftMonth>& days = QuestManager::Instance()->_dataGiftMonth;
  // Taken before the list grows, so cells from this index on are new. They alone get a parent row
  // and a click handler; binding on each refresh would make one press count several times.
  const std::size_t wired = listGift.size();
  MasterHelper::InitListObj(days.size(), giftPf, listGift, holdAllGift, [&](ObjGiftMonth& cell, std::size_t i) {
    if (i >= wired) {
      // Day index 20 goes to row 2 and 21 to row 3. With four rows, index 28 would give 4 and is
      // held at 3. There must be at least one row, or size() - 1 wraps around.
      cell.object().setParent(rows[std::min(rows.size() - 1, i / DaysInARow)].get(), engine::Place::KeepLocal);
      BindClick(cell.btn, this, [this, id = days[i].id] { OnClickGift(id); });
    }
    cell.Init(days[i]);
  });
}

void UiGiftMonth::onFrame() {
  const std::int64_t left = QuestManager::Instance()->GetTimeLeftGiftMonth();
  txtTime->setText(Localized("Time_remain_x", TimeLeft::Clock(left)));
  if (left > 0) return;
  Hide();
  UIManager::Instance()->RefreshUI();
}

// The panel opens below a day of the first three rows, and above a later one.
void UiGiftMonth::OnClickGift(int id) {
  const QuestManager& quests = *QuestManager::Instance();
  if (id != quests.GetCurIdGiftMonth() || !quests.HasNotiGiftMonth()) return;
  const bool isAbove = id >= 3 * DaysInARow;
  const engine::Frame &cell = *engine::at(listGift, id)->rec, &parent = *tabClaimGift->parent();
  // The panel's position counts from its parent's middle, so the cell's centre goes through screen
  // space into the parent and loses the parent's centre: (300, 200) under a centre of (500, 400)
  // gives (-200, -200).
  const engine::Vec2 middle = parent.fromScreen(cell.toScreen(cell.rect().center())) - parent.rect().center();
  tabClaimGift->object().show();
  tabClaimGift->setPosition(middle + (isAbove ? offsetUp : offsetDown));
  objArrowDown->setActive(isAbove);
  objArrowUp->setActive(!isAbove);
  // A tank or a skin can't be owned twice, so no ad is offered to double it.
  btnClaimX2->object().setActive(!isFigure(engine::at(quests._dataGiftMonth, id).gift));
}

void UiGiftMonth::OnClaimX2Gift() {
  RewardedAd::Watch(this, LogServer::AdsGiftMonth, [this] { Claim(true); });
}

void UiGiftMonth::Claim(bool isDoubled) {
  // The claim comes before the refresh, so that the cells read the new state.
  QuestManager::Instance()->ClaimGiftMonth(isDoubled);
  tabClaimGift->object().hide();
  UIManager::Instance()->RefreshUI();
}
