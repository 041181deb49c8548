/*
 * Extends the ticket counter of the top bar with its upper limit and, while tickets are missing,
 * with a countdown to the next one.
 */
#include "screens/commander/UITopPVPTicket.h"

#include "commander/CommanderTickets.h"
#include "data/modes/CommanderLevelConfig.h"
#include "engine/interface/Label.h"
#include "framework/ui/TimeLeft.h"

DESCRIBE(UITopPVPTicketModifier, engine::Component)
DESCRIBE(UITopPVPTicketTimer, engine::Component, txtTimeRefreshTicket)

std::string UITopPVPTicketModifier::ModifyText(const std::string& modifiedText) const {
  return modifiedText + "/" + std::to_string(CommanderLevelConfig::Current().maxTicketCount);
}

void UITopPVPTicketTimer::onFrame() {
  // The label is switched by the count alone, so it comes back as soon as a ticket is spent.
  txtTimeRefreshTicket->object().setActive(!CommanderTickets::AreFull());
  txtTimeRefreshTicket->setText(TimeLeft::Tournament(CommanderTickets::TimeToNext()));
}
