/*
 * Finds flags by one test, whether a picture exists for the code; getFlagTexture relies on
 * getFlagSprite for the choice and passes on its null.
 */
#include "sdk/language/FlagManager.h"

#include "engine/drawing/Picture.h"

using engine::Picture;

std::shared_ptr<Picture> FlagManager::getFlagSprite(const std::string& countryCode, const std::string& defaultcode) {
  const std::string& shown = hasFlag(countryCode) ? countryCode : defaultcode;
  // The default may lack a picture too, so the chosen code is tested before it is loaded.
  return hasFlag(shown) ? Picture::load("Flags/" + shown) : nullptr;
}

std::shared_ptr<engine::Texture> FlagManager::getFlagTexture(const std::string& countryCode,
                                                             const std::string& defaultcode) {
  const auto flag = getFlagSprite(countryCode, defaultcode);
  return flag ? flag->texture : nullptr;
}

bool FlagManager::hasFlag(const std::string& countryCode) {
  return Picture::exists("Flags/" + countryCode);
}
