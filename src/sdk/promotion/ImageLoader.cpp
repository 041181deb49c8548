/*
 * Delivers pictures by web address, from the folder of downloads if the file is there and
 * otherwise from the web, one download at a time. loadImageTexture queues a request and
 * LoadWaiting works through the queue; a download halts it until Receive has dealt with the
 * answer. Both ways meet in url2nameData, which must give the same name for saving and for
 * finding. A failed download is only logged, and its callback isn't called.
 */
#include "sdk/promotion/ImageLoader.h"

#include "engine/drawing/Picture.h"
#include "engine/Files.h"
#include "engine/Guard.h"
#include "engine/Json.h"
#include "engine/MainThreadQueue.h"
#include "engine/Owned.h"
#include "platform/Http.h"
#include "sdk/app/SdkUtil.h"
#include "sdk/promotion/DownLoadUtil.h"
#include "sdk/promotion/FileHandler.h"

DESCRIBE(ImageLoader, engine::Component)

namespace {

std::shared_ptr<engine::Texture> Read(const std::filesystem::path& file) {
  auto pixels = engine::Pixels::fromBytes(FileHandler::readBytes(file));
  return pixels ? engine::Texture::make(std::move(*pixels)) : nullptr;
}

void DeliverFromCache(const std::string& name, const ImageLoader::onLoadImageTexture& cb) {
  SdkUtil::logd(engine::format("ImageLoader coDownloadImage: pathimg={0}, cb={1}", name, bool(cb)));
  // Without a callback only the file was wanted, and it is there.
  if (!cb) return;
  SdkUtil::logd("ImageLoader coDownloadImage getcache");
  // Path and callback are captured by value, because the caller's request doesn't outlive its turn
  // in LoadWaiting.
  engine::MainThreadQueue::shared().post([file = DownLoadUtil::pathCache() / name, cb] {
    auto texture = Read(file);
    SdkUtil::logd(engine::format("ImageLoader coDownloadImage: cb={0}, tt={1}", true, bool(texture)));
    if (!texture) engine::Files::remove(file);  // so the next request downloads it again
    cb(std::move(texture));
  });
}

}

std::string ImageLoader::url2nameData(const std::string& url, int typeData) {
  constexpr std::size_t LongestName = 200;  // file systems take 255
  std::string stem = url;
  std::string extension = typeData == TypeText ? ".txt" : typeData == TypeImage ? ".jpg" : ".dat";
  const std::size_t dot = url.rfind('.');
  const std::size_t length = dot == std::string::npos ? 0 : url.size() - dot;
  // The length includes the dot. "x/b.png" ends in ".png", 4 long, and keeps it as its extension;
  // in "x.y/b" the last dot gives ".y/b", also 4 long, but the slash shows that it is no
  // extension.
  if (length >= 3 && length <= 5 && url.find('/', dot) == std::string::npos) {
    stem = url.substr(0, dot);
    extension = url.substr(dot);
  }
  std::string name = engine::toBase64({stem.begin(), stem.end()});
  // Base64 uses the slash, which in a file name would begin a folder.
  std::ranges::replace(name, '/', '_');
  // The hash of the whole stem tells apart long addresses that begin alike. 200 characters, up to
  // 20 digits of a 64-bit hash and 5 of extension stay below the limit.
  if (name.size() > LongestName) name = name.substr(0, LongestName) + std::to_string(std::hash<std::string>{}(stem));
  return name + extension;
}

void ImageLoader::loadImageTexture(const std::string& url, int, int, onLoadImageTexture cb) {
  SdkUtil::logd(engine::format("ImageLoader _loadimageTexture: url={0}, cb={1}", url, bool(cb)));
  const auto loader = Instance();
  if (!loader) return;
  if (loader->isloading) SdkUtil::logd("ImageLoader: pending");
  loader->listLoad.push_back({url, std::move(cb)});
  loader->LoadWaiting();
}

// Serves the requests in their order, up to the first picture that has to come from the web.
void ImageLoader::LoadWaiting() {
  // Download sets isloading and so ends the loop; its answer calls LoadWaiting again for the rest.
  while (!isloading && !listLoad.empty()) {
    Object4Imageloadder request = std::move(listLoad.front());
    listLoad.pop_front();
    SdkUtil::logd("ImageLoader coDownloadImage: imageUrl=" + request.url);
    const std::string name = url2nameData(request.url, TypeImage);
    if (engine::Files::exists(DownLoadUtil::pathCache() / name)) {
      DeliverFromCache(name, request.cbTT);
    } else if (DownLoadUtil::IsOnTheWeb(request.url)) {
      Download(std::move(request));
    } else {
      // Treated as a failed download: it is logged, and the loop goes on to the next request.
      Receive(request, engine::HttpAnswer::failure("it is no web address"));
    }
  }
}

void ImageLoader::Download(Object4Imageloadder request) {
  isloading = true;
  engine::Http::shared().send({.url = request.url, .seconds = DownLoadUtil::LongestWait},
                              engine::owned(this, [this, request](const engine::HttpAnswer& answer) {
                                // isloading stays set while the callback runs, so a picture asked
                                // for in it joins the queue and is served by LoadWaiting below, in
                                // its order.
                                engine::guarded(this, "a picture", [&] { Receive(request, answer); });
                                if (!alive()) return;
                                isloading = false;
                                LoadWaiting();
                              }));
}

void ImageLoader::Receive(const Object4Imageloadder& request, const engine::HttpAnswer& answer) {
  if (!answer.ok) return SdkUtil::logd("imageLoader coDownloadImage imageUrl err=" + answer.error);
  auto pixels = engine::Pixels::fromBytes(answer.body);
  if (!pixels) return SdkUtil::logd("imageLoader coDownloadImage err");
  SdkUtil::logd("imageLoader coDownloadImage Success");
  // Saved first, since the next line moves the pixels into the texture.
  saveTextturetocache(*pixels, url2nameData(request.url, TypeImage));
  if (request.cbTT) request.cbTT(engine::Texture::make(std::move(*pixels)));
}

// Takes a name within the folder, not an address. The callback gets null for a file that can't be
// read, and that file is left in place, unlike in DeliverFromCache.
void ImageLoader::loadTexttureFromCache(const std::string& name, int, int, onLoadImageTexture cbLoad) {
  SdkUtil::logd("ImageLoader loadTexttureFromCache name=" + name);
  if (!cbLoad) return;
  engine::MainThreadQueue::shared().post([name, cbLoad] { cbLoad(Read(DownLoadUtil::pathCache() / name)); });
}

// An error in writing is only logged, so Receive still delivers the picture. The bytes are PNG
// even under a name ending in ".jpg"; Read goes by the bytes alone.
void ImageLoader::saveTextturetocache(const engine::Pixels& picture, const std::string& name) {
  try {
    FileHandler::writeBytes(DownLoadUtil::pathCache() / name, picture.toPng());
  } catch (const engine::FileError& error) {
    SdkUtil::logd(std::string("ImageLoader-saveTextturetocache err=") + error.what());
  }
}

// Counterpart of SaveTexture: both add ".png" to the name and don't place it in the folder of
// downloads.
void ImageLoader::LoadSprite(const std::string& name, std::function<void(std::shared_ptr<engine::Picture>)> action) {
  engine::MainThreadQueue::shared().post([name, action] { action(CreateSprite(Read(name + ".png"))); });
}

// Errors in writing reach the caller here, unlike in saveTextturetocache.
void ImageLoader::SaveTexture(const engine::Pixels& picture, const std::string& name) {
  FileHandler::writeBytes(name + ".png", picture.toPng());
}

std::shared_ptr<engine::Picture> ImageLoader::CreateSprite(std::shared_ptr<engine::Texture> texture) {
  constexpr float PixelsPerUnit = 100;
  // Null passes through, so the action of LoadSprite has to expect it.
  return texture ? engine::Picture::of(std::move(texture), PixelsPerUnit, {0, 0}) : nullptr;
}
