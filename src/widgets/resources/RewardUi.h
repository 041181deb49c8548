#pragma once

#include "engine/Component.h"
#include "records/DataResource.h"

namespace engine {
class Label;
}
class VisualResUI;

// A reward with its amount, or with a mark once it has been taken.
class RewardUi : public engine::Component {
  DESCRIBED(RewardUi)

  engine::Ref<VisualResUI> visual;
  engine::Ref<engine::Label> txtAmount;
  engine::Ref<engine::Object> objDone;

  void Init(const DataResource& dataResource, bool isDone);
};
