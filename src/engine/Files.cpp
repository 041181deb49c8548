#include "engine/Files.h"

#include <fcntl.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>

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

// Makes the new names last. Some network disks can't, and by then the content is safe under one name or the other.
void flushFolder(const fs::path& folder) {
  fsync(Descriptor(folder, O_RDONLY | O_DIRECTORY).number);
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
  if (!writeAll(descriptor.number, content) || fsync(descriptor.number) != 0 || !descriptor.close()) {
    const int reason = errno;
    unlink(fresh.c_str());
    fail("write", path, reason);
  }
  // Between these two steps the previous version is the one to read.
  if (rename(path.c_str(), previousOf(path).c_str()) != 0 && errno != ENOENT) fail("replace", path, errno);
  if (rename(fresh.c_str(), path.c_str()) != 0) fail("replace", path, errno);
  flushFolder(path.parent_path());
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
