/*
 * Writes events, engine events and player properties to events.log in the player's folder, a line
 * for each. The constructor creates the folder before it opens the file, and opening empties what
 * an earlier run left there.
 */
#include "platform/local/LocalAnalytics.h"

#include <nlohmann/json.hpp>

#include "engine/Files.h"
#include "engine/Json.h"
#include "engine/MainThreadQueue.h"

namespace engine {

LocalAnalytics::LocalAnalytics() {
  std::error_code ignored;
  std::filesystem::create_directories(Files::folder(), ignored);
  file_.open(Files::folder() / "events.log");
}

void LocalAnalytics::prepare(std::function<void(bool ready)> answered) {
  // Readiness is the state of the file at this moment; the answer itself goes through the main
  // thread's queue.
  MainThreadQueue::shared().post([answered = std::move(answered), ready = file_.good()] { answered(ready); });
}

void LocalAnalytics::send(std::string_view event, const Parameters& parameters) {
  file_ << event;
  if (!parameters.empty()) {
    auto json = Json::object();
    for (const auto& [name, value] : parameters) {
      std::visit([&json, &name = name](const auto& plain) { json[name] = plain; }, value);
    }
    file_ << ' ' << writeJson(json);
  }
  // endl also flushes, so the line isn't lost in the stream's buffer if the game crashes next.
  file_ << std::endl;
}

void LocalAnalytics::sendToEngine(std::string_view event, const Parameters& parameters) {
  send("engine: " + std::string(event), parameters);
}

void LocalAnalytics::describePlayer(std::string_view property, std::string_view value) {
  file_ << property << " = " << value << std::endl;
}

}
