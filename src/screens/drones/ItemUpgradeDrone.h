#pragma once

#include <functional>

#include "engine/Component.h"
#include "records/DataResource.h"

namespace engine {
class Button;
class Label;
}
class VisualResUI;

// A resource that can be chosen for a drone's upgrade.
class ItemUpgradeDrone : public engine::Component {
  DESCRIBED(ItemUpgradeDrone)

  engine::Ref<engine::Button> btItemUpgrade;
  engine::Ref<VisualResUI> visual;
  engine::Ref<engine::Label> txValue;

  // A value of -1 leaves the text as it is.
  void InitItem(const DataResource& data, int value, std::function<void(const DataResource&)> action);

  void onCreated() override;

 private:
  DataResource dataResource;
  std::function<void(const DataResource&)> actionClick;
};
