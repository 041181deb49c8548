/*
 * Decodes a picture from memory with SDL_image and converts it to RGBA32 if needed; a failure on
 * the way gives an empty Surface.
 */
#include "engine/drawing/Surface.h"

#include <SDL_image.h>

namespace engine {

Surface decodePicture(std::string_view file) {
  SDL_RWops* const stream = SDL_RWFromConstMem(file.data(), static_cast<int>(file.size()));
  if (!stream) return nullptr;
  Surface surface(IMG_Load_RW(stream, 1));
  if (!surface || surface->format->format == SDL_PIXELFORMAT_RGBA32) return surface;
  return Surface(SDL_ConvertSurfaceFormat(surface.get(), SDL_PIXELFORMAT_RGBA32, 0));
}

}
