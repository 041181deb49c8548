#pragma once

#include <memory>
#include <string>

namespace engine {
class Picture;
class Texture;
}

// Flags of players' countries.
struct FlagManager {
  // A country without a flag gets that of the default country; nothing when that has none either.
  static std::shared_ptr<engine::Picture> getFlagSprite(const std::string& countryCode,
                                                        const std::string& defaultcode = "us");
  // The sheet that holds that picture.
  static std::shared_ptr<engine::Texture> getFlagTexture(const std::string& countryCode,
                                                         const std::string& defaultcode = "us");
  // Of the countries that are sure to have a flag, whatever pictures the game ships.
  static std::string getRanDomFlagSuport();
  static bool hasFlag(const std::string& countryCode);
};
