/*
 * Offers the premium track of the running pass and keeps the home button that leads to the pass.
 * Both ask FindEvent anew whenever they need the event and store no pointer to it, so they follow
 * a pass that ends or changes.
 */
#include "screens/events/BattlePassPremiumPack.h"

#include "data/Receipt.h"
#include "engine/Log.h"
#include "engine/Text.h"
#include "quests/events/EventManager.h"
#include "screens/events/EventWidgets.h"
#include "screens/events/UiBattlePass.h"
#include "sdk/analytics/LogServer.h"
#include "widgets/resources/ListResUi.h"

DESCRIBE(BattlePassPremiumPack, BasePack, listGiftFirst, listGiftVip, ske_preview)
DESCRIBE(BattlePassBtn, HomeButton, level)

namespace {

// Equal rewards are added up.
std::vector<DataResource> allOf(const DB_Event& event, EEventGiftName track) {
  Receipt all;
  for (const DB_EventGift& step : event.Steps(track)) all.Add({.gifts = step.data});
  return all.gifts;
}

}

bool BattlePassPremiumPack::IsOnOffer() const {
  const DB_Event* const event = UiBattlePass::FindEvent();
  return event && !EventManager::Instance()->IsUnlockVip(event->id);
}

void BattlePassPremiumPack::InitContent() try {
  const DB_Event& event = *UiBattlePass::FindEvent();
  listGiftFirst->Init(allOf(event, EEventGiftName::FirstVip));
  listGiftVip->Init(allOf(event, EEventGiftName::Vip));
  ske_preview->Show(event.preview);
} catch (const std::exception& error) {
  // If the gifts or the preview can't be filled in, the pack closes instead of staying half drawn.
  engine::Log::error(engine::format("CheckErr {0}", error.what()));
  Hide();
}

void BattlePassPremiumPack::OnClickBuy(int index) {
  // The pass may have ended or been unlocked since the pack was opened, so the offer is checked
  // again before the order is made.
  IsOnOffer() ? BasePack::OnClickBuy(index) : Hide();
}

PackOrder BattlePassPremiumPack::OrderOf(int index) const {
  const DB_Event& event = *UiBattlePass::FindEvent();
  std::vector<DataResource> rewards;
  // The order carries just the gifts that come at once; those of the Vip track still have to be
  // reached. Equal rewards stay separate here, unlike in allOf.
  for (const DB_EventGift& step : event.Steps(EEventGiftName::FirstVip))
    rewards.insert(rewards.end(), step.data.begin(), step.data.end());
  PackOrder order = PackOrder::Of(*data, index, rewards);
  order.reason = std::string(LogServer::BuyPack) + "Premium_battle_pass";
  order.idEvent = event.id;
  return order;
}

std::optional<std::int64_t> BattlePassPremiumPack::EndTime() const {
  const DB_Event* const event = UiBattlePass::FindEvent();
  return event ? std::optional(event->CloseTime()) : std::nullopt;
}

void BattlePassBtn::Refresh() {
  const DB_Event* const event = UiBattlePass::FindEvent();
  object().setActive(event);
  if (!event) return EventManager::Instance()->RequestNextPass();
  // The progress is raised before the level and the notice are read, so both already count the
  // first step. The event needs at least one step for front().
  EventManager::Instance()->RaiseProgress(*event, event->Steps().front().require);
  level->Init(*event, false);
  noti->setActive(EventManager::Instance()->HasNotiEvent(*event));
}
