#pragma once

#include "records/DataTypeResource.h"

// A search for an opponent costs one ticket, and tickets grow back one by one.
namespace CommanderTickets {

constexpr DataTypeResource Ticket{RES_type::TicketPlayMode, 8};

int Held();
bool AreFull();
// Milliseconds until the next one grows back; 0 or less when it is due.
std::int64_t TimeToNext();

// Gives those that have grown back. Whether there were any.
bool Regenerate();
void Spend();

}
