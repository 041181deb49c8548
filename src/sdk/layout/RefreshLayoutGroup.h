#pragma once

#include "engine/Component.h"

// Has the layout beside it worked out again a little later, for one whose fields are changed by code or by a clip.
class RefreshLayoutGroup : public engine::Component {
  DESCRIBED(RefreshLayoutGroup)

  bool refreshOnEnable = false;
  float delay = 0;  // seconds

  engine::Routine Refresh(float wait);

  void onEnabled() override;
};
