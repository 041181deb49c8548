#pragma once

#include "engine/Component.h"

// The shop's section of pulls.
class TabGacha : public engine::Component {
  DESCRIBED(TabGacha)

  void Setup() {}
  void ReInit() {}
  bool HasNoti() const { return false; }
  void ShowTutorial() {}
};
