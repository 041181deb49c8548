/*
 * Carries pictures between PNG files, memory and the packed sheet files, with one 32-bit number
 * for each pixel throughout. For trimming, the box that ink finds is one that cut can take. A
 * sheet is built the other way round: paste sets pictures with their padding into a larger image,
 * then spreadColours fills what is still clear, and saveSheet writes the result. Failed reading or
 * writing throws with the path in the message.
 */
#include "Image.h"

#include <SDL_image.h>
#include <zstd.h>

#include <algorithm>
#include <cstdlib>
#include <fstream>
#include <memory>
#include <stdexcept>

#include "engine/drawing/Sheet.h"

namespace {
using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

// RGBA32 names the order of bytes in memory, so on a little-endian machine red is the lowest byte
// and alpha the highest. That is why Outline is written backwards.
unsigned alpha(std::uint32_t pixel) {
  return pixel >> 24;
}

// The outlines of most drawings, #1d2433.
constexpr std::uint32_t Outline = 0x33241d;

// Each channel may differ by 24 on its own, so red, 29 in the outline, passes from 5 to 53. Alpha
// is not compared.
bool looksLikeOutline(std::uint32_t colour) {
  constexpr int Near = 24;
  const auto isNear = [&](int bit) { return std::abs(int(colour >> bit & 255) - int(Outline >> bit & 255)) <= Near; };
  return isNear(0) && isNear(8) && isNear(16);
}
}

Image Image::load(const std::filesystem::path& png) {
  Surface raw(IMG_Load(png.c_str()), SDL_FreeSurface);
  // A failed load skips the conversion, so both failures end in the one check below.
  Surface surface(raw ? SDL_ConvertSurfaceFormat(raw.get(), SDL_PIXELFORMAT_RGBA32, 0) : nullptr, SDL_FreeSurface);
  if (!surface) throw std::runtime_error(png.string() + ": " + SDL_GetError());
  Image image(surface->w, surface->h);
  for (int y = 0; y < surface->h; ++y) {
    // The pitch counts bytes and may exceed four times the width, so rows are found by bytes and
    // copied one by one.
    const auto* row = reinterpret_cast<std::uint32_t*>(static_cast<char*>(surface->pixels) + y * surface->pitch);
    std::copy_n(row, surface->w, &image.at(0, y));
  }
  return image;
}

void Image::save(const std::filesystem::path& png) const {
  std::filesystem::create_directories(png.parent_path());
  // SDL wants a writable pointer, but the surface only borrows these pixels and does not free
  // them.
  auto* pixels = const_cast<std::uint32_t*>(_pixels.data());
  Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(pixels, _width, _height, 32, _width * 4, SDL_PIXELFORMAT_RGBA32),
                  SDL_FreeSurface);
  if (!surface || IMG_SavePNG(surface.get(), png.c_str()) != 0)
    throw std::runtime_error("can't write " + png.string() + ": " + SDL_GetError());
}

void Image::saveSheet(const std::filesystem::path& file) const {
  constexpr int Effort = 19;  // a higher one takes far longer and saves little
  const engine::SheetHead head{.width = std::uint32_t(_width), .height = std::uint32_t(_height)};
  const std::size_t size = _pixels.size() * sizeof _pixels[0];
  // The bound is the worst case, so the packed data fits; the resize then cuts the string to its
  // real length.
  std::string packed(ZSTD_compressBound(size), '\0');
  packed.resize(ZSTD_compress(packed.data(), packed.size(), _pixels.data(), size, Effort));
  std::filesystem::create_directories(file.parent_path());
  std::ofstream stream(file, std::ios::binary);
  stream.write(reinterpret_cast<const char*>(&head), sizeof head) << packed;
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
  // No visible pixel leaves right at -1, and the box is empty. Otherwise ink in columns 3 to 10 of
  // 12 with a margin of 2 gives columns 1 to 11, a width of 11.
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
      // Reading from the copy keeps a colour from creeping on through pixels filled a moment ago.
      if (alpha(before.at(x, y)) != 0) continue;
      unsigned weight = 0, red = 0, green = 0, blue = 0;
      for (int row = std::max(y - 1, 0); row <= std::min(y + 1, _height - 1); ++row)
        for (int column = std::max(x - 1, 0); column <= std::min(x + 1, _width - 1); ++column) {
          const std::uint32_t pixel = before.at(column, row);
          const unsigned share = alpha(pixel);
          weight += share;
          red += (pixel & 255) * share, green += (pixel >> 8 & 255) * share, blue += (pixel >> 16 & 255) * share;
        }
      // Neighbours count by their alpha: red 200 at 255 and red 40 at 85 give 54400 / 340 = 160.
      // The top byte stays 0, so the pixel remains clear.
      const std::uint32_t colour = weight > 0 ? red / weight | green / weight << 8 | blue / weight << 16 : Outline;
      at(x, y) = looksLikeOutline(colour) ? Outline : colour;
    }
}
