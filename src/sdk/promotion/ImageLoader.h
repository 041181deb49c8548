#pragma once

#include <functional>
#include <memory>
#include <string>

namespace engine {
class Picture;
class Texture;
}

// Pictures from the web. What has been fetched once is kept in the folder of downloads.
struct ImageLoader {
  using onLoadImageTexture = std::function<void(std::shared_ptr<engine::Texture>)>;

  // The name in that folder of what comes from an address: 0 text, 1 picture, else data.
  static std::string url2nameData(const std::string& url, int typeData);

  // On a later frame. The callback never hears of a picture that can't be had. The size is a wish for the server's
  // sake; the picture comes as it is.
  static void loadImageTexture(const std::string& url, int w, int h, onLoadImageTexture cb);
  // Nothing for no texture.
  static std::shared_ptr<engine::Picture> CreateSprite(std::shared_ptr<engine::Texture> texture);
};
