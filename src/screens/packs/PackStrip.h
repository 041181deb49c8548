#pragma once

#include "engine/Component.h"

class PackBtn;

// The pack buttons of the home screen.
class PackStrip : public engine::Component {
  DESCRIBED(PackStrip)

  std::vector<engine::Ref<PackBtn>> packBtns;  // these compete for a few places
  int maxPack = 2;
  std::vector<engine::Ref<PackBtn>> standingBtns;  // these are seen whenever their pack is on offer

  void InitPackBtn();
};
