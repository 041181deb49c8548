#pragma once

#include <memory>
#include <string>

struct SDL_Window;
struct SDL_Renderer;

namespace engine {

// The window and what draws into it. It lives as long as a texture on it.
struct GraphicsDevice {
  SDL_Window* window = nullptr;
  SDL_Renderer* renderer = nullptr;
  bool shedsIdleTextures = false;  // the next texture that is drawn takes the idle ones off the device

  // Of the graphics processor, as its driver calls it; empty if that doesn't tell.
  std::string name() const;

  // With a window, or without one. Throws when there is nothing to draw with.
  static std::shared_ptr<GraphicsDevice> open(bool window, int width, int height);
  GraphicsDevice() = default;
  GraphicsDevice(const GraphicsDevice&) = delete;
  GraphicsDevice& operator=(const GraphicsDevice&) = delete;
  ~GraphicsDevice();
};

}
