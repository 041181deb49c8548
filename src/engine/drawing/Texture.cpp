/*
 * Keeps a texture's pixels in its file, in memory or on the graphics device, and moves them as
 * needed. load() usually reads just a sheet's head for the size; onDevice() unpacks and uploads
 * the pixels at first use and keeps no copy in memory. Textures that have a file can leave the
 * device when idle and are read again later. Those from make(), or changed by update(), have no
 * file to return to and so aren't in the list of replaceable ones.
 */
#include "engine/drawing/Texture.h"

#include <SDL.h>

#include <fstream>

#include "engine/Content.h"
#include "engine/drawing/Display.h"
#include "engine/drawing/GraphicsDevice.h"
#include "engine/drawing/Sheet.h"
#include "engine/Log.h"
#include "engine/Time.h"

namespace engine {

namespace {
constexpr std::uint64_t IdleForLong = 120;  // frames

// The textures that are on the device and can be read again from their files. It outlives them all.
std::vector<Texture*>& replaceable() {
  static auto* const textures = new std::vector<Texture*>;
  return *textures;
}

SheetHead headOf(const std::string& file) {
  std::array<char, sizeof(SheetHead)> head{};
  // A missing file leaves the head all 0, which lacks the mark and so counts as no sheet.
  std::ifstream stream(Content::folder() / file, std::ios::binary);
  stream.read(head.data(), head.size());
  return headOfSheet({head.data(), head.size()});
}
}

std::shared_ptr<Texture> Texture::load(std::string_view file) {
  return std::static_pointer_cast<Texture>(Content::shared("texture " + std::string(file), [file] {
    const std::shared_ptr<Texture> texture(new Texture);
    texture->file_ = file;
    const SheetHead head = headOf(texture->file_);
    texture->width_ = static_cast<int>(head.width);
    texture->height_ = static_cast<int>(head.height);
    // Settles the size at 1 by 1 now, before anyone asks for it.
    if (head.width == 0) texture->read();
    return texture;
  }));
}

// A copy is taken where a pixel of it is still drawn no larger than it is, so that nothing gets blurred.
Texture& Texture::drawnAt(float scale) {
  constexpr float Half = 0.5f;
  // At scale 0.2 the half is asked for 0.4 and its own half for 0.8, which is returned. Odd sizes
  // stop this, as halving would drop a row or column.
  if (scale > Half || file_.empty() || width_ % 2 != 0 || height_ % 2 != 0) return *this;
  if (!half_) {
    half_.reset(new Texture);
    half_->file_ = file_;
    // Counted from the file's full size, since unpackSheet() starts there each time.
    half_->halvings_ = halvings_ + 1;
    half_->width_ = width_ / 2;
    half_->height_ = height_ / 2;
    half_->sharp_ = sharp_;
  }
  return half_->drawnAt(scale / Half);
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

// Whatever is drawn in this frame or was in the last one stays.
void Texture::makeRoom() const {
  while (bytesOfFilesOnDevice() + bytes() > Budget) {
    const auto idlest = std::ranges::min_element(replaceable(), {}, &Texture::lastUse_);
    // In frame 50, one last used in 48 goes and one from 49 stays. If even the idlest is in use,
    // the budget is exceeded rather than a needed texture dropped.
    if (idlest == replaceable().end() || (*idlest)->lastUse_ + 1 >= Time::frames()) return;
    (*idlest)->leaveDevice();
  }
}

// A file that can't be read becomes a single white pixel, so that it is read and reported once.
void Texture::read() {
  if (texture_ || !pixels_.bytes.empty()) return;
  const auto file = Content::text(file_);
  if (file) {
    const auto pixels = unpackSheet(*file, halvings_);
    // Copied, because the unpacked bytes last only until the next unpackSheet().
    pixels_.bytes.assign(pixels.begin(), pixels.end());
  }
  if (pixels_.bytes.empty()) {
    if (file) Log::error(file_ + " is no sheet of pictures");
    width_ = height_ = 1;
    pixels_.bytes.assign(4, 255);
  }
  pixels_.width = width_;
  pixels_.height = height_;
}

void Texture::update(int x, int y, const Pixels& part) {
  // Has to come before the file's name is cleared: the pixels around the part are still needed
  // from it.
  read();
  file_.clear();  // it no longer is what the file holds
  // Off the list, so that it isn't dropped from the device: its file couldn't bring the change
  // back.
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
    // After an upload the pixels are gone from memory, so they are unpacked once more and only
    // their opacity is kept.
    const bool isInFile = pixels_.bytes.empty() && !file_.empty();
    const auto& pixels = isInFile ? unpackSheet(Content::text(file_).value_or(""), halvings_) : pixels_.bytes;
    // What can't be read counts as opaque.
    alphas_.assign(static_cast<std::size_t>(width_) * static_cast<std::size_t>(height_), 255);
    for (std::size_t i = 0; i * 4 < pixels.size(); ++i) alphas_[i] = pixels[i * 4 + 3];
  }
  const auto index = [](float share, int count) {
    // A share of 1 would give an index one past the end; the clamp makes it the last pixel.
    return static_cast<std::size_t>(std::clamp(static_cast<int>(share * static_cast<float>(count)), 0, count - 1));
  };
  return alphas_[index(at.y, height_) * static_cast<std::size_t>(width_) + index(at.x, width_)] / 255.0f;
}

void Texture::setSharp(bool sharp) {
  sharp_ = sharp;
  if (half_) half_->setSharp(sharp);
  if (texture_) SDL_SetTextureScaleMode(texture_, sharp ? SDL_ScaleModeNearest : SDL_ScaleModeLinear);
}

SDL_Texture* Texture::onDevice(const std::shared_ptr<GraphicsDevice>& device) {
  // Set first, so that neither the shedding nor makeRoom() takes this texture.
  lastUse_ = Time::frames();
  if (std::exchange(device->shedsIdleTextures, false)) {
    // Goes through a copy, as leaveDevice() erases from the list itself.
    for (Texture* texture : std::vector(replaceable())) {
      if (texture->lastUse_ + IdleForLong < Time::frames()) texture->leaveDevice();
    }
  }
  if (texture_) return texture_;
  makeRoom();
  // A sheet goes to the device without a copy of its own.
  const auto file = pixels_.bytes.empty() ? Content::text(file_, Missing::IsFine) : std::nullopt;
  std::span<const std::uint8_t> pixels = file ? unpackSheet(*file, halvings_) : std::span<const std::uint8_t>();
  // True for pixels already in memory as well as for a file that is missing or damaged; read()
  // handles them all. It may change the size to 1 by 1, so the device's texture is created only
  // afterwards.
  if (pixels.size() != bytes()) {
    read();
    pixels = pixels_.bytes;
  }
  texture_ = SDL_CreateTexture(device->renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, width_, height_);
  if (!texture_) throw std::runtime_error(std::string("no room for a texture: ") + SDL_GetError());
  device_ = device;
  if (!file_.empty()) replaceable().push_back(this);
  SDL_UpdateTexture(texture_, nullptr, pixels.data(), width_ * 4);
  SDL_SetTextureBlendMode(texture_, SDL_BLENDMODE_BLEND);
  // The new device texture doesn't know the mode yet, which may have been chosen before it
  // existed.
  setSharp(sharp_);
  pixels_ = {};
  return texture_;
}

}
