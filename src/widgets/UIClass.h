#pragma once

#include <memory>
#include <string>

#include "engine/Component.h"

namespace engine {
class Image;
class Material;
}

// The sign of a faction glows over the battle while its skill works, and then fades.
class UIClass : public engine::Component {
  DESCRIBED(UIClass)

  engine::Ref<engine::Image> Img;
  float minValue = 0;  // of the glow
  float maxValue = 0.5f;
  float activeDelay = 0;  // seconds
  float activeDurations = 5;
  float fadeInDurations = 1;
  float fadeOutDurations = 1;

  void InitClass(engine::Color color);
  void ActiveClass();    // one step of fading in
  void DeactiveClass();  // one step of fading out
  void onFrame() override;

 private:
  // False when its time is over.
  bool Fade(float& left, float change);

  engine::Material* material = nullptr;  // the image's own
  float currentDelay = 0;
  float currentDuration = 0;
  float currentFadeIn = 0;
  float currentFadeOut = 0;
  float currentValue = 0;
  bool active = false;
};
