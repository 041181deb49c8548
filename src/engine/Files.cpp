#include "engine/Files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <condition_variable>
#include <cstring>
#include <map>
#include <mutex>
#include <sstream>
#include <thread>

#include "engine/Log.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

fs::path defaultFolder() {
  const auto* home = std::getenv("HOME");
  const auto* data = std::getenv("XDG_DATA_HOME");
  // The XDG rule: a relative path in that variable is ignored.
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
fs::path freshOf(const fs::path& file) {
  return hidden(file, ".new");
}
fs::path checksumOf(const fs::path& version) {
  return hidden(version, ".sum");
}
// Names the files of a save whose new versions are all written and are now being given their names.
fs::path journal() {
  return currentFolder() / ".saving";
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

void writePlainly(const fs::path& file, std::string_view content) {
  Descriptor descriptor(file, O_WRONLY | O_CREAT | O_TRUNC);
  if (descriptor.number < 0) fail("write", file, errno);
  if (writeAll(descriptor.number, content) && descriptor.close()) return;
  const int reason = errno;
  unlink(file.c_str());
  fail("write", file, reason);
}

// FNV-1a, written twice: a checksum that is damaged itself must not condemn a whole file.
std::string checksum(std::string_view content) {
  std::uint64_t sum = 0xcbf29ce484222325;
  for (const unsigned char byte : content) sum = (sum ^ byte) * 0x100000001b3;
  const std::string line = std::to_string(sum) + '\n';
  return line + line;
}

// A version and its checksum move together. Killed halfway, the version is left without one, never with another's.
bool moveVersion(const fs::path& from, const fs::path& to) {
  if (access(from.c_str(), F_OK) != 0) return errno == ENOENT;
  unlink(checksumOf(to).c_str());
  if (rename(from.c_str(), to.c_str()) != 0) return false;
  rename(checksumOf(from).c_str(), checksumOf(to).c_str());
  return true;
}

// Brings what was written to the disk, on a thread of its own: that can take longer than many frames.
class Flusher {
 public:
  ~Flusher() { finish(); }

  // Renames a freshly written file into place. The version that it replaces becomes the backup if it has reached the
  // disk; otherwise the older backup stays.
  void replace(const fs::path& file) {
    std::lock_guard lock(mutex_);
    const bool keep = !waiting_.contains(file);
    if (keep && !moveVersion(file, previousOf(file))) fail("replace", file, errno);
    if (!moveVersion(freshOf(file), file)) fail("replace", file, errno);
    waiting_[file] = ++writes_;
    if (!thread_.joinable()) thread_ = std::jthread([this](std::stop_token stop) { run(stop); });
    changed_.notify_all();
  }

  // The thread ends too, and the next write starts another. A process that is forked in between inherits no held lock.
  void finish() {
    std::unique_lock lock(mutex_);
    changed_.wait(lock, [&] { return waiting_.empty(); });
    const std::jthread ending = std::move(thread_);
    lock.unlock();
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
  std::jthread thread_;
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

bool fitsChecksum(const fs::path& file, const std::string& content) {
  std::string kept;
  try {
    kept = readVersion(checksumOf(file)).value_or("");
  } catch (const FileError&) {  // as good as none
  }
  const std::size_t half = kept.size() / 2;
  const bool isUsable = half > 0 && kept.substr(0, half) == kept.substr(half) && kept.ends_with('\n');
  return !isUsable || kept == checksum(content);
}

// One version of a file, as it was found.
struct Version {
  enum class State { Missing, Whole, Damaged, Unreadable };
  State state = State::Missing;
  std::string content;
};

Version examine(const fs::path& file, const Files::Check& check) {
  std::optional<std::string> content;
  try {
    content = readVersion(file);
  } catch (const FileError& error) {
    Log::error(error.what());
    return {Version::State::Unreadable, {}};
  }
  if (!content) return {};
  std::string reason;
  try {
    if (!fitsChecksum(file, *content)) throw FileError("it doesn't fit its checksum");
    if (!check || check(*content)) return {Version::State::Whole, std::move(*content)};
  } catch (const std::exception& error) {
    reason = std::string(": ") + error.what();
  }
  Log::error("The file " + file.string() + " is damaged" + reason);
  return {Version::State::Damaged, {}};
}

void writeFresh(const fs::path& file, std::string_view content) {
  std::error_code error;
  fs::create_directories(file.parent_path(), error);
  if (error) fail("create", file.parent_path(), error.value());
  unlink(checksumOf(freshOf(file)).c_str());
  writePlainly(freshOf(file), content);
}

// The journal has a line a file: "+name" takes its fresh version, "-name" is removed. It may be followed twice.
void follow(const std::string& steps) {
  std::istringstream lines(steps);
  for (std::string line; std::getline(lines, line);) {
    if (line.size() < 2) continue;
    const fs::path file = currentFolder() / line.substr(1);
    if (line[0] == '-') Files::remove(file);
    if (line[0] == '+' && fs::exists(freshOf(file))) flusher().replace(file);
  }
}

void finishInterruptedSave() {
  if (access(journal().c_str(), F_OK) != 0) return;
  follow(readVersion(journal()).value_or(""));
  unlink(journal().c_str());
}

}

const fs::path& Files::folder() {
  return currentFolder();
}
void Files::setFolder(fs::path folder) {
  currentFolder() = std::move(folder);
}

// Where the folder can't be locked at all, the game runs: its saves will say what is wrong.
bool Files::claimFolder() {
  static std::optional<Descriptor> claim;
  std::error_code ignored;
  fs::create_directories(folder(), ignored);
  claim.emplace(folder(), O_RDONLY | O_DIRECTORY);
  return flock(claim->number, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;
}

void Files::write(const fs::path& file, std::string_view content) {
  writeFresh(folder() / file, content);
  flusher().replace(folder() / file);
}

void Files::save(const Changes& changes) {
  finishInterruptedSave();
  std::string steps;
  for (const auto& [name, content] : changes) {
    steps += (content ? '+' : '-') + name + '\n';
    if (!content) continue;
    writeFresh(folder() / name, *content);
    writePlainly(checksumOf(freshOf(folder() / name)), checksum(*content));
  }
  if (changes.size() < 2) return follow(steps);
  writeFresh(journal(), steps);
  if (rename(freshOf(journal()).c_str(), journal().c_str()) != 0) fail("write", journal(), errno);
  finishInterruptedSave();
}

void Files::flush() {
  flusher().finish();
}

std::optional<std::string> Files::read(const fs::path& file, const Check& check) {
  using enum Version::State;
  if (file.is_relative()) finishInterruptedSave();
  const auto path = folder() / file;
  Version newest = examine(path, check);
  if (newest.state == Whole) return std::move(newest.content);
  Version previous = examine(previousOf(path), check);
  if (previous.state != Whole && (newest.state == Unreadable || previous.state == Unreadable)) {
    throw FileError("No version of " + path.string() + " can be read");
  }
  // A damaged file is moved aside, so that the next write doesn't make it the backup.
  moveVersion(path, hidden(path, ".damaged"));
  if (previous.state == Whole) return std::move(previous.content);
  if (newest.state == Missing && previous.state == Missing) return {};
  moveVersion(previousOf(path), hidden(path, ".previous.damaged"));
  throw FileLost("No whole version of " + path.string() + " is left");
}

bool Files::exists(const fs::path& file) {
  const auto path = folder() / file;
  return fs::exists(path) || fs::exists(previousOf(path));
}

void Files::remove(const fs::path& file) {
  const auto path = folder() / file;
  for (const fs::path& version : {previousOf(path), path}) {
    if (unlink(version.c_str()) != 0 && errno != ENOENT) fail("remove", version, errno);
    unlink(checksumOf(version).c_str());
  }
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
