#pragma once

#include <map>
#include <mutex>
#include <vector>

#include "engine/Disk.h"

// A made-up disk whose power can be cut at any point. It keeps what would be found after a cut behind each operation.
//
//   const auto disk = std::make_shared<FragileDisk>();
//   engine::Files::setDisk(disk), pay();
//   for (const auto& left : disk->leftBehind()) engine::Files::setDisk(FragileDisk::with(left)), look();
class FragileDisk : public engine::Disk {
 public:
  using Content = std::shared_ptr<const std::string>;
  using Files = std::map<std::string, Content>;  // by their paths

  // A disk with these files, all of which have been flushed.
  explicit FragileDisk(const Files& files = {});
  static Files filesIn(const Path& realFolder);
  // The same, but it keeps nothing of what a cut would leave, which takes its time.
  static std::shared_ptr<FragileDisk> with(const Files& files);

  // In their order. A game that was killed leaves all that it wrote. A power cut leaves what was
  // flushed, and perhaps the names of files whose content wasn't.
  std::vector<Files> leftBehind();

  std::optional<std::string> read(const Path& file) override;
  bool exists(const Path& file) override;
  std::vector<std::string> list(const Path& folder) override;
  void write(const Path& file, std::string_view content) override;
  void rename(const Path& from, const Path& to) override;
  void remove(const Path& file) override;
  void flush(const Path& fileOrFolder) override;

 private:
  struct File {
    Content now, flushed;
  };
  using Names = std::map<std::string, std::shared_ptr<File>>;

  void keepWhatACutWouldLeave();
  void keep(Files files);

  bool isWatched = true;
  std::mutex mutex;
  Names now, flushed;
  std::vector<Files> left;
};
