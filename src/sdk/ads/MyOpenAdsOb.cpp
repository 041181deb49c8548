/*
 * Writes an advertisement as labelled parts separated by commas and reads it back.
 */
#include "sdk/ads/MyOpenAdsOb.h"

#include "engine/Numbers.h"
#include "engine/Text.h"

std::string MyOpenAdsOb::ToString() const {
  return engine::format("id:{0},link:{1}", idOb, linkAds) + (gameId.empty() ? "" : ",gid:" + gameId);
}

void MyOpenAdsOb::fromString(std::string_view text) {
  if (text.size() <= 10) return;
  for (const std::string& part : engine::itemsOf(text, ',')) {
    const std::string value = part.substr(part.find(':') + 1);
    if (part.starts_with("id:")) idOb = engine::wholeOrZero(value);
    if (part.starts_with("link:")) linkAds = value;
    if (part.starts_with("gid:")) gameId = value;
  }
}
