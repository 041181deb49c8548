/*
 * Looks up the order of the layer that an object stands in, and adds it to canvases and particle
 * effects as they are enabled. Each control keeps the amount it added last, so being enabled again
 * applies only the difference.
 */
#include "framework/motion/SortIdParticleManager.h"

#include "engine/drawing/Particles.h"
#include "engine/interface/Canvas.h"

DESCRIBE(SortIdParticleManager, engine::Component, roots)
DESCRIBE(ControlSortIdCanvas, engine::Component, canvas)
DESCRIBE(ControlSortIdParticle, engine::Component, fx)

int SortIdParticleManager::GetSortingOrder(const engine::Object& child) {
  const auto manager = Instance();
  if (!manager) return 0;
  for (const auto& root : manager->roots) {
    if (child.standsUnder(root->object())) return root->order;
  }
  return 0;
}

void ControlSortIdCanvas::onEnabled() {
  if (!canvas) canvas = object().get<engine::Canvas>();
  const int before = std::exchange(idxRoot, SortIdParticleManager::GetSortingOrder(canvas->object()));
  // Moved from a layer of order 10 to one of 30, the canvas gains 20; in the same layer again, 0.
  canvas->order += idxRoot - before;
}

void ControlSortIdParticle::onEnabled() {
  const int before = std::exchange(idxRoot, SortIdParticleManager::GetSortingOrder(object()));
  for (const auto& effect : fx) effect->order += idxRoot - before;
}
