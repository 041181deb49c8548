#pragma once

#include <SDL.h>

#include <memory>
#include <string_view>

namespace engine {

struct FreeSurface {
  void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, FreeSurface>;

// The picture in a file's bytes, in the colour order of Pixels. Empty when it is no picture.
Surface decodePicture(std::string_view file);

}
