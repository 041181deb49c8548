#include "Image.h"

#include <SDL_image.h>
#include <zstd.h>

#include <algorithm>
#include <array>
#include <cstdlib>
#include <fstream>
#include <memory>
#include <stdexcept>
#include <utility>

#include "engine/drawing/Sheet.h"

namespace {
using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

unsigned alpha(std::uint32_t pixel) {
  return pixel >> 24;
}

// Of the three ways to write a row, the one that leaves the smallest numbers, which pack best.
void writeRow(std::string& to, const std::uint8_t* row, const std::uint8_t* above, std::size_t length) {
  using engine::SheetHead;
  std::array<std::string, 3> ways;
  std::array<long, 3> sums{};
  for (const auto way : {SheetHead::Plain, SheetHead::OnLeft, SheetHead::OnAbove}) {
    ways[way].push_back(static_cast<char>(way));
    for (std::size_t i = 0; i < length; ++i) {
      const int base = way == SheetHead::OnAbove ? above[i] : way == SheetHead::OnLeft && i >= 4 ? row[i - 4] : 0;
      const auto rest = static_cast<std::int8_t>(row[i] - base);
      ways[way].push_back(static_cast<char>(rest));
      sums[way] += std::abs(rest);
    }
  }
  to += ways[static_cast<std::size_t>(std::ranges::min_element(sums) - sums.begin())];
}

std::string packed(const Image& image) {
  constexpr int Effort = 12;  // a higher one takes far longer and saves little
  const std::size_t length = std::size_t(image.width()) * 4;
  const std::vector<std::uint8_t> clear(length);
  const std::uint8_t* above = clear.data();
  std::string rows;
  for (int y = 0; y < image.height(); ++y) {
    const auto* const row = reinterpret_cast<const std::uint8_t*>(image.row(y));
    writeRow(rows, row, std::exchange(above, row), length);
  }
  std::string result(ZSTD_compressBound(rows.size()), '\0');
  result.resize(ZSTD_compress(result.data(), result.size(), rows.data(), rows.size(), Effort));
  return result;
}
}

Image Image::load(const std::filesystem::path& png) {
  Surface raw(IMG_Load(png.c_str()), SDL_FreeSurface);
  Surface surface(raw ? SDL_ConvertSurfaceFormat(raw.get(), SDL_PIXELFORMAT_RGBA32, 0) : nullptr, SDL_FreeSurface);
  if (!surface) throw std::runtime_error(png.string() + ": " + SDL_GetError());
  Image image(surface->w, surface->h);
  for (int y = 0; y < surface->h; ++y) {
    const auto* row = reinterpret_cast<std::uint32_t*>(static_cast<char*>(surface->pixels) + y * surface->pitch);
    std::copy_n(row, surface->w, &image.at(0, y));
  }
  return image;
}

void Image::save(const std::filesystem::path& png) const {
  std::filesystem::create_directories(png.parent_path());
  auto* pixels = const_cast<std::uint32_t*>(_pixels.data());
  Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(pixels, _width, _height, 32, _width * 4, SDL_PIXELFORMAT_RGBA32),
                  SDL_FreeSurface);
  if (!surface || IMG_SavePNG(surface.get(), png.c_str()) != 0)
    throw std::runtime_error("can't write " + png.string() + ": " + SDL_GetError());
}

void Image::saveSheet(const std::filesystem::path& file) const {
  const engine::SheetHead head{.width = std::uint32_t(_width), .height = std::uint32_t(_height)};
  std::filesystem::create_directories(file.parent_path());
  std::ofstream stream(file, std::ios::binary);
  stream.write(reinterpret_cast<const char*>(&head), sizeof head) << packed(*this);
  if (!stream.flush()) throw std::runtime_error("can't write " + file.string());
}

Box Image::ink(int margin) const {
  int left = _width, top = _height, right = -1, bottom = -1;
  for (int y = 0; y < _height; ++y)
    for (int x = 0; x < _width; ++x) {
      if (alpha(at(x, y)) == 0) continue;
      left = std::min(left, x), right = std::max(right, x);
      top = std::min(top, y), bottom = std::max(bottom, y);
    }
  if (right < 0) return {};
  left = std::max(left - margin, 0), right = std::min(right + margin, _width - 1);
  top = std::max(top - margin, 0), bottom = std::min(bottom + margin, _height - 1);
  return {left, top, right - left + 1, bottom - top + 1};
}

Image Image::cut(Box box) const {
  Image part(box.width, box.height);
  for (int y = 0; y < box.height; ++y)
    std::copy_n(&_pixels[std::size_t(box.y + y) * _width + box.x], box.width, &part.at(0, y));
  return part;
}

void Image::paste(const Image& picture, int x, int y, int padding) {
  for (int row = -padding; row < picture.height() + padding; ++row)
    for (int column = -padding; column < picture.width() + padding; ++column)
      at(x + column, y + row) =
          picture.at(std::clamp(column, 0, picture.width() - 1), std::clamp(row, 0, picture.height() - 1));
}

void Image::spreadColours() {
  const Image before = *this;
  for (int y = 0; y < _height; ++y)
    for (int x = 0; x < _width; ++x) {
      if (alpha(before.at(x, y)) != 0) continue;
      unsigned weight = 0, red = 0, green = 0, blue = 0;
      for (int row = std::max(y - 1, 0); row <= std::min(y + 1, _height - 1); ++row)
        for (int column = std::max(x - 1, 0); column <= std::min(x + 1, _width - 1); ++column) {
          const std::uint32_t pixel = before.at(column, row);
          const unsigned share = alpha(pixel);
          weight += share;
          red += (pixel & 255) * share, green += (pixel >> 8 & 255) * share, blue += (pixel >> 16 & 255) * share;
        }
      if (weight > 0) at(x, y) = red / weight | green / weight << 8 | blue / weight << 16;
    }
}
