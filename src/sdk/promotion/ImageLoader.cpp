#include "sdk/promotion/ImageLoader.h"

#include "engine/drawing/Picture.h"
#include "engine/Files.h"
#include "engine/Json.h"
#include "engine/MainThreadQueue.h"
#include "sdk/app/SdkUtil.h"
#include "sdk/promotion/DownLoadUtil.h"

namespace {

std::shared_ptr<engine::Texture> Read(const std::filesystem::path& file) {
  auto pixels = engine::Pixels::fromBytes(engine::Files::read(file).value_or(""));
  return pixels ? engine::Texture::make(std::move(*pixels)) : nullptr;
}

void Deliver(const std::string& url, const ImageLoader::onLoadImageTexture& cb) {
  const auto file = DownLoadUtil::pathCache() / ImageLoader::url2nameData(url, ImageLoader::TypeImage);
  auto texture = Read(file);
  SdkUtil::logd(texture ? "imageLoader coDownloadImage Success" : "imageLoader coDownloadImage err");
  if (texture) return cb(std::move(texture));
  engine::Files::remove(file);  // so the next request downloads it again
}

}

std::string ImageLoader::url2nameData(const std::string& url, int typeData) {
  constexpr std::size_t LongestName = 200;  // file systems take 255
  std::string stem = url;
  std::string extension = typeData == TypeText ? ".txt" : typeData == TypeImage ? ".jpg" : ".dat";
  const std::size_t dot = url.rfind('.');
  const std::size_t length = dot == std::string::npos ? 0 : url.size() - dot;
  if (length >= 3 && length <= 5 && url.find('/', dot) == std::string::npos) {
    stem = url.substr(0, dot);
    extension = url.substr(dot);
  }
  std::string name = engine::toBase64({stem.begin(), stem.end()});
  std::ranges::replace(name, '/', '_');
  if (name.size() > LongestName) name = name.substr(0, LongestName) + std::to_string(std::hash<std::string>{}(stem));
  return name + extension;
}

void ImageLoader::loadImageTexture(const std::string& url, int, int, onLoadImageTexture cb) {
  SdkUtil::logd("ImageLoader _loadimageTexture: url=" + url);
  SdkUtil::logd("ImageLoader coDownloadImage: imageUrl=" + url);
  const std::string name = url2nameData(url, TypeImage);
  if (engine::Files::exists(DownLoadUtil::pathCache() / name)) {
    SdkUtil::logd("ImageLoader coDownloadImage: pathimg=" + name);
    if (cb) SdkUtil::logd("ImageLoader coDownloadImage getcache");
  }
  DownLoadUtil::downloadImg(url, "", [url, cb = std::move(cb)](int state) {
    if (state != 1) return SdkUtil::logd("imageLoader coDownloadImage imageUrl err=" + url);
    if (cb) engine::MainThreadQueue::shared().post([url, cb] { Deliver(url, cb); });
  });
}

void ImageLoader::loadTexttureFromCache(const std::string& name, int, int, onLoadImageTexture cbLoad) {
  SdkUtil::logd("ImageLoader loadTexttureFromCache name=" + name);
  if (!cbLoad) return;
  engine::MainThreadQueue::shared().post([name, cbLoad] { cbLoad(Read(DownLoadUtil::pathCache() / name)); });
}

void ImageLoader::saveTextturetocache(const engine::Pixels& picture, const std::string& name) {
  try {
    engine::Files::write(DownLoadUtil::pathCache() / name, picture.toPng());
  } catch (const engine::FileError& error) {
    SdkUtil::logd(std::string("ImageLoader-saveTextturetocache err=") + error.what());
  }
}

void ImageLoader::LoadSprite(const std::string& name, std::function<void(std::shared_ptr<engine::Picture>)> action) {
  engine::MainThreadQueue::shared().post([name, action] { action(CreateSprite(Read(name + ".png"))); });
}

void ImageLoader::SaveTexture(const engine::Pixels& picture, const std::string& name) {
  engine::Files::write(name + ".png", picture.toPng());
}

std::shared_ptr<engine::Picture> ImageLoader::CreateSprite(std::shared_ptr<engine::Texture> texture) {
  constexpr float PixelsPerUnit = 100;
  return texture ? engine::Picture::of(std::move(texture), PixelsPerUnit, {0, 0}) : nullptr;
}
