#pragma once

#include <optional>

#include "records/tables/DB_Event.h"

// Starts events without the server. Four positions have a window of their own: from Monday, the whole month, from the
// 8th and from the 22nd. A local event's id tells its start and its template: "Local_1704067200000_harvest".
namespace EventCalendar {

bool IsLocal(const DB_Event& event);

// The events of the group whose turn it is. None outside the position's window.
std::vector<DB_Event> Start(const WrapGroupDB_Event& groups, std::int64_t now);

// The event that was started under this id, here or on another device, whether or not it runs now. Nothing
// for any other id.
std::optional<DB_Event> Recall(const std::vector<std::shared_ptr<WrapGroupDB_Event>>& all, const std::string& id);

}
