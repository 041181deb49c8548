/*
 * Loads flag pictures by country code and, apart from that, answers from a fixed list which
 * countries have a flag. The two can differ: a picture may load for a country that hasFlag denies,
 * since hasFlag looks only at the list.
 */
#include "sdk/countries/FlagManager.h"

#include "engine/drawing/Picture.h"
#include "engine/Random.h"

using engine::Picture;

namespace {

constexpr std::array<std::string_view, 1> listFlagSuport{"us"};

}

std::shared_ptr<Picture> FlagManager::getFlagSprite(const std::string& countryCode, const std::string& defaultcode) {
  // The codes enter the path as they are given, with no change of case.
  for (const std::string& path : {"Flags/" + countryCode, "Flags/" + defaultcode}) {
    if (Picture::exists(path)) return Picture::load(path);
  }
  return nullptr;
}

std::shared_ptr<engine::Texture> FlagManager::getFlagTexture(const std::string& countryCode,
                                                             const std::string& defaultcode) {
  const auto flag = getFlagSprite(countryCode, defaultcode);
  return flag ? flag->texture : nullptr;
}

bool FlagManager::hasFlag(const std::string& countryCode) {
  return std::ranges::count(listFlagSuport, countryCode) > 0;
}

std::string FlagManager::getRanDomFlagSuport() {
  return std::string(engine::Random::shared().oneOf(listFlagSuport));
}
