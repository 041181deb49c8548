/*
 * Puts all downloads through one queue. The three public calls differ in their log line and type
 * number; Download checks the address and settles the file, and Begin sends the request or lets it
 * wait. Each answer is written to its file, reported to its callback, and followed by the next
 * download in the queue.
 */
#include "sdk/promotion/DownLoadUtil.h"

#include "engine/Files.h"
#include "engine/Guard.h"
#include "engine/Owned.h"
#include "platform/Http.h"
#include "sdk/app/SdkUtil.h"
#include "sdk/promotion/ImageLoader.h"

DESCRIBE(DownLoadUtil, engine::Component)

namespace {

// A failed answer and a failed write both give false. The FileError ends here, so it can't keep
// the next download from starting.
bool Store(const std::filesystem::path& path, int typeData, const engine::HttpAnswer& answer) {
  if (!answer.ok) {
    SdkUtil::logd("DownLoadUtil err=" + answer.error);
    return false;
  }
  try {
    engine::Files::write(path, answer.body);
    SdkUtil::logd("DownLoadUtil done 1");
    return true;
  } catch (const engine::FileError& error) {
    SdkUtil::logd("DownLoadUtil err write file err=" + std::to_string(typeData));
    SdkUtil::logd(std::string("DownLoadUtil err write file err=") + error.what());
    return false;
  }
}

}

std::filesystem::path DownLoadUtil::pathCache() {
  return engine::Files::folder() / "caches";
}

void DownLoadUtil::downloadText(const std::string& url, const std::string& path, onDownloadFile cb) {
  SdkUtil::logd("downloadText=" + url);
  Download(url, path, 0, std::move(cb));
}
void DownLoadUtil::downloadImg(const std::string& url, const std::string& path, onDownloadFile cb) {
  SdkUtil::logd("downloadImg=" + url);
  Download(url, path, 1, std::move(cb));
}
void DownLoadUtil::downloadData(const std::string& url, const std::string& path, onDownloadFile cb) {
  SdkUtil::logd("downloadData=" + url);
  Download(url, path, 2, std::move(cb));
}

void DownLoadUtil::Download(const std::string& url, const std::string& path, int typeData, onDownloadFile cb) {
  constexpr std::size_t ShortestPath = 3;
  const auto loader = Instance();
  // Without an instance the request is dropped and its callback isn't called.
  if (!loader) return;
  if (!IsOnTheWeb(url)) return cb ? cb(-1) : void();
  // A path under three characters counts as none. A file with a path of its own is fetched again
  // even if it exists.
  if (path.size() >= ShortestPath) return loader->Begin({url, path, typeData, std::move(cb)});
  const std::filesystem::path cached = pathCache() / ImageLoader::url2nameData(url, typeData);
  if (!engine::Files::exists(cached)) return loader->Begin({url, cached, typeData, std::move(cb)});
  if (cb) cb(1);
}

void DownLoadUtil::Begin(Object4DownloadUtil download) {
  if (isloading) {
    SdkUtil::logd("DownLoadUtil-doDownloadData: pending");
    return listLoad.push_back(std::move(download));
  }
  isloading = true;
  SdkUtil::logd("DownLoadUtil=" + download.url + ", type=" + std::to_string(download.typeData));
  // The address is copied here, before the next statement moves the download into the lambda.
  engine::HttpRequest request{.url = download.url, .seconds = LongestWait};
  const auto onAnswer = [this, download = std::move(download)](const engine::HttpAnswer& answer) {
    // Cleared before the callback, so that a download asked for in it starts at once. The test
    // below then finds isloading set and leaves the queue to that download's answer.
    isloading = false;
    const int state = Store(download.path, download.typeData, answer) ? 1 : -1;
    if (download.cb) engine::guarded(this, "a download", [&] { download.cb(state); });
    if (!alive() || isloading || listLoad.empty()) return;
    Object4DownloadUtil next = std::move(listLoad.front());
    listLoad.pop_front();
    Begin(std::move(next));
  };
  engine::Http::shared().send(std::move(request), engine::owned(this, onAnswer));
}
