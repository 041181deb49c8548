#include "engine/Files.h"

#include <fcntl.h>
#include <unistd.h>

#include <cerrno>
#include <condition_variable>
#include <cstring>
#include <map>
#include <mutex>
#include <thread>

#include "engine/Log.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

fs::path defaultFolder() {
  const auto* home = std::getenv("HOME");
  const auto* data = std::getenv("XDG_DATA_HOME");
  // The desktop's rule: a relative path there is to be ignored.
  const auto base =
      data && fs::path(data).is_absolute() ? fs::path(data) : fs::path(home ? home : ".") / ".local/share";
  return base / "kettle-brigade";
}

fs::path& currentFolder() {
  static fs::path folder = defaultFolder();
  return folder;
}

fs::path hidden(const fs::path& file, const char* kind) {
  return file.parent_path() / ("." + file.filename().string() + kind);
}
fs::path previousOf(const fs::path& file) {
  return hidden(file, ".previous");
}

[[noreturn]] void fail(const char* action, const fs::path& file, int reason) {
  throw FileError("Can't " + std::string(action) + " " + file.string() + ": " + std::strerror(reason));
}

class Descriptor {
 public:
  Descriptor(const fs::path& file, int flags) : number(open(file.c_str(), flags | O_CLOEXEC, 0644)) {}
  ~Descriptor() { close(); }
  Descriptor(const Descriptor&) = delete;

  bool close() { return number < 0 || ::close(std::exchange(number, -1)) == 0; }

  int number;
};

bool writeAll(int descriptor, std::string_view content) {
  while (!content.empty()) {
    const auto count = ::write(descriptor, content.data(), content.size());
    if (count < 0 && errno == EINTR) continue;
    if (count < 0) return false;
    content.remove_prefix(count);
  }
  return true;
}

// Brings what was written to the disk, on a thread of its own: that can take longer than many frames.
class Flusher {
 public:
  ~Flusher() {
    finish();
    thread_.request_stop();
  }

  // Gives a fresh version its name. The one that it replaces is kept if it has reached the disk; else the one before
  // it stays, which has.
  void replace(const fs::path& file, const fs::path& fresh) {
    std::lock_guard lock(mutex_);
    const bool keep = !waiting_.contains(file);
    if (keep && rename(file.c_str(), previousOf(file).c_str()) != 0 && errno != ENOENT) fail("replace", file, errno);
    if (rename(fresh.c_str(), file.c_str()) != 0) fail("replace", file, errno);
    waiting_[file] = ++writes_;
    changed_.notify_all();
  }

  void finish() {
    std::unique_lock lock(mutex_);
    changed_.wait(lock, [&] { return waiting_.empty(); });
  }

 private:
  void run(std::stop_token stop) {
    std::unique_lock lock(mutex_);
    while (changed_.wait(lock, stop, [&] { return !waiting_.empty(); })) {
      for (const auto& [file, write] : std::map(waiting_)) {
        const Descriptor content(file, O_RDONLY), folder(file.parent_path(), O_RDONLY | O_DIRECTORY);
        lock.unlock();
        if (content.number >= 0 && fsync(content.number) != 0) Log::error("Can't flush " + file.string());
        fsync(folder.number);  // some network disks can't
        lock.lock();
        if (waiting_[file] == write) waiting_.erase(file);
      }
      changed_.notify_all();
    }
  }

  std::mutex mutex_;
  std::condition_variable_any changed_;
  std::map<fs::path, int> waiting_;  // each with the number of its last write
  int writes_ = 0;
  std::jthread thread_{[this](std::stop_token stop) { run(stop); }};
};

Flusher& flusher() {
  static Flusher instance;
  return instance;
}

std::optional<std::string> readVersion(const fs::path& file) {
  const Descriptor descriptor(file, O_RDONLY);
  if (descriptor.number < 0 && errno == ENOENT) return {};
  if (descriptor.number < 0) fail("read", file, errno);
  std::string content;
  char block[1 << 16];
  for (;;) {
    const auto count = ::read(descriptor.number, block, sizeof block);
    if (count < 0 && errno == EINTR) continue;
    if (count < 0) fail("read", file, errno);
    if (count == 0) return content;
    content.append(block, count);
  }
}

bool passes(const Files::Check& check, const fs::path& file, const std::string& content) {
  std::string reason;
  try {
    if (!check || check(content)) return true;
  } catch (const std::exception& error) {
    reason = std::string(": ") + error.what();
  }
  Log::error("The file " + file.string() + " is damaged" + reason);
  return false;
}

}

const fs::path& Files::folder() {
  return currentFolder();
}
void Files::setFolder(fs::path folder) {
  currentFolder() = std::move(folder);
}

void Files::write(const fs::path& file, std::string_view content) {
  const auto path = folder() / file, fresh = hidden(path, ".new");
  std::error_code error;
  fs::create_directories(path.parent_path(), error);
  if (error) fail("create", path.parent_path(), error.value());

  Descriptor descriptor(fresh, O_WRONLY | O_CREAT | O_TRUNC);
  if (descriptor.number < 0) fail("write", path, errno);
  if (!writeAll(descriptor.number, content) || !descriptor.close()) {
    const int reason = errno;
    unlink(fresh.c_str());
    fail("write", path, reason);
  }
  flusher().replace(path, fresh);
}

void Files::flush() {
  flusher().finish();
}

std::optional<std::string> Files::read(const fs::path& file, const Check& check) {
  const auto path = folder() / file;
  auto content = readVersion(path);
  if (content && passes(check, path, *content)) return content;
  // Out of the way, so that the next write doesn't put it in the place of the last whole version.
  if (content) rename(path.c_str(), hidden(path, ".damaged").c_str());

  auto previous = readVersion(previousOf(path));
  if (previous && passes(check, previousOf(path), *previous)) return previous;
  if (content || previous) throw FileError("No whole version of " + path.string() + " is left");
  return {};
}

bool Files::exists(const fs::path& file) {
  const auto path = folder() / file;
  return fs::exists(path) || fs::exists(previousOf(path));
}

void Files::remove(const fs::path& file) {
  const auto path = folder() / file;
  fs::remove(previousOf(path));
  fs::remove(path);
}

std::vector<std::string> Files::list(const fs::path& folder) {
  std::vector<std::string> names;
  std::error_code missing;
  for (const auto& entry : fs::directory_iterator(Files::folder() / folder, missing)) {
    if (auto name = entry.path().filename().string(); !name.starts_with('.')) names.push_back(std::move(name));
  }
  std::ranges::sort(names);
  return names;
}

}
