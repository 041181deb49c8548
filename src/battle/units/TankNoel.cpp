/*
 * Gives an enemy's ticket to the level and then lets its balloon burst. InitDropTicket stores the
 * ticket, DropRes takes it out and starts IE_BallonBreak with the new count, and that coroutine
 * ends by sending the ticket flying from the balloon's last place.
 */
#include "battle/units/TankNoel.h"

#include "battle/attacks/Battlefield.h"
#include "battle/ground/SuspensionBridge.h"
#include "battle/units/ITicketTaker.h"
#include "engine/drawing/Particles.h"
#include "engine/physics/Body.h"
#include "engine/Random.h"

DESCRIBE(TankNoel, BaseEnemy, Ticket)

void TankNoel::InitDropTicket(std::optional<DataResource> ticket) {
  if (!Ticket) return;
  ticketDrop = std::move(ticket);
  Ticket->setActive(ticketDrop && ticketDrop->amount > 0);
}

// The ticket is the player's at once; the balloon is only the show.
void TankNoel::DropRes(engine::Vec2 place) {
  const auto level = ITicketTaker::Current();
  if (!ticketDrop || !level) return;
  // The exchange empties ticketDrop, so a second call grants nothing.
  start(IE_BallonBreak(place, level->OnreciveTicket(*std::exchange(ticketDrop, std::nullopt))));
}

engine::Routine TankNoel::IE_BallonBreak(engine::Vec2 posDrop, int dropTicket) {
  const auto tether = Ticket->getBelow<SuspensionBridge>();
  if (tether) tether->BreakLink(0);
  co_await engine::Seconds(engine::Random::shared().fraction(1.5f, 2));
  if (tether) {
    engine::Object& balloon = tether->anchorTopRight->object();
    posDrop = balloon.position();
    if (const auto burst = balloon.getBelow<engine::Particles>(engine::Inactive::Include)) {
      // Moved off the balloon first, or hiding the balloon would hide the burst with it.
      burst->object().setParent(&object());
      battlefield::play(burst);
    }
    balloon.hide();
  }
  Drop(posDrop, dropTicket);
}

void TankNoel::Drop(engine::Vec2 posDrop, int dropTicket) {
  // Looked up again because the level may have changed during the wait.
  if (const auto level = ITicketTaker::Current()) level->FlyTicket(posDrop, dropTicket);
}
