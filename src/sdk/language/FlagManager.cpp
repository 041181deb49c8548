#include "sdk/language/FlagManager.h"

#include "engine/drawing/Picture.h"

using engine::Picture;

std::shared_ptr<Picture> FlagManager::getFlagSprite(const std::string& countryCode, const std::string& defaultcode) {
  const std::string& shown = hasFlag(countryCode) ? countryCode : defaultcode;
  return hasFlag(shown) ? Picture::load("Flags/" + shown) : nullptr;
}

bool FlagManager::hasFlag(const std::string& countryCode) {
  return Picture::exists("Flags/" + countryCode);
}
