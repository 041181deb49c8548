#pragma once

#include <filesystem>
#include <string>

#include "platform/Http.h"

namespace server {

// Stands in for the server of our own event log. It confirms each event and writes it into a file, as its kind and its
// JSON on one line.
class EventLog {
 public:
  explicit EventLog(const std::filesystem::path& folder);

  // An event that is meant for a real host isn't taken: it waits with the game until that can be reached.
  static bool IsFor(const std::string& url);
  std::string Take(const engine::HttpRequest& http) const;

 private:
  std::filesystem::path file;
};

}
