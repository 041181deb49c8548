#pragma once

#include "engine/Disk.h"

// For folders that go with the program anyway: no power cut threatens them, and flushing takes longer than all the
// rest.
struct HastyDisk : engine::Disk {
  void flush(const Path&) override {}
};
