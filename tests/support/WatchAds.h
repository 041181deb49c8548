#pragma once

#include "platform/local/LocalAds.h"

// From now until the next start of the game, every ad has this viewer.
inline engine::LocalAds& watchAds(engine::LocalAds::Viewer viewer = engine::LocalAds::Viewer::Patient) {
  auto service = std::make_unique<engine::LocalAds>();
  engine::LocalAds& used = *service;
  used.viewer = viewer;
  engine::Ads::use(std::move(service));
  return used;
}
