/*
 * Takes a glow through a delay, an active time and a fade-out by writing the opacity of the
 * image's material. InitClass copies the set durations into counters that onFrame runs down, and
 * once the fade-out has used up its time the object destroys itself.
 */
#include "widgets/UIClass.h"

#include "engine/drawing/Material.h"
#include "engine/interface/Image.h"
#include "engine/Time.h"

DESCRIBE(UIClass, engine::Component, Img, minValue, maxValue, activeDelay, activeDurations, fadeInDurations,
         fadeOutDurations)

namespace {
constexpr char opacityName[] = "_Opacity";
constexpr char colorName[] = "_Color0";
}

void UIClass::InitClass(engine::Color color) {
  material = &Img->ownMaterial();
  currentDelay = activeDelay;
  currentDuration = activeDurations;
  currentFadeIn = fadeInDurations;
  currentFadeOut = fadeOutDurations;
  currentValue = minValue;
  material->colors[colorName] = color;
  material->numbers[opacityName] = minValue;
  active = true;
}

void UIClass::onFrame() {
  if (!active) return;
  if (currentDelay > 0) {
    currentDelay -= engine::Time::frame();
    return;
  }
  // The fade-in is part of the active time: by default 5 seconds, of which the first brings the
  // glow up and the other four hold it.
  if (currentDuration <= 0) return DeactiveClass();
  currentDuration -= engine::Time::frame();
  ActiveClass();
}

void UIClass::ActiveClass() {
  // By default 0.5 / 1, so the opacity rises by 0.5 a second.
  Fade(currentFadeIn, maxValue / fadeInDurations);
}

void UIClass::DeactiveClass() {
  if (!Fade(currentFadeOut, -maxValue / fadeOutDurations)) object().destroy();
}

bool UIClass::Fade(float& left, float change) {
  if (left <= 0) return false;
  left -= engine::Time::frame();
  currentValue += change * engine::Time::frame();
  material->numbers[opacityName] = std::clamp(currentValue, minValue, maxValue);
  return true;
}
