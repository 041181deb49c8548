#include "engine/drawing/Sheet.h"

#include <zstd.h>

#include <algorithm>
#include <array>
#include <cstring>
#include <utility>

namespace engine {

namespace {

// Four bytes that are added each for itself.
std::uint32_t addBytes(std::uint32_t a, std::uint32_t b) {
  constexpr std::uint32_t Low = 0x7f7f7f7f;
  return ((a & Low) + (b & Low)) ^ ((a ^ b) & ~Low);
}

void restoreRow(std::uint8_t kind, const std::uint8_t* packed, const std::uint8_t* above, std::uint8_t* row,
                std::size_t length) {
  if (kind == SheetHead::OnAbove) {
    for (std::size_t i = 0; i < length; ++i) row[i] = static_cast<std::uint8_t>(packed[i] + above[i]);
  } else if (kind == SheetHead::OnLeft) {
    std::uint32_t left = 0;
    for (std::size_t i = 0; i < length; i += sizeof left) {
      std::uint32_t step;
      std::memcpy(&step, packed + i, sizeof step);
      left = addBytes(left, step);
      std::memcpy(row + i, &left, sizeof left);
    }
  } else {
    std::memmove(row, packed, length);
  }
}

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

// In place, and gives the number of bytes that are left.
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

// All happens in one buffer, since what is written lies before what is still to be read. It is kept and never shrinks:
// fresh memory costs more than unpacking into it.
std::span<const std::uint8_t> unpackSheet(std::string_view file, int halvings) {
  static thread_local std::vector<std::uint8_t> buffer;
  const SheetHead head = headOfSheet(file);
  const std::size_t height = head.height, length = std::size_t{head.width} * 4, unpacked = (length + 1) * height;
  if (buffer.size() < unpacked) buffer = std::vector<std::uint8_t>(unpacked);
  const std::string_view rows = file.substr(std::min(file.size(), sizeof head));
  if (ZSTD_decompress(buffer.data(), unpacked, rows.data(), rows.size()) != unpacked) return {};

  const std::vector<std::uint8_t> clear(length);
  const std::uint8_t* above = clear.data();
  for (std::size_t y = 0; y < height; ++y) {
    const std::uint8_t* const from = buffer.data() + (length + 1) * y;
    std::uint8_t* const row = buffer.data() + length * y;
    restoreRow(*from, from + 1, std::exchange(above, row), row, length);
  }
  std::size_t size = length * height;
  for (int i = 0; i < halvings; ++i) size = halve(buffer.data(), head.width >> i, head.height >> i);
  return {buffer.data(), size};
}

}
