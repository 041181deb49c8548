#pragma once

#include <filesystem>
#include <optional>

#include "engine/Files.h"
#include "server/Request.h"

namespace server {

// A value that the server keeps in a file of its own. Like a save, it has a checksum and a copy of its last version.
// When both versions are damaged they are set aside, the request that found it out fails, and the value begins anew.
template <class T>
class Ledger {
 public:
  explicit Ledger(std::filesystem::path file) : file(std::move(file)) {}

  const T& Read() {
    if (value) return *value;
    const auto isWhole = [this](const std::string& text) { return value = FromText<T>(text), true; };
    if (!engine::Files::read(file, isWhole)) value = T{};
    return *value;
  }

  // The change is saved with whatever else this frame changes. After an error it hasn't happened.
  template <class Change>
  void Write(const Change& change) {
    Read();
    try {
      change(*value);
      engine::Files::keep(file.string(), ToText(*value));
    } catch (...) {
      value.reset();
      throw;
    }
  }

 private:
  std::filesystem::path file;
  std::optional<T> value;
};

}
