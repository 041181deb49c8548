#pragma once

#include <filesystem>
#include <optional>

#include "engine/Files.h"
#include "server/Request.h"

namespace server {

// A value that the server keeps in a file of its own. It is read when a request first needs it, so a file that is
// damaged beyond its copy fails only those requests, and is never replaced by an empty one.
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

  // The change is on disk before the caller can answer. When that fails, it hasn't happened.
  template <class Change>
  void Write(const Change& change) {
    Read();
    try {
      change(*value);
      engine::Files::write(file, ToText(*value));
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
