#pragma once

#include <memory>
#include <string>

namespace engine {
class Picture;
}

// Flags of players' countries.
struct FlagManager {
  // That of the default country for one without a flag; nothing when that has none either.
  static std::shared_ptr<engine::Picture> getFlagSprite(const std::string& countryCode,
                                                        const std::string& defaultcode = "us");
  static bool hasFlag(const std::string& countryCode);
};
