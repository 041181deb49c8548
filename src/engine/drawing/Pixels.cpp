/*
 * Turns files of pictures into plain RGBA bytes and writes such bytes as PNG. Reading copies a
 * decoded surface row by row. Writing lets SDL_image save into a stream of SDL's whose callbacks
 * fill a string, so that toPng() needs no file; save() puts its result on disk.
 */
#include "engine/drawing/Pixels.h"

#include <SDL_image.h>

#include <cstring>
#include <fstream>

#include "engine/drawing/Surface.h"

namespace engine {

namespace {
// A stream that grows with what is written into it.
struct Growing {
  std::string bytes;
  std::size_t place = 0;

  static Growing& of(SDL_RWops* stream) { return *static_cast<Growing*>(stream->hidden.unknown.data1); }
  static Sint64 size(SDL_RWops* stream) { return static_cast<Sint64>(of(stream).bytes.size()); }
  static Sint64 seek(SDL_RWops* stream, Sint64 offset, int from) {
    Growing& self = of(stream);
    const std::size_t start = from == RW_SEEK_SET ? 0 : from == RW_SEEK_CUR ? self.place : self.bytes.size();
    // A negative offset wraps around when cast, and the sum wraps back: 10 and -4 give 6.
    self.place = start + static_cast<std::size_t>(offset);
    return static_cast<Sint64>(self.place);
  }
  static size_t read(SDL_RWops*, void*, size_t, size_t) { return 0; }
  static size_t write(SDL_RWops* stream, const void* from, size_t size, size_t count) {
    Growing& self = of(stream);
    const std::size_t end = self.place + size * count;
    // Writing after a seek back overwrites; only what passes the end makes the string longer.
    if (end > self.bytes.size()) self.bytes.resize(end);
    std::memcpy(self.bytes.data() + self.place, from, size * count);
    self.place = end;
    return count;
  }
  // Nothing to free: the Growing belongs to toPng(), which also frees the stream.
  static int close(SDL_RWops*) { return 0; }
};
}

std::optional<Pixels> Pixels::fromBytes(std::string_view file) {
  const Surface surface = decodePicture(file);
  if (!surface) return std::nullopt;
  Pixels pixels(surface->w, surface->h);
  const std::size_t row = static_cast<std::size_t>(surface->w) * 4;
  for (int y = 0; y < surface->h; ++y) {
    // A surface's rows may be padded, so its pitch can exceed the row's own bytes.
    std::memcpy(&pixels.bytes[row * y], static_cast<const std::uint8_t*>(surface->pixels) + y * surface->pitch, row);
  }
  return pixels;
}

std::string Pixels::toPng() const {
  // The surface borrows the bytes without copying them; SDL merely asks for a pointer that isn't
  // const.
  const Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint8_t*>(bytes.data()), width, height, 32,
                                                           width * 4, SDL_PIXELFORMAT_RGBA32));
  Growing file;
  SDL_RWops* const stream = SDL_AllocRW();
  if (!surface || !stream) throw std::runtime_error(SDL_GetError());
  stream->size = Growing::size;
  stream->seek = Growing::seek;
  stream->read = Growing::read;
  stream->write = Growing::write;
  stream->close = Growing::close;
  stream->type = SDL_RWOPS_UNKNOWN;
  stream->hidden.unknown.data1 = &file;
  const int failed = IMG_SavePNG_RW(surface.get(), stream, 0);
  SDL_FreeRW(stream);
  if (failed) throw std::runtime_error(IMG_GetError());
  return std::move(file.bytes);
}

void Pixels::save(const std::filesystem::path& png) const {
  std::ofstream stream(png, std::ios::binary);
  stream << toPng();
  // Also catches a file that couldn't be opened, since the stream has failed by then.
  if (!stream.flush()) throw std::runtime_error("can't write " + png.string());
}

}
