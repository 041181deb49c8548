#pragma once

#include <string>

#include "engine/Component.h"
#include "records/enums/Battle.h"

namespace engine {
class Label;
}

// A text that jumps out of a unit and is gone after a moment.
class TextDamage : public engine::Component {
  DESCRIBED(TextDamage)

  engine::Ref<engine::Label> text;
  TextType textType = TextType::DAMAGE;

  void SetText(const std::string& value, TextType type);
  void Deactive();
};
