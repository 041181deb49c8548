#pragma once

#include <memory>

struct SDL_Window;
struct SDL_Renderer;

namespace engine {

// The window and what draws into it. It lives as long as a texture on it.
struct Device {
  SDL_Window* window = nullptr;
  SDL_Renderer* renderer = nullptr;

  // With a window, or without one. Throws when there is nothing to draw with.
  static std::shared_ptr<Device> open(bool window, int width, int height);
  Device() = default;
  Device(const Device&) = delete;
  Device& operator=(const Device&) = delete;
  ~Device();
};

}
