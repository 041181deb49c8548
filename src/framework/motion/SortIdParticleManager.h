#pragma once

#include <vector>

#include "framework/Singleton.h"

namespace engine {
class Canvas;
class Particles;
}

// Knows the drawing order of each layer of the interface, for parts that have an order of their own: they add it to
// theirs, and so stay above the layer that they are shown in.
class SortIdParticleManager : public Singleton<SortIdParticleManager> {
  DESCRIBED(SortIdParticleManager)

  std::vector<engine::Ref<engine::Canvas>> roots;

  // Of the first root that the object stands under; 0 when there is none, or no manager.
  static int GetSortingOrder(const engine::Object& child);
};

// Adds the layer's order to that of a canvas, whenever it is enabled.
class ControlSortIdCanvas : public engine::Component {
  DESCRIBED(ControlSortIdCanvas)

  engine::Ref<engine::Canvas> canvas;  // its own unless another is named

  void onEnabled() override;

 private:
  int idxRoot = 0;  // what was added last
};

// Adds the layer's order to that of particle effects, whenever it is enabled.
class ControlSortIdParticle : public engine::Component {
  DESCRIBED(ControlSortIdParticle)

  std::vector<engine::Ref<engine::Particles>> fx;

  void onEnabled() override;

 private:
  int idxRoot = 0;
};
