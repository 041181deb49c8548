#pragma once

#include <memory>
#include <string>

namespace engine {
class Texture;
}

// An advertisement of our own, for another game of ours.
struct MyOpenAdsOb {
  int idOb = 0;
  std::string linkAds;
  std::string gameId;  // in the store, or the address of a page
  std::shared_ptr<engine::Texture> texture;
};
