#pragma once
#include <filesystem>
#include <functional>
#include <map>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct FileError : std::runtime_error {
  using runtime_error::runtime_error;
};
// Every version of a file could be read, and none is whole. Trying again later won't help.
struct FileLost : FileError {
  using FileError::FileError;
};

// What the player keeps on this device. Paths are relative to the persistent folder, unless they are absolute.
//
// A file is never written over: the new content goes beside it and takes its name, and the last version that has surely
// reached the disk stays as a hidden copy. So at any moment, even after a power cut, there is a whole version to read.
class Files {
 public:
  // Looks at the content of a file and says whether it is whole. An exception says no.
  using Check = std::function<bool(const std::string& content)>;
  // The new content of each file; nothing for one that is to be removed.
  using Changes = std::map<std::string, std::optional<std::string>>;

  static const std::filesystem::path& folder();
  static void setFolder(std::filesystem::path folder);
  // Keeps the folder for this process until it ends. False when another running game has it.
  static bool claimFolder();

  // Throws a FileError that says why (no rights, no space left) and leaves the old version untouched.
  static void write(const std::filesystem::path& file, std::string_view content);

  // Makes all the changes or none, also when the process is killed meanwhile. Each file gets a hidden checksum beside
  // it, by which `read` knows a damaged one. Throws as `write` does.
  static void save(const Changes& changes);

  // Waits until all that was written has reached the disk.
  static void flush();

  // The newest version that is whole; nothing if the file was never written. A newer one that is damaged or unreadable
  // is set aside under another hidden name, not deleted. Throws a FileLost if no version is whole, and a plain
  // FileError, with everything left in its place, if the device refuses to show them.
  static std::optional<std::string> read(const std::filesystem::path& file, const Check& check = {});

  static bool exists(const std::filesystem::path& file);
  static void remove(const std::filesystem::path& file);

  // The names in a folder, in their order, without hidden ones. Nothing if there is no such folder.
  static std::vector<std::string> list(const std::filesystem::path& folder);
};

}
