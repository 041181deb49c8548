/*
 * Fills the screen of the event pass from the running event and the points that EventManager holds
 * for it. A refresh finds the event, then lays out the row of levels, the long bar, the header and
 * the quick pass, in that order. Claims go to EventManager and are followed by a refresh of the
 * UI, so the widgets don't change their own state on a click. Levels count from 0 in the code and
 * from 1 on the labels. Two fields outlive a refresh: curIdxGift decides whether the row scrolls,
 * and isInit whether the bars move or jump.
 */
#include "screens/events/UiBattlePass.h"

#include "data/packs/AbsIAPManager.h"
#include "data/Wallet.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/interface/Scroll.h"
#include "engine/Log.h"
#include "engine/Text.h"
#include "framework/MasterHelper.h"
#include "framework/MGTime.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/NumberText.h"
#include "framework/ui/UIManager.h"
#include "quests/events/EventManager.h"
#include "screens/events/EventWidgets.h"
#include "screens/packs/PackBtn.h"
#include "sdk/analytics/LogBuyPack.h"
#include "sdk/analytics/LogServer.h"
#include "widgets/FillBar.h"
#include "widgets/resources/ListResUi.h"
#include "widgets/resources/ShowPrice.h"

DESCRIBE(GroupSpriteResReplaceIcon, void, type, icon)
DESCRIBE(GiftBattlePass, engine::Component, btnClaim, objClaim, objClaimed, objLocked, listGift, spBgReplace,
         listTypeDeReplaceBg, listReplaceIcon)
DESCRIBE(HoldGiftBattlePass, engine::Component, giftFree, giftVip, txtLevel, objDeactive, isPreview)
DESCRIBE(HeaderBattlePass, engine::Component, txtLevel, txtProgress, imgFill)
DESCRIBE(InforBattlePass, engine::Component, btnInfor, objInfor)
DESCRIBE(UiBattlePass, UIBase, holdGiftPf, holdGiftPreview, holdAllGift, scrollRect, recProgress, imgFillProgress,
         header, btnClaimAll, btnActivePremium, btnQuickPass, recQuickPass, txtPriceQuickPass, offsetQuickPass,
         priceQuickPass, btnPack, txtTime, ske_preview, holdEvent, notEvent, deInteracable)

namespace {

EventManager& events() {
  return *EventManager::Instance();
}

bool CanClaimAll(const DB_Event& event) {
  return !events().GetClaimable(event).empty();
}

}

// ---- Its widgets

void GiftBattlePass::onCreated() {
  BindClick(btnClaim, this, &GiftBattlePass::OnClickClaim);
}

void GiftBattlePass::OnClickClaim() {
  events().Claim({data});
  UIManager::Instance()->RefreshUI();
}

void GiftBattlePass::Init(const DB_Event& event, const DB_EventGift& gift, bool isPreview) {
  // A preview can't be claimed and doesn't show as claimed, but it does show the lock, which
  // ignores isPreview.
  const bool canClaim = !isPreview && events().CanClaim(event, gift);
  data = gift;
  // Backgrounds and icons are replaced in a copy, so `data`, which is sent when claiming, keeps
  // the gift as the event defines it.
  std::vector<DataResource> rewards = gift.data;
  for (DataResource& reward : rewards) {
    // The background goes by the resource's kind alone, while the icon below needs the full type
    // to match.
    if (std::ranges::count(listTypeDeReplaceBg, reward.type.resType) == 0) reward._bg = spBgReplace;
    const auto other = std::ranges::find(listReplaceIcon, reward.type, &GroupSpriteResReplaceIcon::type);
    if (other != listReplaceIcon.end()) reward._icon = other->icon;
  }
  listGift->Init(rewards);
  btnClaim->object().setActive(canClaim);
  objClaim->setActive(canClaim);
  objClaimed->setActive(!isPreview && events().IsClaim(gift));
  objLocked->setActive(gift.type == EEventGiftName::Vip && !events().IsUnlockVip(event.id));
}

void HoldGiftBattlePass::Init(const DB_Event& event, int level, bool isAhead) {
  object().show();
  txtLevel->setText(std::to_string(level + 1));
  objDeactive->setActive(isAhead);
  // Both tracks are read at the same index. FindEvent turns away a pass whose premium track is
  // shorter than the free one, so an index from the free steps fits both.
  giftFree->Init(event, engine::at(event.Steps(), level), isPreview);
  giftVip->Init(event, engine::at(event.Steps(EEventGiftName::Vip), level), isPreview);
}

void HeaderBattlePass::Init(const DB_Event& event, bool isAnimated) {
  const int points = events().GetProgress(event), level = event.NextStep(points);
  // Requirements count from the start of the pass, so the previous one is taken off. With steps at
  // 100 and 250, 130 points give level index 1, shown as 2, and 30 of 150. On the first level
  // nothing is taken off. Once all are reached the index stays on the last level and `have` can
  // exceed `need`: 300 points give 200 of 150.
  const int from = level > 0 ? engine::at(event.Steps(), level - 1).require : 0;
  const int need = engine::at(event.Steps(), level).require - from, have = points - from;
  txtLevel->setText(std::to_string(level + 1));
  txtProgress->setText(Reached(have, need));
  MoveBar(*imgFill, ShareOf(have, need), isAnimated);
}

void InforBattlePass::onCreated() {
  BindClick(btnInfor, this, [this] { objInfor->setActive(!objInfor->active()); });
}

// The explanation starts closed each time the widget is enabled, even if it was left open.
void InforBattlePass::onEnabled() {
  objInfor->hide();
}

// ---- The screen

const DB_Event* UiBattlePass::FindEvent() {
  const DB_Event* const event = events().GetEventData(EEventName::BattlePass, EEventPosition::BattlePassInMain);
  if (!event || event->Steps().empty()) return nullptr;
  // A longer premium track is accepted, but the row has one cell for each free step, so its
  // surplus isn't drawn there.
  return event->Steps(EEventGiftName::Vip).size() >= event->Steps().size() ? event : nullptr;
}

void UiBattlePass::Setup() {
  UIBase::Setup();
  BindClick(btnClaimAll, this, &UiBattlePass::OnClaimAll);
  BindClick(btnActivePremium, this, &UiBattlePass::OnClickActivePremium);
  BindClick(btnQuickPass, this, &UiBattlePass::OnClickQuickPass);
}

void UiBattlePass::Show(std::function<void()> onHideDone) {
  // OnClickActivePremium uses the pack manager without a check and relies on this line.
  if (!AbsIAPManager::Find()) return Hide();
  UIBase::Show(std::move(onHideDone));
  // No level has the index -1, so the first refresh of each showing sees a change and may scroll
  // to the current level.
  curIdxGift = -1;
  engine::tween::stop(*scrollRect);
  // A scroll that was cut short may not have reached its onComplete, which is what lifts the
  // cover.
  BlockInput(false);
  RefreshUI();
  RequestEventsForScreen();
}

// An exception from any step ends in the catch, which hides the pass and gives input back, since
// the step that failed may have come after a scroll began.
void UiBattlePass::RefreshUI() try {
  const DB_Event* const event = FindEvent();
  holdEvent->setActive(event);
  notEvent->setActive(!event);
  txtTime->Follow(event);
  if (!event) return ske_preview->ShowDefault();

  initGift(*event);
  initProgress(*event);
  initOther(*event);
  initQuickPass(*event);
  btnPack->Init();  // last, because its own lookup of events may end `event`
  // Set only after a complete filling: the first one puts the bars in place, and later ones move
  // them there.
  isInit = true;
} catch (const std::exception& error) {
  engine::Log::error(engine::format("CheckErr: Battle Pass in main: {0}", error.what()));
  holdEvent->hide();
  BlockInput(false);
}

void UiBattlePass::initGift(const DB_Event& event) {
  const int current = event.NextStep(events().GetProgress(event));
  MasterHelper::InitListObj(event.Steps().size(), holdGiftPf, listGift, holdAllGift,
                            [&](HoldGiftBattlePass& cell, std::size_t i) {
                              // The current level isn't dimmed. With current at 2, cells 0 to 2
                              // are lit and those from 3 on are dimmed.
                              cell.Init(event, static_cast<int>(i), std::cmp_greater(i, current));
                            });
}

void UiBattlePass::initProgress(const DB_Event& event) {
  const auto levels = static_cast<float>(event.Steps().size());
  recProgress->setWidth(holdGiftPf->object().get<engine::Frame>()->size().x * levels);
  // The fill is the share of the last level's points, not of the number of levels. With steps at
  // 100 and 400, 100 points fill a quarter of the bar though one level of two is done.
  MoveBar(*imgFillProgress, ShareOf(events().GetProgress(event), event.Steps().back().require), isInit);
}

void UiBattlePass::initOther(const DB_Event& event) {
  header->Init(event, isInit);
  btnClaimAll->object().setActive(CanClaimAll(event));
  btnActivePremium->object().setActive(!events().IsUnlockVip(event.id));
  ske_preview->Show(event.preview);
  // The last level is passed as not ahead, so the preview isn't dimmed however far away it is.
  holdGiftPreview->Init(event, engine::countOf(event.Steps()) - 1, false);
}

// The row follows the current level, but stays where it is while the player takes earlier rewards one by one.
void UiBattlePass::initQuickPass(const DB_Event& event) {
  const int points = events().GetProgress(event), current = event.NextStep(points);
  // The right edge of the current cell: with cells 200 wide and current at 3, x is 800.
  const float x = holdGiftPf->object().get<engine::Frame>()->size().x * static_cast<float>(current + 1);
  // When the last level is reached, NextStep stays on it and its requirement is met, so there is
  // nothing left to buy.
  recQuickPass->object().setActive(points < engine::at(event.Steps(), current).require);
  recQuickPass->object().moveToEnd();
  recQuickPass->setPosition(engine::Vec2{x, 0} + offsetQuickPass);
  ShowPrice(txtPriceQuickPass, Wallet::Gems(priceQuickPass));
  if (std::exchange(curIdxGift, current) != current) ScrollTo(x);
}

void UiBattlePass::ScrollTo(float x) {
  const float width = scrollRect->object().get<engine::Frame>()->size().x, from = scrollRect->offset().x;
  // Scrolls only towards later levels. In a view 1000 wide at offset 0, an x of 800 is left alone,
  // while 1400 moves the offset to 900, which puts x in the middle, or to the furthest offset if
  // that is less.
  if (x <= from + width) return;
  engine::tween::stop(*scrollRect);
  BlockInput(true);
  engine::tween::value(*scrollRect, from, std::min(x - width / 2, scrollRect->furthest().x), 0.5f, [this](float at) {
    scrollRect->setOffset({at, 0});
  }).onComplete([this] { BlockInput(false); });
}

// A finger that comes down while the row moves would meet another reward than the one that it meant.
void UiBattlePass::BlockInput(bool isBlocked) {
  deInteracable->setActive(isBlocked);
  scrollRect->switchOn(!isBlocked);
}

void UiBattlePass::OnClaimAll() {
  // The event is looked up anew instead of being kept from the last refresh, as a later lookup of
  // events can invalidate the pointer.
  if (const DB_Event* const event = FindEvent()) events().Claim(events().GetClaimable(*event));
  UIManager::Instance()->RefreshUI();
}

void UiBattlePass::OnClickActivePremium() {
  const auto packs = AbsIAPManager::Find();
  packs->SetTimeActive(PackType::BattlePassPack, MGTime::GetUtcTime());
  packs->ShowPopupPromo(PackType::BattlePassPack, LogBuyPack::BattlePass, false);
}

void UiBattlePass::OnClickQuickPass() {
  const DB_Event* const event = FindEvent();
  if (!event) return UIManager::Instance()->RefreshUI();
  const int points = events().GetProgress(*event), goal = engine::at(event->Steps(), event->NextStep(points)).require;
  // Nothing is paid when the last level is reached, even if the button is still on the screen.
  if (points >= goal) return;
  // The price is the same however few points are missing: from 130 or from 249, progress rises to
  // a goal of 250. The callback refers to locals of this method, so it has to run before the
  // method returns.
  Wallet::Pay(Wallet::Gems(priceQuickPass), LogServer::Event(EEventName::BattlePass),
              [&] { events().RaiseProgress(*event, goal); });
}
