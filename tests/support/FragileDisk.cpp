/*
 * Keeps files in memory and records which sets of them a kill or a power cut could leave behind.
 * `now` holds the names a running game sees, `flushed` the names that outlive a cut, and both maps
 * point to shared File objects, so content flushed under a new name is flushed under the old one
 * too. Write, rename, remove and flush take the mutex, change this state and let
 * keepWhatACutWouldLeave store the outcomes, which leftBehind copies out. The private helpers lock
 * nothing and rely on the caller's lock.
 */
#include "support/FragileDisk.h"

#include <algorithm>

namespace fs = std::filesystem;

FragileDisk::FragileDisk(const Files& files) {
  for (const auto& [path, content] : files) now[path] = std::make_shared<File>(content, content);
  flushed = now;
  left = {files};
}

std::shared_ptr<FragileDisk> FragileDisk::with(const Files& files) {
  auto disk = std::make_shared<FragileDisk>(files);
  disk->isWatched = false;
  return disk;
}

FragileDisk::Files FragileDisk::filesIn(const Path& realFolder) {
  Files files;
  for (const auto& entry : fs::recursive_directory_iterator(realFolder)) {
    if (entry.is_regular_file()) files[entry.path()] = std::make_shared<const std::string>(*Disk().read(entry.path()));
  }
  return files;
}

std::vector<FragileDisk::Files> FragileDisk::leftBehind() {
  const std::lock_guard lock(mutex);
  return left;
}

std::optional<std::string> FragileDisk::read(const Path& file) {
  const std::lock_guard lock(mutex);
  return now.contains(file) ? std::optional(*now[file]->now) : std::nullopt;
}

bool FragileDisk::exists(const Path& file) {
  const std::lock_guard lock(mutex);
  return now.contains(file);
}

std::vector<std::string> FragileDisk::list(const Path& folder) {
  const std::lock_guard lock(mutex);
  std::vector<std::string> names;
  for (const auto& [path, file] : now) {
    if (Path(path).parent_path() == folder) names.push_back(Path(path).filename());
  }
  return names;
}

void FragileDisk::write(const Path& file, std::string_view content) {
  const std::lock_guard lock(mutex);
  auto& entry = now[file];
  if (!entry) entry = std::make_shared<File>();
  // A new string, not a change to the old one: stored outcomes share the old one, and a pointer
  // that differs from `flushed` marks the content as unflushed.
  entry->now = std::make_shared<const std::string>(content);
  keepWhatACutWouldLeave();
}

void FragileDisk::rename(const Path& from, const Path& to) {
  const std::lock_guard lock(mutex);
  now[to] = now.at(from);
  now.erase(from);
  keepWhatACutWouldLeave();
}

void FragileDisk::remove(const Path& file) {
  const std::lock_guard lock(mutex);
  if (now.erase(file) > 0) keepWhatACutWouldLeave();
}

void FragileDisk::flush(const Path& fileOrFolder) {
  const std::lock_guard lock(mutex);
  if (const auto file = now.find(fileOrFolder); file != now.end()) {
    file->second->flushed = file->second->now;
  } else {
    const auto isInside = [&](const auto& entry) { return Path(entry.first).parent_path() == fileOrFolder; };
    // The folder's names are replaced as a whole, so files removed or renamed away since its last
    // flush vanish from `flushed` as well.
    std::erase_if(flushed, isInside);
    std::ranges::copy_if(now, std::inserter(flushed, flushed.end()), isInside);
  }
  keepWhatACutWouldLeave();
}

void FragileDisk::keepWhatACutWouldLeave() {
  if (!isWatched) return;
  const auto nothing = std::make_shared<const std::string>();
  Files all, torn, onlyFlushed;
  for (const auto& [path, file] : now) {
    all[path] = file->now;
    // Of five unflushed bytes the first two are left.
    const auto half = std::make_shared<const std::string>(file->now->substr(0, file->now->size() / 2));
    torn[path] = file->flushed == file->now ? file->now : half;
  }
  // A name can be flushed before its content ever was, and then the file is found empty.
  for (const auto& [path, file] : flushed) onlyFlushed[path] = file->flushed ? file->flushed : nothing;
  for (Files* const files : {&all, &torn, &onlyFlushed}) keep(std::move(*files));
}

// An operation changes little, so it is enough to look at what the last one has left.
void FragileDisk::keep(Files files) {
  const auto last = left.end() - std::min<std::ptrdiff_t>(std::ssize(left), 3);
  if (std::find(last, left.end(), files) == left.end()) left.push_back(std::move(files));
}
