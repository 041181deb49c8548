#include "server/EventLog.h"

#include <fstream>

#include "engine/Files.h"
#include "engine/Preferences.h"
#include "server/Request.h"

namespace server {

namespace {

std::string address() {
  return engine::Preferences::shared().readText("mem_url_log", "") + "/";
}

}

EventLog::EventLog(const std::filesystem::path& folder) : file(engine::Files::folder() / folder / "events.log") {}

bool EventLog::IsFor(const std::string& url) {
  return url.starts_with(address()) && engine::isPlaceholder(address());
}

// Nothing depends on the file, so it begins anew when it has grown large, and a line that can't be written is lost.
std::string EventLog::Take(const engine::HttpRequest& http) const {
  constexpr std::uintmax_t Largest = 1'000'000;  // bytes
  const std::string kind = Request::From(http.url.substr(address().size()), "", 0).path;
  std::error_code ignored;
  std::filesystem::create_directories(file.parent_path(), ignored);
  const bool goesOn = std::filesystem::file_size(file, ignored) < Largest;
  std::ofstream(file, goesOn ? std::ios::app : std::ios::trunc)
      << kind << ' ' << percentDecoded(http.body ? http.body->bytes : "") << '\n';
  return R"({"status":1})";
}

}
