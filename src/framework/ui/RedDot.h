#pragma once

#include <vector>

#include "engine/Component.h"
#include "records/enums/Events.h"

// Gives a button its red dot, which is seen while the dispatcher knows of anything behind it that can be done.
class RedDot : public engine::Component {
  DESCRIBED(RedDot)

  engine::Ref<engine::Object> dot;
  std::vector<ENotiEvent> asks;

  void onEnabled() override;
  void onDisabled() override;

 private:
  void Show(bool);
};
