#include "engine/drawing/Sheet.h"

#include <zstd.h>

#include <algorithm>
#include <array>
#include <cstring>
#include <memory>

namespace engine {

namespace {
// The mean of four pixels. Clear ones count for nothing, so that they lend an edge no colour.
std::uint32_t mixed(const std::array<std::uint32_t, 4>& four) {
  std::uint32_t opacity = 0, red = 0, green = 0, blue = 0;
  for (const std::uint32_t pixel : four) {
    const std::uint32_t share = pixel >> 24;
    opacity += share;
    red += (pixel & 255) * share;
    green += (pixel >> 8 & 255) * share;
    blue += (pixel >> 16 & 255) * share;
  }
  if (opacity == 0) return four[0];
  return red / opacity | green / opacity << 8 | blue / opacity << 16 | (opacity + 2) / 4 << 24;
}

// Halves the picture in place and gives the number of bytes that are left.
std::size_t halve(std::uint8_t* pixels, std::size_t width, std::size_t height) {
  const auto pixelAt = [&](std::size_t x, std::size_t y) {
    std::uint32_t pixel;
    std::memcpy(&pixel, pixels + (y * width + x) * 4, sizeof pixel);
    return pixel;
  };
  std::uint8_t* to = pixels;
  for (std::size_t y = 0; y + 1 < height; y += 2) {
    for (std::size_t x = 0; x + 1 < width; x += 2, to += 4) {
      const std::uint32_t pixel = mixed({pixelAt(x, y), pixelAt(x + 1, y), pixelAt(x, y + 1), pixelAt(x + 1, y + 1)});
      std::memcpy(to, &pixel, sizeof pixel);
    }
  }
  return static_cast<std::size_t>(to - pixels);
}

}

SheetHead headOfSheet(std::string_view file) {
  SheetHead head;
  if (file.size() < sizeof head) return {};
  std::memcpy(&head, file.data(), sizeof head);
  return head.mark == SheetHead::Mark ? head : SheetHead{};
}

// The buffer is kept and never shrinks: fresh memory costs more than unpacking into it.
std::span<const std::uint8_t> unpackSheet(std::string_view file, int halvings) {
  static thread_local std::unique_ptr<std::uint8_t[]> buffer;
  static thread_local std::size_t room = 0;
  const SheetHead head = headOfSheet(file);
  std::size_t size = std::size_t{head.width} * head.height * 4;
  if (room < size) {
    buffer.reset(), room = 0;  // as it stays if a damaged head asks for too much
    buffer = std::make_unique_for_overwrite<std::uint8_t[]>(size);
    room = size;
  }
  const std::string_view packed = file.substr(std::min(file.size(), sizeof head));
  if (ZSTD_decompress(buffer.get(), size, packed.data(), packed.size()) != size) return {};
  for (int i = 0; i < halvings; ++i) size = halve(buffer.get(), head.width >> i, head.height >> i);
  return {buffer.get(), size};
}

}
