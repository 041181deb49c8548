#pragma once

#include <memory>
#include <string>
#include <string_view>

namespace engine {
class Texture;
}

// An advertisement of our own, for another game of ours.
struct MyOpenAdsOb {
  int idOb = 0;
  std::string linkAds;
  std::string gameId;  // in the store, or the address of a page
  std::shared_ptr<engine::Texture> texture;

  std::string ToString() const;            // "id:7,link:…,gid:…"
  void fromString(std::string_view text);  // takes those parts in any order, and skips others
};
