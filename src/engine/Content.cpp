/*
 * Reads the content folder: raw text, JSON, and lists of paths. Records loaded by path are kept in
 * a shared store, and postponed loads wait in a queue that loadWaiting works off in order.
 * AuthoredReader turns faults in authored values into log lines, so that reading can go on. The
 * store and the queue belong to one run, but the folder is a plain global that stays as it was
 * set.
 */
#include "engine/Content.h"

#include <chrono>
#include <deque>
#include <fstream>
#include <map>
#include <nlohmann/json.hpp>
#include <sstream>

#include "engine/drawing/Display.h"
#include "engine/Guard.h"
#include "engine/Log.h"
#include "engine/PerRun.h"

namespace engine {

namespace {
// Background loads share each frame with the game. Without a window nobody waits for it, and a run must not depend on
// how fast the machine is, so all that waits is loaded.
constexpr auto LoadingTimeAFrame = std::chrono::milliseconds(4);

// `kept` is found by path alone, without the type, so a path must be asked for with the same type
// each time. `waiting` pairs a load with its asker, whose reference tells whether it still exists.
struct Loads {
  std::map<std::string, std::shared_ptr<void>, std::less<>> kept;
  std::deque<std::pair<Ref<Handled>, std::function<void()>>> waiting;
};
PerRun<Loads> loads;
std::filesystem::path contentFolder = "content";
}

void Content::setFolder(std::filesystem::path folder) {
  contentFolder = std::move(folder);
}
const std::filesystem::path& Content::folder() {
  return contentFolder;
}

// Opened as binary, so the bytes arrive as they stand in the file, line ends included.
std::optional<std::string> Content::text(std::string_view file, Missing missing) {
  std::ifstream stream(contentFolder / file, std::ios::binary);
  if (!stream) {
    if (missing == Missing::IsLogged) Log::warning("there is no file " + std::string(file) + " in the content");
    return std::nullopt;
  }
  std::ostringstream content;
  content << stream.rdbuf();
  return std::move(content).str();
}

std::optional<Json> Content::json(std::string_view path, Missing missing) {
  const std::string file = std::string(path) + ".json";
  const auto content = text(file, missing);
  if (!content) return std::nullopt;
  try {
    return parseJson(*content, file);
  } catch (const JsonError& error) {
    Log::error(error.what());
    return std::nullopt;
  }
}

std::vector<std::string> Content::list(std::string_view folder) {
  std::vector<std::string> paths;
  std::error_code error;
  // With an error code instead of an exception, a folder that can't be opened gives an empty list.
  for (const auto& entry : std::filesystem::directory_iterator(contentFolder / folder, error)) {
    if (entry.is_regular_file()) paths.push_back((std::filesystem::path(folder) / entry.path().stem()).string());
  }
  // The order of a directory walk is unspecified, hence the sorting. It also puts equal paths side
  // by side for unique: A.json and A.png both become A and are listed once.
  std::sort(paths.begin(), paths.end());
  paths.erase(std::unique(paths.begin(), paths.end()), paths.end());
  return paths;
}

std::shared_ptr<void> Content::shared(std::string_view path, const std::function<std::shared_ptr<void>()>& load) {
  if (const auto found = loads->kept.find(path); found != loads->kept.end()) return found->second;
  // No iterator into the map is held during the load, since it may load other paths and add to the
  // same map.
  std::shared_ptr<void> fresh = load();
  if (fresh) loads->kept.emplace(path, fresh);
  return fresh;
}

void Content::later(Handled& asker, std::function<void()> load) {
  loads->waiting.emplace_back(&asker, std::move(load));
}

void Content::loadWaiting() {
  const auto start = std::chrono::steady_clock::now();
  // The count is taken at the start, so loads that are added meanwhile wait for the next round.
  for (std::size_t count = loads->waiting.size(); count > 0; --count) {
    const auto [asker, load] = std::move(loads->waiting.front());
    // Taken out of the queue before it runs, because the load may queue others.
    loads->waiting.pop_front();
    if (asker) guarded(asker.get(), "a load", load);
    // The time is checked after a load, so even one that takes longer than 4 ms gets done and the
    // queue moves on.
    if (Display::hasWindow() && std::chrono::steady_clock::now() - start > LoadingTimeAFrame) return;
  }
}

void Content::AuthoredReader::unknownField(std::string_view name) {
  report("there is no field \"" + std::string(name) + "\"");
}

void Content::AuthoredReader::fieldFailed() {
  // Throws the current exception again to get at its message, so it must be called from inside a
  // catch block.
  try {
    throw;
  } catch (const std::exception& error) {
    report(error.what());
  }
}

void Content::AuthoredReader::report(std::string_view what) const {
  // Steps `guns`, `0`, `speed` in the file Tanks/A give "Tanks/A: guns.0.speed".
  std::string place = file_;
  for (const std::string& step : trail) place += (&step == &trail.front() ? ": " : ".") + step;
  Log::error(place + ": " + std::string(what));
}

}
