#pragma once

#include "engine/Handle.h"
#include "engine/Vector.h"

struct DataResource;

// A level in which enemies and parcels carry event tickets.
class ITicketTaker {
 public:
  virtual ~ITicketTaker() = default;
  // The running level, if it is one of these.
  static engine::Ref<ITicketTaker> Current();

  // Grants the ticket, and answers how many this battle has brought so far.
  virtual int OnreciveTicket(const DataResource& ticketDrop) = 0;
  // A ticket jumps from a place in the world to the display's counter, which then shows `count`.
  virtual void FlyTicket(engine::Vec2 posDrop, int count) = 0;
};
