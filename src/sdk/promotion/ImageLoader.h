#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <string>

#include "framework/Singleton.h"

namespace engine {
struct HttpAnswer;
class Picture;
struct Pixels;
class Texture;
}

// Pictures from the web, one at a time. What has been fetched once is kept in the folder of downloads.
class ImageLoader : public Singleton<ImageLoader> {
  DESCRIBED(ImageLoader)
 public:
  using onLoadImageTexture = std::function<void(std::shared_ptr<engine::Texture>)>;

  // The name in that folder of what comes from an address. Any other type is plain data.
  static constexpr int TypeText = 0, TypeImage = 1;
  static std::string url2nameData(const std::string& url, int typeData);

  // On a later frame. The callback never hears of a download that fails, and gets nothing for a kept picture that
  // can't be read. The size is only a wish: the picture comes as it is.
  static void loadImageTexture(const std::string& url, int w, int h, onLoadImageTexture cb);
  // By a name of that folder, on a later frame; nothing for a picture that isn't there.
  static void loadTexttureFromCache(const std::string& name, int w, int h, onLoadImageTexture cbLoad);
  static void saveTextturetocache(const engine::Pixels& picture, const std::string& name);
  // The same for <name>.png in the player's folder.
  static void LoadSprite(const std::string& name, std::function<void(std::shared_ptr<engine::Picture>)> action);
  static void SaveTexture(const engine::Pixels& picture, const std::string& name);
  // Nothing for no texture.
  static std::shared_ptr<engine::Picture> CreateSprite(std::shared_ptr<engine::Texture> texture);

 private:
  struct Object4Imageloadder {
    std::string url;
    onLoadImageTexture cbTT;
  };

  void LoadWaiting();
  void Download(Object4Imageloadder request);
  static void Receive(const Object4Imageloadder& request, const engine::HttpAnswer& answer);

  bool isloading = false;
  std::deque<Object4Imageloadder> listLoad;
};
