#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/drawing/Pixels.h"
#include "engine/Vector.h"

struct SDL_Texture;

namespace engine {

struct GraphicsDevice;

// Pixels on the device that draws. They get there when they are first drawn, so what only reads sizes needs no device.
// Those of files share a budget there: the ones that weren't drawn for the longest time make room, and are read again
// when they are needed.
class Texture {
 public:
  // A sheet of the content.
  static std::shared_ptr<Texture> load(std::string_view file);
  static std::shared_ptr<Texture> make(Pixels pixels);
  ~Texture();
  Texture(const Texture&) = delete;
  Texture& operator=(const Texture&) = delete;

  // Itself, or the smaller copy that fits best where each of its pixels is drawn `scale` wide.
  Texture& drawnAt(float scale);

  int width() const { return width_; }
  int height() const { return height_; }
  // Replaces a part, from its upper left corner.
  void update(int x, int y, const Pixels& part);
  // Of the pixel at 0 to 1 from the upper left, as the file has it. What was made in memory and sent to the device is
  // opaque.
  float alphaAt(Vec2 at);
  // Hard edges between its pixels instead of soft ones.
  void setSharp(bool sharp);

  static constexpr std::size_t Budget = 42 << 20;  // bytes; what one picture on the screen needs may go beyond it
  static std::size_t bytesOfFilesOnDevice();

  SDL_Texture* onDevice(const std::shared_ptr<GraphicsDevice>& device);

 private:
  Texture() = default;
  void read();
  std::size_t bytes() const;
  // Takes others off the device that have been idle for longest.
  void makeRoom() const;
  void leaveDevice();

  std::string file_;
  int halvings_ = 0;                  // of what the file holds
  std::shared_ptr<Texture> half_;     // made when it is needed
  Pixels pixels_;                     // until they are on the device
  std::vector<std::uint8_t> alphas_;  // once someone has asked
  int width_ = 0;
  int height_ = 0;
  bool sharp_ = false;
  std::shared_ptr<GraphicsDevice> device_;
  SDL_Texture* texture_ = nullptr;
  std::uint64_t lastUse_ = 0;  // a frame
};

}
