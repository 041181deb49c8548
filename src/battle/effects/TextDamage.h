#pragma once

#include <string>

#include "engine/Component.h"
#include "engine/Vector.h"
#include "records/enums/Battle.h"

namespace engine {
class Label;
}

// A text that jumps out of a unit, or falls from it, and is gone after a moment.
class TextDamage : public engine::Component {
  DESCRIBED(TextDamage)

  engine::Ref<engine::Label> text;
  TextType textType = TextType::DAMAGE;
  float rise = 0;  // units a second; it falls below 0

  void SetText(const std::string& value, TextType type);
  void Accompany(engine::Object& unit);
  void Deactive();
  engine::Rect Area() const;  // that its letters cover in the world

  void onFrame() override;

 private:
  engine::Ref<engine::Object> beside;  // whom it accompanies, if anybody
  float lastX = 0;                     // of the one beside it
};
