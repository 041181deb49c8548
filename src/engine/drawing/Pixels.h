#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// A picture in memory: red, green, blue and opacity, a byte each, the top row first.
struct Pixels {
  int width = 0;
  int height = 0;
  std::vector<std::uint8_t> bytes;

  Pixels() = default;
  Pixels(int width, int height)
      : width(width), height(height), bytes(static_cast<std::size_t>(width) * static_cast<std::size_t>(height) * 4) {}

  std::uint8_t* at(int x, int y) { return &bytes[(static_cast<std::size_t>(y) * width + x) * 4]; }
  const std::uint8_t* at(int x, int y) const { return &bytes[(static_cast<std::size_t>(y) * width + x) * 4]; }

  // The kind of file is told by its content. Nothing when it is no picture.
  static std::optional<Pixels> fromBytes(std::string_view file);
  std::string toPng() const;
  void save(const std::filesystem::path& png) const;
};

}
