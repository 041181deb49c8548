/*
 * Keeps a flat JSON object of whole paths and their values, and reads it from the file anew for
 * each listen and each edit. Edits run inside change(), which turns an exception into an error
 * text; admit() is called there too, so a refusal leaves the file as it was. A push reaches the
 * listeners of exactly its path once it is written, while removals are gathered and not reported.
 */
#include "platform/local/LocalDatabase.h"

#include <nlohmann/json.hpp>

#include "engine/Files.h"
#include "engine/MainThreadQueue.h"
#include "engine/Text.h"
#include "platform/Device.h"

namespace engine {
namespace {

// Padding makes 42 into 000000000000042, so keys sort as text the way their times sort as numbers.
std::string keyFor(std::int64_t time) {
  return format("{0:d15}", time);
}

// The keys and values right below a path, in the order of their pushing.
std::vector<std::pair<std::string, Json>> childrenOf(const Json& values, const std::string& path) {
  std::vector<std::pair<std::string, Json>> children;
  for (const auto& [place, value] : values.items()) {
    // For the path "a/b" the last slash must stand at 3: "a/b/7" fits, but "a/bc/7" and the deeper
    // "a/b/c/7" don't.
    if (place.starts_with(path) && place.rfind('/') == path.size()) {
      children.emplace_back(place.substr(path.size() + 1), value);
    }
  }
  return children;
}

void eraseBelow(Json& values, const std::string& path) {
  const std::string below = path + "/";
  for (auto entry = values.begin(); entry != values.end();) {
    entry = entry.key() == path || entry.key().starts_with(below) ? values.erase(entry) : std::next(entry);
  }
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
    Files::keep(file_, writeJson(values));
    return "";
  } catch (const std::exception& error) {
    return error.what();
  }
}

void LocalDatabase::admit(const std::string& path) {
  if (allows_(path)) return;
  const std::string refusal = "Permission denied";
  // Those already listening hear of the refusal before they are dropped. A listener that listen()
  // is just adding isn't among them yet and gets the error from there.
  report(path, {.error = refusal});
  std::erase_if(listeners_, [&](const auto& listening) { return listening.second.first == path; });
  throw std::runtime_error(refusal);
}

void LocalDatabase::report(const std::string& path, const Report& report) const {
  // The loop runs over a copy, because a listener may call listen or stop while it is told.
  for (const auto& [number, listening] : std::map(listeners_)) {
    if (listening.first == path) listening.second(report);
  }
}

int LocalDatabase::listen(const std::string& path, const std::string& orderBy, Listener listener) {
  // Removals that still wait are written first, or the new listener would be told of children
  // already given up.
  removeWaiting();
  try {
    admit(path);
    auto children = childrenOf(read(), path);
    const auto field = [&](const auto& child) {
      // A child without the field counts as null, which sorts before numbers and texts. Equal ones
      // keep their order, as the sort is stable.
      return child.second.contains(orderBy) ? child.second.at(orderBy) : Json();
    };
    std::stable_sort(children.begin(), children.end(),
                     [&](const auto& a, const auto& b) { return field(a) < field(b); });
    for (const auto& [key, value] : children) listener({.key = key, .json = writeJson(value)});
  } catch (const std::exception& error) {
    listener({.error = error.what()});
    return ++lastListener_;
  }
  listeners_[++lastListener_] = {path, std::move(listener)};
  return lastListener_;
}

void LocalDatabase::push(const std::string& path, const std::string& json, Done done) {
  std::string key;
  const std::string error = change([&](Json& values) {
    admit(path);
    const auto before = childrenOf(values, path);
    // Keeps keys unique and rising even if the clock stands still or goes back: after key 500, a
    // push at 480 gets 501.
    const std::int64_t earliest = before.empty() ? 0 : std::stoll(before.back().first) + 1;
    key = keyFor(std::max<std::int64_t>(Device::current().now(), earliest));
    values[path + "/" + key] = parseJson(json, "message");
  });
  if (error.empty()) report(path, {.key = key, .json = json});
  done(error);
}

void LocalDatabase::remove(const std::string& path, Done done) {
  if (!removals_) {
    removals_ = std::make_shared<Removals>();
    // One job serves the whole batch. The weak pointer has expired if listen() has already written
    // the batch or the database is gone, and then `this` isn't touched.
    MainThreadQueue::shared().post([this, waiting = std::weak_ptr(removals_)] {
      if (!waiting.expired()) removeWaiting();
    });
  }
  removals_->emplace_back(path, std::move(done));
}

// Whoever may write at a path may remove its children, so the rule is asked once for all of one room.
void LocalDatabase::removeWaiting() {
  // The batch is taken out first, so a removal requested from a `done` starts a new one.
  const auto removals = std::exchange(removals_, nullptr);
  if (!removals) return;
  std::map<std::string, Removals> byParent;
  for (const auto& removal : *removals) byParent[removal.first.substr(0, removal.first.rfind('/'))].push_back(removal);
  for (const auto& [parent, children] : byParent) {
    const std::string error = change([&](Json& values) {
      admit(parent);
      for (const auto& [path, done] : children) eraseBelow(values, path);
    });
    for (const auto& [path, done] : children) done(error);
  }
}

}
