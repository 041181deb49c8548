#include "platform/local/LocalDatabase.h"

#include <nlohmann/json.hpp>

#include "engine/Files.h"
#include "engine/Text.h"
#include "platform/Device.h"

namespace engine {
namespace {

std::string keyFor(std::int64_t time) {
  return format("{0:d15}", time);
}

// The keys and values right below a path, in the order of their pushing.
std::vector<std::pair<std::string, Json>> childrenOf(const Json& values, const std::string& path) {
  std::vector<std::pair<std::string, Json>> children;
  for (const auto& [place, value] : values.items()) {
    if (place.starts_with(path) && place.rfind('/') == path.size()) {
      children.emplace_back(place.substr(path.size() + 1), value);
    }
  }
  return children;
}

}

Json LocalDatabase::read() const {
  Json values = Json::object();
  Files::read(file_, [&](const std::string& text) { return (values = parseJson(text, "chat")).is_object(); });
  return values;
}

std::string LocalDatabase::change(const std::function<void(Json&)>& edit) const {
  try {
    Json values = read();
    edit(values);
    Files::write(file_, writeJson(values));
    return "";
  } catch (const std::exception& error) {
    return error.what();
  }
}

int LocalDatabase::listen(const std::string& path, const std::string& orderBy, Listener listener) {
  try {
    auto children = childrenOf(read(), path);
    const auto field = [&](const auto& child) {
      return child.second.contains(orderBy) ? child.second.at(orderBy) : Json();
    };
    std::stable_sort(children.begin(), children.end(),
                     [&](const auto& a, const auto& b) { return field(a) < field(b); });
    for (const auto& [key, value] : children) listener({.key = key, .json = writeJson(value)});
  } catch (const std::exception& error) {
    listener({.error = error.what()});
  }
  listeners_[++lastListener_] = {path, std::move(listener)};
  return lastListener_;
}

void LocalDatabase::push(const std::string& path, const std::string& json, Done done) {
  std::string key;
  const std::string error = change([&](Json& values) {
    const auto before = childrenOf(values, path);
    const std::int64_t earliest = before.empty() ? 0 : std::stoll(before.back().first) + 1;
    key = keyFor(std::max<std::int64_t>(Device::current().now(), earliest));
    values[path + "/" + key] = parseJson(json, "message");
  });
  if (error.empty()) {
    for (const auto& [number, listening] : std::map(listeners_)) {
      if (listening.first == path) listening.second({.key = key, .json = json});
    }
  }
  done(error);
}

void LocalDatabase::remove(const std::string& path, Done done) {
  done(change([&](Json& values) {
    for (auto entry = values.begin(); entry != values.end();) {
      const bool isMeant = entry.key() == path || entry.key().starts_with(path + "/");
      entry = isMeant ? values.erase(entry) : std::next(entry);
    }
  }));
}

}
