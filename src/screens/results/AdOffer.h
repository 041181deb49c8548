#pragma once

#include "engine/Component.h"

namespace engine {
class Button;
class ClipPlayer;
class Image;
class Label;
}

// The rewarded ad that a battle's result offers. While it can be taken, its button glows and beckons.
class AdOffer : public engine::Component {
  DESCRIBED(AdOffer)

  static constexpr int Most = 3;  // that a counter allows

  engine::Ref<engine::Button> btnAds;
  engine::Ref<engine::Label> txtCountAds;
  engine::Ref<engine::Image> imgAds;
  std::vector<std::string> spAds;  // pictures of the offer that is gone, and of the one that stands
  engine::Ref<engine::ClipPlayer> animAds;
  engine::Ref<engine::Object> lightAds;

  void Show(int left, bool isOffered);
};
