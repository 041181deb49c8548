#pragma once

#include "engine/Component.h"

// The badge of a unit in the tournament: how far it has evolved.
class StarCommander : public engine::Component {
 public:
  virtual void SetTextStar(int star, int color) = 0;
};
