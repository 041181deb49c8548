#include "engine/drawing/Texture.h"

#include <SDL.h>

#include <fstream>

#include "engine/Content.h"
#include "engine/drawing/Display.h"
#include "engine/drawing/GraphicsDevice.h"
#include "engine/drawing/Surface.h"
#include "engine/Log.h"
#include "engine/Time.h"

namespace engine {

namespace {
// Frames. What is only loaded takes no room from what was seen a moment ago; what must be drawn does.
constexpr std::uint64_t IdleForALoad = 120, IdleForADrawing = 1;

// The textures that are on the device and can be read again from their files. It outlives them all.
std::vector<Texture*>& replaceable() {
  static auto* const textures = new std::vector<Texture*>;
  return *textures;
}

// Width and height stand at the head of a PNG, so the rest can wait.
std::array<int, 2> sizeOfPng(const std::string& file) {
  std::array<unsigned char, 24> head{};
  std::ifstream stream(Content::folder() / file, std::ios::binary);
  if (!stream.read(reinterpret_cast<char*>(head.data()), head.size()) || head[1] != 'P' || head[2] != 'N') return {};
  const auto number = [&head](std::size_t i) {
    return head[i] << 24 | head[i + 1] << 16 | head[i + 2] << 8 | head[i + 3];
  };
  return {number(16), number(20)};
}
}

std::shared_ptr<Texture> Texture::load(std::string_view file) {
  return std::static_pointer_cast<Texture>(Content::shared("texture " + std::string(file), [file] {
    const std::shared_ptr<Texture> texture(new Texture);
    texture->file_ = file;
    const auto [width, height] = sizeOfPng(texture->file_);
    texture->width_ = width;
    texture->height_ = height;
    if (width == 0) texture->read();
    texture->sendAhead();
    return texture;
  }));
}

std::shared_ptr<Texture> Texture::make(Pixels pixels) {
  const std::shared_ptr<Texture> texture(new Texture);
  texture->width_ = pixels.width;
  texture->height_ = pixels.height;
  texture->pixels_ = std::move(pixels);
  return texture;
}

Texture::~Texture() {
  leaveDevice();
}

// So that its first drawing doesn't cost a frame. Until then it counts as idle for those that are being drawn.
void Texture::sendAhead() {
  const auto device = Display::deviceIfOpen();
  if (!device || !makeRoom(IdleForALoad)) return;
  onDevice(device);
  lastUse_ -= std::min(lastUse_, IdleForADrawing + 1);
}

void Texture::leaveDevice() {
  if (!texture_) return;
  SDL_DestroyTexture(std::exchange(texture_, nullptr));
  std::erase(replaceable(), this);
}

std::size_t Texture::bytes() const {
  return static_cast<std::size_t>(width_) * static_cast<std::size_t>(height_) * 4;
}

std::size_t Texture::bytesOfFilesOnDevice() {
  std::size_t sum = 0;
  for (const Texture* texture : replaceable()) sum += texture->bytes();
  return sum;
}

bool Texture::makeRoom(std::uint64_t idleFrames) const {
  while (bytesOfFilesOnDevice() + bytes() > Budget) {
    const auto idlest = std::ranges::min_element(replaceable(), {}, &Texture::lastUse_);
    if (idlest == replaceable().end() || (*idlest)->lastUse_ + idleFrames >= Time::frames()) return false;
    (*idlest)->leaveDevice();
  }
  return true;
}

// What can't be read becomes a single white pixel, so that it is read and reported once.
void Texture::read() {
  if (texture_ || !pixels_.bytes.empty()) return;
  const auto bytes = Content::text(file_);
  auto pixels = bytes ? Pixels::fromBytes(*bytes) : std::nullopt;
  if (bytes && !pixels) Log::error(file_ + " is no picture");
  if (!pixels || pixels->width == 0) {
    pixels = Pixels(1, 1);
    pixels->bytes.assign(4, 255);
  }
  pixels_ = std::move(*pixels);
  width_ = pixels_.width;
  height_ = pixels_.height;
}

void Texture::update(int x, int y, const Pixels& part) {
  read();
  file_.clear();  // it no longer is what the file holds
  std::erase(replaceable(), this);
  if (texture_) {
    const SDL_Rect area{x, y, part.width, part.height};
    SDL_UpdateTexture(texture_, &area, part.bytes.data(), part.width * 4);
    return;
  }
  for (int row = 0; row < part.height; ++row) {
    std::copy_n(part.at(0, row), static_cast<std::size_t>(part.width) * 4, pixels_.at(x, y + row));
  }
}

float Texture::alphaAt(Vec2 at) {
  if (alphas_.empty()) {
    std::optional<Pixels> pixels;
    if (!pixels_.bytes.empty()) pixels = pixels_;
    if (!pixels && !file_.empty()) pixels = Pixels::fromBytes(Content::text(file_).value_or(""));
    alphas_.assign(static_cast<std::size_t>(width_) * static_cast<std::size_t>(height_), 255);
    for (std::size_t i = 0; pixels && i < alphas_.size(); ++i) alphas_[i] = pixels->bytes[i * 4 + 3];
  }
  const auto index = [](float share, int count) {
    return static_cast<std::size_t>(std::clamp(static_cast<int>(share * static_cast<float>(count)), 0, count - 1));
  };
  return alphas_[index(at.y, height_) * static_cast<std::size_t>(width_) + index(at.x, width_)] / 255.0f;
}

void Texture::setSharp(bool sharp) {
  sharp_ = sharp;
  if (texture_) SDL_SetTextureScaleMode(texture_, sharp ? SDL_ScaleModeNearest : SDL_ScaleModeLinear);
}

SDL_Texture* Texture::onDevice(const std::shared_ptr<GraphicsDevice>& device) {
  lastUse_ = Time::frames();
  if (std::exchange(device->shedsIdleTextures, false)) {
    for (Texture* texture : std::vector(replaceable())) {
      if (texture->lastUse_ + IdleForALoad < Time::frames()) texture->leaveDevice();
    }
  }
  if (texture_) return texture_;
  makeRoom(IdleForADrawing);
  // A sheet goes from the decoder straight to the device: fresh memory for a copy costs more than decoding it.
  Surface sheet = pixels_.bytes.empty() ? decodePicture(Content::text(file_, Missing::IsFine).value_or("")) : nullptr;
  if (sheet && (sheet->w != width_ || sheet->h != height_)) sheet = nullptr;
  if (!sheet) read();
  texture_ = SDL_CreateTexture(device->renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, width_, height_);
  if (!texture_) throw std::runtime_error(std::string("no room for a texture: ") + SDL_GetError());
  device_ = device;
  if (!file_.empty()) replaceable().push_back(this);
  SDL_UpdateTexture(texture_, nullptr, sheet ? sheet->pixels : pixels_.bytes.data(), sheet ? sheet->pitch : width_ * 4);
  SDL_SetTextureBlendMode(texture_, SDL_BLENDMODE_BLEND);
  setSharp(sharp_);
  pixels_ = {};
  return texture_;
}

}
