#pragma once

#include <vector>

#include "data/Receipt.h"
#include "records/DataResource.h"

// What the ship mode costs and pays: the day's free trip or a ticket, and a stone for each stage that was cleared.
namespace ShipTrips {

constexpr DataTypeResource Ticket{RES_type::TicketPlayMode, 10};

int Tickets();
// A battle has ended: takes the entry, keeps a best stage, and grants the stones, which it returns one by one.
std::vector<DataResource> End(int stages);
// So many trips without a battle, for a ticket each, as if each had reached the best stage.
Receipt Sweep(int trips);

}
