/*
 * Carries an optional ticket and, on death, books it with the current ticket-taking level and lets
 * it fly there from the obstacle's position.
 */
#include "battle/obstacles/GiftObstacles.h"

#include "battle/units/ITicketTaker.h"

DESCRIBE(GiftObstacles, BaseObstacles, Ticket, ticketDrop)

void GiftObstacles::InitDropTicket(const std::optional<DataResource>& ticket) {
  if (!Ticket) return;
  ticketDrop = ticket;
  Ticket->setActive(ticket && ticket->amount > 0);
}

void GiftObstacles::Death(bool destroyOnDeath, int stateDeath) {
  BaseObstacles::Death(destroyOnDeath, stateDeath);
  DropRes(object().position());
}

void GiftObstacles::DropRes(engine::Vec2 posDrop) {
  const auto level = ITicketTaker::Current();
  // Outside a level that takes tickets nothing is dropped.
  if (ticketDrop && level) level->FlyTicket(posDrop, level->OnreciveTicket(*ticketDrop));
}
