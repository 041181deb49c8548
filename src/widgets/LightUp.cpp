/*
 * Walks all graphics below an object, inactive ones too, and lets the name of each decide whether
 * it gets a new picture, a tint or nothing.
 */
#include "widgets/LightUp.h"

#include <algorithm>
#include <array>

#include "data/DataChapterSO.h"
#include "engine/drawing/Sprite.h"
#include "engine/interface/Image.h"
#include "engine/Object.h"

namespace {

void show(engine::Graphic& layer, const std::string& picture) {
  // Without a name the layer keeps the picture it has.
  if (picture.empty()) return;
  if (auto* const sprite = dynamic_cast<engine::Sprite*>(&layer)) sprite->setPicture(engine::Picture::load(picture));
  if (auto* const image = dynamic_cast<engine::Image*>(&layer)) image->setPicture(engine::Picture::load(picture));
}

}

void LightUp(const engine::Object& scenery, const Daylight& light) {
  constexpr std::array Hills{"Clouds", "Far", "Middle", "Mist", "Floor", "Near", "Roof"};
  for (engine::Graphic* const layer : scenery.allBelow<engine::Graphic>(engine::Inactive::Include)) {
    if (dynamic_cast<engine::Group*>(layer)) continue;  // it would tint its members again
    const std::string& name = layer->object().name;
    if (name == "Sky") {
      show(*layer, light.sky);
    } else if (name == "Light") {
      show(*layer, light.sun);
    } else if (name != "Stars" && name != "Weather" && name != "Lights") {
      const bool isHill = std::ranges::find(Hills, name) != Hills.end();
      // Multiplies the colour that the layer has now, so its own shading is kept and repeated
      // calls add up: 0.5 and then 0.5 again leaves 0.25.
      layer->setColor(layer->color() * (isHill ? light.hills : light.ground));
    }
  }
}
