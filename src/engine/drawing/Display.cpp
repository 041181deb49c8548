/*
 * Holds the device, its painter and the settings that frames are drawn with. device() makes device
 * and painter together on first use, so whatever draws goes through it or checks that it is there.
 * Frames and shots both go through drawOn, which clears the target, hands the painter to the
 * drawing function and flushes. drawFrame fits the picture between the bars and shows it; shot
 * draws into a texture of its own and reads that back.
 */
#include "engine/drawing/Display.h"

#include <SDL.h>

#include "engine/drawing/GraphicsDevice.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/Stage.h"
#include "engine/Log.h"
#include "engine/PerRun.h"

namespace engine {

namespace {
struct Screen {
  std::shared_ptr<GraphicsDevice> device;
  std::unique_ptr<Painter> painter;
  bool window = false;
  int width = 1280;
  int height = 720;
  int frameRate = 60;
  float scale = 1;
  Vec2 cutLowerLeft, cutUpperRight;
};
PerRun<Screen> screen;

// A texture that can be drawn into instead of the window.
class Target {
 public:
  Target(SDL_Renderer* renderer, int width, int height)
      : renderer_(renderer),
        texture_(SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET, width, height)) {
    // After a throw here the destructor doesn't run: there is no texture to free, and the render
    // target is still the old one.
    if (!texture_) throw std::runtime_error(std::string("no room for a picture: ") + SDL_GetError());
    SDL_SetRenderTarget(renderer, texture_);
  }
  ~Target() {
    SDL_SetRenderTarget(renderer_, nullptr);
    SDL_DestroyTexture(texture_);
  }
  Target(const Target&) = delete;
  Target& operator=(const Target&) = delete;
  SDL_Texture* texture() const { return texture_; }

 private:
  SDL_Renderer* renderer_;
  SDL_Texture* texture_;
};

Vec2 windowSize() {
  int width = 0, height = 0;
  SDL_GetWindowSizeInPixels(screen->device->window, &width, &height);
  return {static_cast<float>(width), static_cast<float>(height)};
}

// A screen takes no frame before it has shown the last one. Off screen nobody waits, and a processor that is too slow
// for 60 frames a second would queue them up, a gigabyte in a few minutes. Whoever asks for a pixel has to wait.
void waitForFrame(SDL_Renderer* renderer) {
  if (std::string_view(SDL_GetCurrentVideoDriver()) != "offscreen") return;
  constexpr SDL_Rect Corner{0, 0, 1, 1};
  std::uint32_t pixel = 0;
  SDL_RenderReadPixels(renderer, &Corner, SDL_PIXELFORMAT_ABGR8888, &pixel, sizeof pixel);
}

void drawOn(SDL_Renderer* renderer, Vec2 size, const std::function<void(Painter&)>& draw) {
  SDL_SetRenderDrawColor(renderer, 0, 0, 0, 255);
  SDL_RenderClear(renderer);
  // A driver holds on to the textures of the last picture until the next one begins. Without this, those that make
  // room for a new screen would stay in memory beside it.
  SDL_RenderFlush(renderer);
  screen->painter->begin(size);
  draw(*screen->painter);
  screen->painter->flush();
}
}

bool Display::open(bool window, int width, int height) {
  screen->window = window;
  screen->width = width;
  screen->height = height;
  if (!window) return true;  // opened when something is drawn
  try {
    device();
    return true;
  } catch (const std::exception& error) {
    Log::error(error.what());
    return false;
  }
}

std::shared_ptr<GraphicsDevice> Display::device() {
  if (!screen->device) {
    screen->device = GraphicsDevice::open(screen->window, screen->width, screen->height);
    screen->painter = std::make_unique<Painter>(screen->device);
  }
  return screen->device;
}
std::shared_ptr<GraphicsDevice> Display::deviceIfOpen() {
  return screen->device;
}

Vec2 Display::size() {
  if (!screen->window || !screen->device)
    return {static_cast<float>(screen->width), static_cast<float>(screen->height)};
  return areaIn(windowSize()).size();
}

Rect Display::areaIn(Vec2 window) {
  constexpr float Narrowest = 4 / 3.0f, Widest = 2.4f;  // monitors sold as 21:9 are up to 2.39 times as wide as high
  // At most one side shrinks. A window of 3840 x 1080 gives 1080 * 2.4 = 2592 wide, with bars of
  // 624 left and right; 1000 x 1000 gives 750 high, with bars of 125.
  const Vec2 size{std::min(window.x, std::round(window.y * Widest)),
                  std::min(window.y, std::round(window.x / Narrowest))};
  const Vec2 corner{std::floor((window.x - size.x) / 2), std::floor((window.y - size.y) / 2)};
  return {corner, corner + size};
}

Vec2 Display::fromWindow(Vec2 shares) {
  const Vec2 window = windowSize();
  // The shares count downwards and the pixels upwards, hence 1 - y. In a window of 3840 x 1080,
  // shares of 0.5 and 0.25 are its pixel 1920, 810; less the corner 624, 0 that is 1296, 810. A
  // point on a bar comes out below 0 or beyond size().
  return Vec2{shares.x, 1 - shares.y} * window - areaIn(window).min;
}

bool Display::hasWindow() {
  return screen->window;
}

Rect Display::safeArea() {
  return {screen->cutLowerLeft, size() - screen->cutUpperRight};
}
void Display::setCutOuts(Vec2 lowerLeft, Vec2 upperRight) {
  screen->cutLowerLeft = lowerLeft;
  screen->cutUpperRight = upperRight;
}

void Display::alert(const std::string& text) {
  Log::error(text);
  SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_INFORMATION, APP_NAME, text.c_str(), nullptr);
}

int Display::frameRate() {
  return screen->frameRate;
}
void Display::setFrameRate(int framesPerSecond) {
  screen->frameRate = std::max(1, framesPerSecond);
}
void Display::setVerticalSync(bool on) {
  // The wish isn't kept: before the device is open the call has no effect.
  if (screen->device) SDL_RenderSetVSync(screen->device->renderer, on);
}
void Display::setScale(float scale) {
  // At 0.5 a screen of 1280 x 720 is drawn as 640 x 360 and stretched; at exactly 1 drawFrame goes
  // without the texture in between.
  screen->scale = std::clamp(scale, 0.1f, 1.0f);
}

void Display::releaseIdleTextures() {
  if (screen->device) screen->device->shedsIdleTextures = true;
}

Pixels Display::shot(int width, int height, const std::function<void(Painter&)>& draw) {
  // Declared before the target, so that the renderer is still held when the target's destructor
  // uses it.
  const std::shared_ptr<GraphicsDevice> on = device();
  const Target target(on->renderer, width, height);
  drawOn(on->renderer, {static_cast<float>(width), static_cast<float>(height)}, draw);
  Pixels pixels(width, height);
  // This has to happen while the target lives, or the window's pixels would be read. A row takes
  // width * 4 bytes, one each for red, green, blue and alpha.
  if (SDL_RenderReadPixels(on->renderer, nullptr, SDL_PIXELFORMAT_RGBA32, pixels.bytes.data(), width * 4) != 0) {
    throw std::runtime_error(std::string("the picture can't be read: ") + SDL_GetError());
  }
  return pixels;
}

Pixels Display::shot() {
  return shot(static_cast<int>(size().x), static_cast<int>(size().y), Stage::draw);
}

void Display::drawFrame() {
  if (!screen->window || !screen->device) return;
  SDL_Renderer* const renderer = screen->device->renderer;
  const Rect area = areaIn(windowSize());
  const SDL_Rect viewport{static_cast<int>(area.min.x), static_cast<int>(area.min.y), static_cast<int>(area.size().x),
                          static_cast<int>(area.size().y)};
  SDL_RenderSetViewport(renderer, &viewport);
  if (screen->scale == 1) {
    drawOn(renderer, size(), Stage::draw);
  } else {
    const Vec2 fewer = size() * screen->scale;
    const Target target(renderer, static_cast<int>(fewer.x), static_cast<int>(fewer.y));
    drawOn(renderer, fewer, Stage::draw);
    // The target's destructor would switch back only at the end of this block, too late for the
    // copy. The clear ignores the viewport and blackens the bars as well; the copy fills just the
    // viewport.
    SDL_SetRenderTarget(renderer, nullptr);
    SDL_SetRenderDrawColor(renderer, 0, 0, 0, 255);
    SDL_RenderClear(renderer);
    SDL_RenderCopy(renderer, target.texture(), nullptr, nullptr);
  }
  waitForFrame(renderer);
  SDL_RenderPresent(renderer);
}

}
