#pragma once

#include "driver/HastyDisk.h"

// Refuses what a test wants it to.
struct BrokenDisk : HastyDisk {
  std::optional<engine::FileError::Reason> refusal;  // of every change
  Path unreadable;                                   // this file can't be read
  int tries = 1 << 30;                               // so many times

  std::optional<std::string> read(const Path& file) override {
    if (file == unreadable && exists(file) && tries-- > 0) throw engine::FileError("Can't read " + file.string());
    return HastyDisk::read(file);
  }
  void write(const Path& file, std::string_view content) override {
    if (refusal) throw engine::FileError("Can't write " + file.string(), *refusal);
    HastyDisk::write(file, content);
  }
};
