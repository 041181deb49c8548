#pragma once
#include <filesystem>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Disk.h"

namespace engine {

// Every version of a file could be read, and none is whole. Trying again later won't help.
struct FileLost : FileError {
  using FileError::FileError;
};

// What the player keeps on this device. Paths are relative to the persistent folder, unless they are absolute.
//
// All that changes within one frame is saved as one. Whenever the game is killed or the power fails, the next start
// finds either all of it or nothing: first the changes go into a journal, a single file, and only when that has reached
// the disk, the files themselves are written, on a thread that nobody waits for.
class Files {
 public:
  // Looks at the content of a file and says whether it is whole. An exception says no.
  using Check = std::function<bool(const std::string& content)>;

  static const std::filesystem::path& folder();
  static void setFolder(std::filesystem::path folder);
  static void setDisk(std::shared_ptr<Disk> disk);
  // Keeps the folder for this process until it ends. False when another running game has it.
  static bool claimFolder();

  // The file has this content from now on, or is gone without one. The end of the frame saves it.
  static void keep(const std::string& file, std::optional<std::string> content);
  // Saves what was kept. What the device refuses is one error line, and waits for the next time.
  static void save();
  static std::optional<FileError::Reason> refusal();  // of the last save
  // While saves are held back, what is kept waits. A game that couldn't read everything must not replace it.
  static void holdBack(bool hold);
  static bool isHeldBack();
  static void forgetUnsaved();
  // Whether all that was kept would outlast a power cut.
  static bool isFlushed();
  // Saves and waits for that, if the device lets it. It takes longer than a frame.
  static bool flush();
  // Saves, waits until every file is in its place, and ends the run: the next use begins as a new start does.
  static void close();

  // Nothing if there is no such file. Throws a FileLost if there is one and no version of it is whole, and a plain
  // FileError, with everything left in its place, if the device refuses to show it.
  static std::optional<std::string> read(const std::filesystem::path& file, const Check& check = {});
  static bool exists(const std::filesystem::path& file);

  // For what can be fetched or made again. Both act at once, and throw a FileError if the device refuses. A power cut
  // soon afterwards can leave a part of the content.
  static void write(const std::filesystem::path& file, std::string_view content);
  static void remove(const std::filesystem::path& file);

  // The names in a folder, in their order, without hidden ones. Nothing if there is no such folder.
  static std::vector<std::string> list(const std::filesystem::path& folder);
};

}
