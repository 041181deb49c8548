#pragma once

#include <atomic>

#include "driver/HastyDisk.h"

// Refuses what a test wants it to.
struct BrokenDisk : HastyDisk {
  std::atomic<std::optional<engine::FileError::Reason>> refusal;  // of every change; files are written on a thread
  std::atomic<bool> isLate = false;  // it refuses only when a file is flushed, as a network disk does
  Path unreadable;                   // this file can't be read
  int tries = 1 << 30;               // so many times

  std::optional<std::string> read(const Path& file) override {
    if (file == unreadable && exists(file) && tries-- > 0) throw engine::FileError("Can't read " + file.string());
    return HastyDisk::read(file);
  }
  void write(const Path& file, std::string_view content) override {
    if (const auto reason = refusal.load(); reason && !isLate)
      throw engine::FileError("Can't write " + file.string(), *reason);
    HastyDisk::write(file, content);
  }
  void flush(const Path& file) override {
    if (const auto reason = refusal.load(); reason && isLate)
      throw engine::FileError("Can't write " + file.string(), *reason);
  }
};
