/*
 * Logs each path before touching the file, so that it is on record even if the access fails.
 */
#include "sdk/promotion/FileHandler.h"

#include "engine/Files.h"
#include "sdk/app/SdkUtil.h"

void FileHandler::writeBytes(const std::filesystem::path& path, std::string_view data) {
  SdkUtil::logd("writeBytes path=" + path.string());
  engine::Files::write(path, data);
}

std::string FileHandler::readBytes(const std::filesystem::path& path) {
  SdkUtil::logd("readBytes path=" + path.string());
  // An empty file and a missing one look alike to the caller.
  return engine::Files::read(path).value_or("");
}
