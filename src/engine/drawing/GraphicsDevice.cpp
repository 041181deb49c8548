#include "engine/drawing/GraphicsDevice.h"

#include <SDL.h>

#include "engine/Log.h"

namespace engine {

namespace {
[[noreturn]] void fail(const std::string& what) {
  throw std::runtime_error(what + ": " + SDL_GetError());
}

// Without a screen, SDL silently takes a video driver that shows nothing. That is right only when the user asked for
// it.
bool invisible() {
  return !SDL_GetHint(SDL_HINT_VIDEODRIVER) && std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen";
}
}

std::shared_ptr<GraphicsDevice> GraphicsDevice::open(bool window, int width, int height) {
  SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
  SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
  SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "0");
  SDL_SetHint(SDL_HINT_ANDROID_TRAP_BACK_BUTTON, "1");  // it would end the game; Touches knows it as a key
  // Without a window there is still a fast way: the video card or its stand-in draws off screen.
  if (!window) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
  const auto device = std::make_shared<GraphicsDevice>();
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) fail(window ? "there is no screen to play on" : "nothing can be drawn");
  if (window && invisible()) throw std::runtime_error("there is no screen to play on");
  const Uint32 flags = window ? SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI : SDL_WINDOW_HIDDEN;
  device->window = SDL_CreateWindow(APP_NAME, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height, flags);
  if (!device->window) fail("no window can be opened");
  // Typing is on at first, and an input method such as that for Vietnamese would take the keys that drive a tank.
  SDL_StopTextInput();
  device->renderer = SDL_CreateRenderer(device->window, -1, SDL_RENDERER_ACCELERATED | SDL_RENDERER_TARGETTEXTURE);
  if (device->renderer) return device;

  Log::warning(std::string("drawing is slow, for lack of OpenGL: ") + SDL_GetError());
  device->renderer = SDL_CreateRenderer(device->window, -1, SDL_RENDERER_SOFTWARE | SDL_RENDERER_TARGETTEXTURE);
  if (!device->renderer) fail("nothing can be drawn");
  return device;
}

std::string GraphicsDevice::name() const {
  constexpr unsigned Renderer = 0x1F01;  // GL_RENDERER
  if (!SDL_GL_GetCurrentContext()) return "";
  const auto getString = reinterpret_cast<const char* (*)(unsigned)>(SDL_GL_GetProcAddress("glGetString"));
  const char* const name = getString ? getString(Renderer) : nullptr;
  return name ? name : "";
}

GraphicsDevice::~GraphicsDevice() {
  if (renderer) SDL_DestroyRenderer(renderer);
  if (window) SDL_DestroyWindow(window);
  if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

}
