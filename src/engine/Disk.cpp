/*
 * Turns plain POSIX file calls into results or a FileError. Each call opens its own descriptor,
 * which closes when the scope ends, also on a throw, so nothing is shared between calls. Written
 * content may still sit in the system's cache until flush is called for that path.
 */
#include "engine/Disk.h"

#include <fcntl.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>

namespace engine {
namespace {

// The error comes in as a number because building the message could change errno. A used-up quota
// (EDQUOT) counts as Full, a read-only file system (EROFS) as Forbidden.
[[noreturn]] void fail(const char* action, const Disk::Path& file, int error) {
  using enum FileError::Reason;
  const bool isFull = error == ENOSPC || error == EDQUOT || error == EFBIG;
  const bool isForbidden = error == EROFS || error == EACCES || error == EPERM;
  throw FileError("Can't " + std::string(action) + " " + file.string() + ": " + std::strerror(error), isFull ? Full
                                                                                                      : isForbidden
                                                                                                          ? Forbidden
                                                                                                          : Other);
}

struct Descriptor {
  // A failed open leaves -1 here and the cause in errno, which callers must look at before any
  // other system call.
  Descriptor(const Disk::Path& file, int flags) : number(open(file.c_str(), flags | O_CLOEXEC, 0644)) {}
  ~Descriptor() {
    if (number >= 0) close(number);
  }
  // A copy would close the same number twice, perhaps after it was given to another file.
  Descriptor(const Descriptor&) = delete;

  const int number;
};

}

std::optional<std::string> Disk::read(const Path& file) {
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
    content.append(block, static_cast<std::size_t>(count));
  }
}

bool Disk::exists(const Path& file) {
  return std::filesystem::exists(file);
}

std::vector<std::string> Disk::list(const Path& folder) {
  std::vector<std::string> names;
  std::error_code missing;
  // Given an error code, a folder that can't be opened yields an empty range instead of an
  // exception.
  for (const auto& entry : std::filesystem::directory_iterator(folder, missing)) {
    names.push_back(entry.path().filename().string());
  }
  return names;
}

void Disk::write(const Path& file, std::string_view content) {
  std::error_code error;
  std::filesystem::create_directories(file.parent_path(), error);
  if (error) fail("create", file.parent_path(), error.value());
  const Descriptor descriptor(file, O_WRONLY | O_CREAT | O_TRUNC);
  if (descriptor.number < 0) fail("write", file, errno);
  // One call may take only a part: of 100000 bytes, 60000 now and 40000 in the next round. Empty
  // content skips the loop and leaves the file truncated.
  while (!content.empty()) {
    const auto count = ::write(descriptor.number, content.data(), content.size());
    if (count < 0 && errno == EINTR) continue;
    if (count < 0) fail("write", file, errno);
    content.remove_prefix(static_cast<std::size_t>(count));
  }
}

void Disk::rename(const Path& from, const Path& to) {
  if (::rename(from.c_str(), to.c_str()) != 0) fail("replace", to, errno);
}

void Disk::remove(const Path& file) {
  if (unlink(file.c_str()) != 0 && errno != ENOENT) fail("remove", file, errno);
}

void Disk::flush(const Path& fileOrFolder) {
  const Descriptor descriptor(fileOrFolder, O_RDONLY);
  if (descriptor.number < 0 && errno == ENOENT) return;
  // Reading rights are enough for fsync, and a folder can't be opened for writing. If the open
  // fails, fsync is skipped, so errno still tells why.
  const bool isFlushed = descriptor.number >= 0 && fsync(descriptor.number) == 0;
  if (!isFlushed && errno != EINVAL) fail("flush", fileOrFolder, errno);  // some network disks can't flush a folder
}

}
