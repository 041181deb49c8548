#pragma once
#include <filesystem>
#include <functional>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct FileError : std::runtime_error {
  using runtime_error::runtime_error;
};

// What the player keeps on this device. Paths are relative to the persistent folder, unless they are absolute.
//
// A file is never written over: the new content goes beside it and takes its name, and the last version that has surely
// reached the disk stays as a hidden copy. So at any moment, even after a power cut, there is a whole version to read.
class Files {
 public:
  // Looks at the content of a file and says whether it is whole. An exception says no.
  using Check = std::function<bool(const std::string& content)>;

  static const std::filesystem::path& folder();
  static void setFolder(std::filesystem::path folder);

  // Throws a FileError that says why (no rights, no space left) and leaves the old version untouched.
  static void write(const std::filesystem::path& file, std::string_view content);

  // Waits until all that was written has reached the disk.
  static void flush();

  // The newest version that passes the check; nothing if the file was never written. A damaged one is set aside
  // under another hidden name, not deleted. Throws a FileError if no version is whole or none can be read.
  static std::optional<std::string> read(const std::filesystem::path& file, const Check& check = {});

  static bool exists(const std::filesystem::path& file);
  static void remove(const std::filesystem::path& file);

  // The names in a folder, in their order, without hidden ones. Nothing if there is no such folder.
  static std::vector<std::string> list(const std::filesystem::path& folder);
};

}
