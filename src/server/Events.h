#pragma once

#include "server/Ledger.h"

namespace server {

// The events that no calendar of the game's own starts, as Server/Events plans them.
class Events {
 public:
  Events(const std::filesystem::path& folder, Routes& routes);

 private:
  std::string List(const Request& request);

  Ledger<engine::OrderedMap<std::string, std::int64_t>> firstSeenByUserId;
};

}
