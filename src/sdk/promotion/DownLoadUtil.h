#pragma once

#include <deque>
#include <filesystem>

#include "framework/Singleton.h"

// Fetches files from the web into the folder of downloads, one at a time.
class DownLoadUtil : public Singleton<DownLoadUtil> {
  DESCRIBED(DownLoadUtil)
 public:
  using onDownloadFile = std::function<void(int state)>;  // 1 the file is there, -1 it isn't

  static constexpr int LongestWait = 30;  // seconds for one download; others wait behind it

  static std::filesystem::path pathCache();
  // Addresses come from remote configuration, which has no business with the files of this device.
  static bool IsOnTheWeb(std::string_view url) { return url.starts_with("https://") || url.starts_with("http://"); }

  // Without a path the file goes into the folder of downloads, unless it is there already.
  static void downloadText(const std::string& url, const std::string& path, onDownloadFile cb);
  static void downloadImg(const std::string& url, const std::string& path, onDownloadFile cb);
  static void downloadData(const std::string& url, const std::string& path, onDownloadFile cb);

 private:
  struct Object4DownloadUtil {
    std::string url;
    std::filesystem::path path;
    int typeData;
    onDownloadFile cb;
  };

  static void Download(const std::string& url, const std::string& path, int typeData, onDownloadFile cb);
  void Begin(Object4DownloadUtil download);

  bool isloading = false;
  std::deque<Object4DownloadUtil> listLoad;
};
