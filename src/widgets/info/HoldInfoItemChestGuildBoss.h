#pragma once

#include "engine/Component.h"
#include "records/DataResource.h"

namespace engine {
class Label;
}
class VisualResUI;

// One thing that can be in a chest, and how likely it is.
class HoldInfoItemChestGuildBoss : public engine::Component {
  DESCRIBED(HoldInfoItemChestGuildBoss)

  engine::Ref<VisualResUI> visual;
  engine::Ref<engine::Label> txtDes;

  void Init(const DataResourceRdAmountWithRate& d);
};
