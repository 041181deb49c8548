#pragma once

#include <cstdint>
#include <span>
#include <string_view>

namespace engine {

// How the kitchen keeps a sheet of pictures, so that it is read many times as fast as a PNG: a head, then the pixels as
// they are, packed by zstd. Keeping only how each differs from its neighbours, as is done with photographs, takes more
// room here: it hides that the same few colours come again and again.
struct SheetHead {
  static constexpr std::uint32_t Mark = 0x4853424b;  // "KBSH"

  std::uint32_t mark = Mark;
  std::uint32_t width = 0, height = 0;
};

// Of no size when the file is no sheet.
SheetHead headOfSheet(std::string_view file);
// Its pixels as often halved as asked for. Nothing when the file is damaged. They can be read until the next call.
std::span<const std::uint8_t> unpackSheet(std::string_view file, int halvings = 0);

}
