/*
 * Turns the entries of a JSON content file into texts by key and hands them over through the main
 * thread's queue.
 */
#include "platform/local/LocalRemoteConfig.h"

#include <nlohmann/json.hpp>

#include "engine/Content.h"
#include "engine/Json.h"
#include "engine/MainThreadQueue.h"

namespace engine {

void LocalRemoteConfig::fetch(std::function<void(std::optional<Values>)> answered) {
  const Json file = Content::json("remote", Missing::IsFine).value_or(Json::object());
  Values values;
  for (const auto& [key, value] : file.items()) {
    // A string goes without its quotes; other values become their JSON text, so true arrives as
    // "true".
    values[key] = value.is_string() ? value.get<std::string>() : writeJson(value);
  }
  MainThreadQueue::shared().post([answered = std::move(answered), values = std::move(values)] { answered(values); });
}

}
