#pragma once

#include "engine/Component.h"
#include "records/DataTypeResource.h"

namespace engine {
class Label;
}
class VisualResUI;

// A resource with a text of the caller's choice: a price, or the chance that it drops.
class CardResUI : public engine::Component {
  DESCRIBED(CardResUI)

  engine::Ref<VisualResUI> res;
  engine::Ref<engine::Label> txPercent;

  void Init(const DataTypeResource& type, std::string text);
};
