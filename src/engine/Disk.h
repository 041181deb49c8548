#pragma once
#include <filesystem>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct FileError : std::runtime_error {
  enum class Reason { Other, Full, Forbidden };

  FileError(const std::string& text, Reason reason = Reason::Other) : std::runtime_error(text), reason(reason) {}

  Reason reason;
};

// What saving needs from the device. A change is there at once, and outlives the process. A power cut takes it back,
// wholly or in part, unless it was flushed. What the device refuses throws a FileError.
class Disk {
 public:
  using Path = std::filesystem::path;

  virtual ~Disk() = default;

  virtual std::optional<std::string> read(const Path& file);  // nothing if there is no such file
  virtual bool exists(const Path& file);
  virtual std::vector<std::string> list(const Path& folder);  // the names in it; none if there is no such folder
  // A new file, with the folders on its way, or new content for an old one. After an error the file may hold a part.
  virtual void write(const Path& file, std::string_view content);
  virtual void rename(const Path& from, const Path& to);
  virtual void remove(const Path& file);  // if it is there
  // Brings the content of a file to the disk, or the names in a folder, if it is there.
  virtual void flush(const Path& fileOrFolder);
};

}
